/*
 * Holds one flag per lottery, each following the bag cell of its own ticket.
 */
#pragma once
#include "game/mirror/hints/HintModel.h"

namespace game
{
class BagCells;
}

namespace game::hints
{

// Whether the bag holds tickets for the lotteries.
class GuideLotteryModel : public HintModel
{
public:
    Flag luckyTurntable, deepSeaTreasure, gridAdventure;

    void init();
    void clearForLogout() { reset({&luckyTurntable, &deepSeaTreasure, &gridAdventure}); }

private:
    // `flag` is kept by reference in a callback, so it must be a member, not a local.
    void watch(int ticket, Flag& flag, int dot);

    engine::Inject<BagCells> _cells;
};

}
