/*
 * Lays out the floors' page and turns its buttons and scrolling into codes on its signal, without
 * deciding anything about them. The mediator answers through the update methods and showFloors().
 * The controls are built once in addToStage(), and the other methods rely on them being there.
 */
#include "game/features/dream/PrepareMainView.h"

#include "engine/base/Text.h"
#include "engine/controls/ScrollContainer.h"
#include "game/features/dream/EmeraldDreamVO.h"
#include "game/features/dream/FloorCell.h"
#include "game/toolkit/cells/HeadCell.h"
#include "game/toolkit/cells/ItemGrid.h"
#include "game/toolkit/ui/DigitalGroup.h"
#include "game/toolkit/widgets/RewardSlots.h"

namespace game::dream
{

using namespace engine;

void PrepareMainView::addToStage()
{
    build("feicuimengjing1");
    for (size_t i = 0; i < _team.size(); ++i) _team[i] = place<cells::HeadCell1>(text("blank1.pos", i + 1));
    _power = place<ui::DigitalGroup>("powerbg.value", 17.f, 20.f);
    _sweepItem = widgets::rewardSlot(*get("blank2.itemIcon"), false);
    _list = place<ScrollContainer>("blank3");
    _list->setLayout({.kind = Layout::COLUMN, .gap = 10});
    _list->setPolicies(ScrollContainer::OFF, ScrollContainer::ON);
    _list->scrollEnded.add(this, &PrepareMainView::onScrollEnd);
    _timesAtEnd = 0;
    press("btnReturn", ViewSignal::TYPE_BTN_CLOSE);
    press("btnChange", ViewSignal::TYPE_BTN_CHANGE);
    press("btnSweep", ViewSignal::TYPE_BTN_DO);
    // Must stay last: the mediator answers by filling the team, the power, the sweep reward and
    // the list, which have to exist by then.
    signal.dispatch(ViewSignal::TYPE_ADDED_TO_STAGE);
}

void PrepareMainView::updateTitle(size_t dream)
{
    picture("uiName", text("panels/feicui/mode", dream + 1));
    ornament("scenery", text("panels/feicui/dream", dream + 1));
}

void PrepareMainView::updateTeam(const player::PlayerSkinDataVO* skin, const std::vector<heroes::HeroVO*>& heroes, int64_t power)
{
    _team[0]->setVisible(skin);
    if (skin) _team[0]->updatePlayer(*skin);
    // Place 0 belongs to the player, so hero 0 goes to place 1. With two heroes, places 3 and 4
    // receive null.
    for (size_t i = 1; i < _team.size(); ++i) _team[i]->updateHero(i <= heroes.size() ? heroes[i - 1] : nullptr);
    _power->start(double(power));
}

void PrepareMainView::updateSweep(const EmeraldDreamVO& dream)
{
    const EmeraldDreamFloorVO* floor = dream.getSweepFloor();
    get("blank2")->setVisible(floor);
    if (has("noSweep")) get("noSweep")->setVisible(!floor);
    // Without a floor to sweep there is no reward to read, and the rest depends on one.
    if (!floor) return;
    BagVO* item = floor->farmCumulativeItem.at(0);
    _sweepItem->setVo(item);
    write("blank2.itemNum", item ? text("×", item->itemCount()) : "");
    get("btnSweep")->setVisible(dream.canSweep());
    get("isGet")->setVisible(!dream.canSweep());
}

void PrepareMainView::showFloors(const std::vector<EmeraldDreamFloorVO*>& floors, const Standing& standing)
{
    _list->removeAll(floors.size());
    while (_list->count() < floors.size()) _list->make<FloorCell>(signal);
    // Children run from top to bottom, so the order is reversed: of 16 floors the lowest takes
    // child 15 and the highest child 0.
    for (size_t i = 0; i < floors.size(); ++i) static_cast<FloorCell*>(_list->child(floors.size() - 1 - i))->setData(*floors[i], standing);
}

void PrepareMainView::updateScroll(bool toBottom)
{
    // The default point is the top of the list, where the highest floor is.
    _list->setPosition(toBottom ? _list->largestPosition() : Point());
}

void PrepareMainView::onScrollEnd()
{
    // A list too short to scroll is at both ends at once and counts as being at the top.
    const bool top = _list->position().y <= 0;
    if (!top && _list->position().y < _list->largestPosition().y) return;
    // The first arrival at an end is just counted, and the second asks for other floors. Both ends
    // share the count, a stop in between does not reset it, and the second arrival decides the
    // direction.
    ++_timesAtEnd;
    if (_timesAtEnd < 2) return;
    _timesAtEnd = 0;
    signal.dispatch(top ? ViewSignal::TYPE_SCROLL_UP : ViewSignal::TYPE_SCROLL_DOWN);
}

}
