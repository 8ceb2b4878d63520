#pragma once
#include "game/features/trials/TempleModel.h"
#include "game/services/core/ViewSignal.h"
#include "game/toolkit/widgets/Section.h"

#include <array>

namespace game::cells
{
class ItemGrid;
}
namespace game::ranks
{
class RankingListVO;
struct RankItemVO;
}
namespace game::ui
{
class Flip;
}

namespace game::trials
{

// The ranking block of the temple's screen: a page of the server's or the cross-server damage list, the player's own row, and the rewards
// for the player's rank on the server's list. Its switch raises TYPE_BTN_SWITCH_RANK with the other selection.
class TempleRankingList : public widgets::Section
{
public:
    enum Selection { LOCAL = 1, CROSS };

    TempleRankingList(engine::Control& box, ViewSignal& owner);

    Selection switchRank() const { return _selection; }
    void offerSwitch(bool offered);
    void updateRank(Selection selection, const ranks::RankingListVO& list);
    void updateReward(TempleModel::Rewards& rewards, const ranks::RankingListVO& local); // to be called after updateRank()

private:
    void drawPage();
    void drawRow(int number, const std::string& place, const ranks::RankItemVO* entry, bool foreign = false);

    ui::Flip* _pager;
    std::array<cells::ItemGrid*, TempleModel::REWARDS> _rewards{};
    const ranks::RankingListVO* _list = nullptr; // the one shown; RankingListModel keeps its lists for good
    Selection _selection = LOCAL;
};

}
