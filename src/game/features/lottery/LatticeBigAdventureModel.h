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

// The grid adventure: the server's dice move the player over a board. The first round has other prizes than the later ones.
class LatticeBigAdventureModel : public LotteryModel
{
public:
    LatticeBigAdventureModel();

    GridAdventureVO gridAdventure;
    BagVO* prize(int cell); // `cell` from 1; the prize of the current round, or null

    void requetData();
    void initInfo(const engine::Record& body);
    void clearForLogout() override;

private:
    int ticketId() const override { return _constants->gridAdventureUseItemId(); }
    Offer offer(int button) const override;
    void request(int moves, bool) override;
    engine::Record take(const engine::Record& reply) override;

    std::vector<std::array<RewardCells, 2>> _arrAdventure; // by cell: for the first round, and for later ones
    engine::Inject<tables::StcGridAdventureModel> _board;
};

}
