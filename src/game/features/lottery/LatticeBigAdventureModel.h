#pragma once
#include "game/features/lottery/GridAdventureVO.h"
#include "game/features/lottery/LotteryModel.h"
#include "game/mirror/state/RewardCells.h"

namespace game::tables
{
struct StcGridAdventureModel;
}

namespace game::lottery
{

// The grid adventure: a board whose prizes change with the round, and moves by the server's dice.
class LatticeBigAdventureModel : public LotteryModel
{
public:
    LatticeBigAdventureModel();

    GridAdventureVO gridAdventure;
    BagVO* prize(int cell); // from 1, in the present round; null where it has none

    void requetData();
    void initInfo(const engine::Record& body);
    void clearForLogout() override;

private:
    int ticketId() const override { return _constants->gridAdventureUseItemId(); }
    Offer offer(int button) const override;
    void request(int moves, bool) override;
    engine::Record take(const engine::Record& reply) override;

    std::vector<std::array<RewardCells, 2>> _arrAdventure; // by cell and round
    engine::Inject<tables::StcGridAdventureModel> _board;
};

}
