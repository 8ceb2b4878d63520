#pragma once
#include "game/toolkit/widgets/ResultOverlay.h"

namespace game::battle
{
class CombatDamageVO;
}

namespace game::arena
{

// The result of a 1v1 battle: how the damage is shared between the two.
class DuelResultView : public widgets::ResultOverlay
{
public:
    explicit DuelResultView(ViewSignal& owner);
    void updateResult(battle::CombatDamageVO& damage); // also makes the overlay visible

private:
    void countUp(int side, double damage, double share);
};

}
