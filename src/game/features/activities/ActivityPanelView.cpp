/*
 * Fills an activity panel and passes its clicks and tab changes on as ViewSignal codes, leaving it
 * to listeners to decide what to show. addToStage makes the controls that the other methods write
 * to, so it must run before them. initTabbar then builds the tabs, and updateCurrShowActivity or
 * showFennrowZelo switches the content beside them. Tab indices tie the parts together: tab i
 * belongs to entries[i], and _playerGroupTab marks the one extra tab.
 */
#include "game/features/activities/ActivityPanelView.h"

#include "engine/base/Text.h"
#include "engine/controls/ScrollContainer.h"
#include "game/features/activities/ActivityBox.h"
#include "game/mirror/state/MoneyVO.h"
#include "game/services/core/HTMLFormatting.h"
#include "game/services/core/StringFormatting.h"
#include "game/toolkit/ui/AsyncImage.h"
#include "game/toolkit/ui/ControlFactory.h"

namespace game::activities
{

using namespace engine;

static constexpr size_t MOST_TABS = 32;
static constexpr const char* PLAIN = "f16_#e1e1e1";

// Both strings are kept as bare pointers, so they must outlive the view; the two subclasses pass
// literals.
ActivityPanelView::ActivityPanelView(const char* title, const char* dayStyle) : _title(title), _dayStyle(dayStyle)
{
    _tabs.signal.add(this, [this](int, const Payload&) { signal.dispatch(ViewSignal::TYPE_TABBAR_CHANGE); });
}

void ActivityPanelView::addToStage()
{
    buildDialog("rechargeleiji");
    if (_title) picture("uiName", _title);
    _tabList = place<ScrollContainer>("scr094807");
    _tabList->setLayout({.kind = Layout::COLUMN, .gap = 6, .padding = {.top = 6}, .align = Align::CENTRE});
    _boxes = place<ScrollContainer>("scrList");
    _boxes->setLayout({.kind = Layout::COLUMN, .gap = 8, .align = Align::CENTRE});
    html("lblword4")->setWordWrap(true);
    const Control* frame = get("scrwaikuang");
    // Made in the frame's own parent with the frame's size and position, so that showFrame can
    // swap one for the other in the same place.
    _playerGroup = frame->parent()->make<Box>();
    _playerGroup->setName("playerGroup");
    _playerGroup->setSize(frame->width(), frame->height());
    _playerGroup->move(frame->x(), frame->y());
    _playerGroup->setLayout({.kind = Layout::ROW, .align = Align::CENTRE, .valign = VAlign::MIDDLE});
    _playerGroup->make<ui::AsyncImage>()->setTextureByIndex("panels/fennrow/zeloqun");
    _playerGroup->setVisible(false);
    press("btnClose", ViewSignal::TYPE_BTN_CLOSE);
    press("btn161120", ViewSignal::TYPE_BTN_RECHARGE);
    press("diamond.btnPlus", ViewSignal::TYPE_BTN_RECHARGE);
    press("silver.btnPlus", ViewSignal::TYPE_BTN_COIN);
    signal.dispatch(ViewSignal::TYPE_ADDED_TO_STAGE);
}

Button* ActivityPanelView::addTab(const std::string& caption)
{
    Button* tab = _tabList->add(ui::ControlFactory::scaleTabBarButton("btn2", 220, 61, 16));
    tab->setName(text("tab", _tabList->count()));
    tab->setText(caption);
    _tabs.addButton(tab);
    return tab;
}

void ActivityPanelView::initTabbar(const ActivityPanelModel::Entries& entries, bool playerGroup, int selected)
{
    _tabs.clearAll();
    _tabList->removeAll();
    showParts(false);
    for (size_t i = 0; i < std::min(entries.size(), MOST_TABS); ++i) {
        ActivityVO& entry = *entries[i];
        Button* tab = addTab(entry.list.tbl.activeName);
        auto* mark = tab->make<ui::AsyncImage>();
        mark->setName("dot");
        mark->setTextureByIndex("commons/newothers/new");
        mark->setSize(24, 24);
        mark->move(tab->width() - 24, -4);
        mark->setVisible(entry.canGet());
        // The dot follows the entry from here on. The entry is held by reference, so it must still
        // exist whenever its signal fires.
        entry.signal.add(mark, [mark, &entry](int, const Payload&) { mark->setVisible(entry.canGet()); });
    }
    // The extra tab comes after those of the entries: with 3 entries it is tab 3. With 32 or more
    // there is no room for it, and -1 matches no tab.
    _playerGroupTab = playerGroup && entries.size() < MOST_TABS ? int(entries.size()) : -1;
    if (_playerGroupTab >= 0) addTab("Zelo群");
    // A choice outside the tabs is moved to the nearest one: with 4 tabs, 9 becomes 3. The inner
    // max keeps the upper bound at 0 when there are no tabs, since std::clamp needs bounds in
    // order.
    _tabs.setSelected(std::clamp(selected, 0, std::max(int(_tabList->count()) - 1, 0)));
}

void ActivityPanelView::showFrame(bool shown)
{
    get("scrwaikuang")->setVisible(shown);
    _playerGroup->setVisible(!shown);
}

void ActivityPanelView::showParts(bool shown)
{
    _boxes->removeAll();
    if (!shown) _boxes->add(ui::ControlFactory::labelFactory(HTMLFormatting::spanNode("暂无活动", "f20_#a0a8bc")));
    for (const char* part : {"lblword1", "lblword2", "lblword3", "lblword4", "Clone_lblword4", "btn161120"}) get(part)->setVisible(shown);
}

void ActivityPanelView::showFennrowZelo()
{
    showFrame(false);
}

void ActivityPanelView::updateCurrShowActivity(const ActivityVO& entry, bool recharge)
{
    showFrame(true);
    // showParts empties the box list and shows the recharge button, so it has to come before the
    // boxes are added and before `recharge` decides on the button.
    showParts(true);
    get("btn161120")->setVisible(recharge);
    for (campaigns::ActivityDetailVO* box : entry.list.details()) _boxes->make<ActivityBox>(signal, *box)->setName(text("box", box->id));
    _boxes->setPosition({});

    const auto& group = entry.list.tbl;
    html("lblword2")->setText(HTMLFormatting::spanNode(group.beginTime + "至" + group.endTime, PLAIN));
    html("lblword4")->setText(HTMLFormatting::spanNode(group.activeRules, PLAIN));
}

void ActivityPanelView::showDay(const std::string& day)
{
    html("Clone_lblword4")->setText(HTMLFormatting::spanNode(day, _dayStyle));
}

void ActivityPanelView::updateDiamond(const MoneyVO& money)
{
    write("diamond.value", text(money.diamonds()));
    write("silver.value", StringFormatting::formatNumber2a(money.sliverCoin()));
}

}
