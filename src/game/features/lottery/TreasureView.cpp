/*
 * Lays out the buttons, cells and feed of a treasure screen and offers the steps from which a
 * running light is made. buildTreasure() empties the cell list, so cells are added after it, and
 * setPrizes() comes after the cells because it ties each prize to one of them. begin() marks the
 * answer as outstanding and setTreasureItems() as arrived; reach() then shows wins from the
 * results held in the prizes.
 */
#include "game/features/lottery/TreasureView.h"

#include "game/toolkit/cells/ItemGrid.h"
#include "game/toolkit/ui/ScrollTextEx.h"
#include "game/toolkit/widgets/RewardSlots.h"

namespace game::lottery
{

using namespace engine;

void TreasureView::buildTreasure(const std::string& layout, std::initializer_list<Caption> prices)
{
    buildLottery(layout, {{"btn001", 1}, {"btn002", 10}, {"btn003", 50}}, prices);
    _feed = place<ui::ScrollTextEx>("scrRankList", size_t(50));
    _cells.clear();
}

void TreasureView::addCell(const std::string& frame, const std::string& slot, DisplayObject* light)
{
    _cells.push_back({get(frame), widgets::rewardSlot(*get(frame + "." + slot)), light});
    if (light) light->setVisible(false);
}

void TreasureView::setPrizes(const Prizes& prizes)
{
    for (const TreasureVO& prize : prizes) {
        // dropId counts from 1, so dropId 1 is cell 0. A dropId of 0 wraps round to a huge number,
        // which the next check drops along with places beyond the last cell.
        const size_t place = size_t(prize.tbl->dropId) - 1;
        if (place >= _cells.size()) continue;
        _cells[place].prize = &prize;
        _cells[place].slot->setVo(prize.shown.at(0));
    }
}

void TreasureView::showFeed(const std::vector<std::string>& lines)
{
    _feed->clearAll();
    for (const std::string& line : lines) _feed->showText(line);
}

void TreasureView::begin()
{
    LotteryView::begin();
    _answered = false;
}

void TreasureView::setTreasureItems()
{
    _answered = true;
    _awaiting = false;
}

void TreasureView::light(int cell)
{
    for (size_t i = 0; i < _cells.size(); ++i)
        if (_cells[i].light) _cells[i].light->setVisible(int(i) == cell);
}

bool TreasureView::won(int cell) const
{
    const TreasureVO* prize = _cells.at(size_t(cell)).prize;
    return prize && prize->result.itemCount;
}

void TreasureView::reach(int cell)
{
    light(cell);
    const Cell& reached = _cells.at(size_t(cell));
    if (won(cell)) showWin(*reached.frame, reached.prize->result.name, reached.prize->result.itemCount);
}

void TreasureView::finish(int code)
{
    // The state is reset before the dispatch, so a listener finds the draw already ended and the
    // light out.
    _playing = false;
    light(-1);
    signal.dispatch(code);
}

}
