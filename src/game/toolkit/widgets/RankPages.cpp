/*
 * Converts between places in a rank list and pages of ten rows, both counted from 1.
 */
#include "game/toolkit/widgets/RankPages.h"

#include "game/toolkit/ui/Flip.h"

namespace game::widgets
{

static int pageOf(int place)
{
    // Places 1 to 10 are on page 1, and 11 is on page 2. Anything below 1 gives 0.
    return place < 1 ? 0 : (place - 1) / RankPages::ROWS + 1;
}

void RankPages::fit(ui::Flip& pager, int places)
{
    constexpr int MOST = 10;
    pager.setMaxPage(std::min(pageOf(places), MOST));
}

int RankPages::firstPlace(const ui::Flip& pager)
{
    // Page 3 starts at (3 - 1) * 10 + 1 = 21.
    return (pager.currPage() - 1) * ROWS + 1;
}

void RankPages::turnTo(ui::Flip& pager, int place, ViewSignal& owner)
{
    constexpr int LAST_RANKED = 20;
    const bool unranked = place == 0 || pageOf(place) > LAST_RANKED;
    const int page = unranked ? LAST_RANKED : pageOf(place);
    if (unranked) owner.dispatch(ViewSignal::TYPE_CONDITION_NOT_MET, "暂未上榜");
    if (page == pager.currPage()) owner.dispatch(ViewSignal::TYPE_CONDITION_NOT_MET, "已选中当前排名所在页");
    pager.gotoPage(page);
}

}
