/*
 * Builds the line-up editor from its document and turns its tabs and buttons into view signals.
 * addToStage() creates slots, power display, grid and tabs, then announces itself; the mediator
 * answers by calling showLineup(), showPower() and the grid. The selected tabs are the shared
 * state: they decide here which filter row is visible, and the mediator reads them to choose the
 * candidates.
 */
#include "game/toolkit/widgets/LineupView.h"

#include "engine/base/Text.h"
#include "game/toolkit/cells/HeadCell.h"
#include "game/toolkit/ui/ControlFactory.h"
#include "game/toolkit/ui/DigitalGroup.h"
#include "game/toolkit/widgets/HeadGrid.h"

namespace game::widgets
{

using namespace engine;

void LineupView::addToStage()
{
    build(_layout);
    for (size_t i = 0; i < _places.size(); ++i) {
        // The document counts from 1 and the array from 0, so _places[0] stands in "blank2.pos1".
        // The placeholder's picture and children go before the head cell is made there.
        Control* box = get(text("blank2.pos", i + 1));
        ui::ControlFactory::disposeBackground(*box);
        box->removeAll();
        _places[i] = box->make<cells::HeadCell>(signal, true);
    }
    _power = place<ui::DigitalGroup>("powerbg.value", 17.f, 20.f);
    get("blank1.fill")->removeAll();
    // Made before the tabs, whose listeners scroll this grid.
    _grid = place<HeadGrid>("blank1.fill", signal);
    const auto box = [this](const char* name) { return ui::CindralUIParser::getControlByName(container(), name); };
    if (_severalTeams)
        buildTabs(teamTabs, container(), ViewSignal::TYPE_TABBAR_CHANGE);
    else
        buildTabs(kindTabs, box("blank1"), ViewSignal::TYPE_BTN_TABBAR_3);
    buildTabs(skinTabs, box("tabGroup1"), ViewSignal::TYPE_BTN_TABBAR_1);
    buildTabs(heroTabs, box("tabGroup2"), ViewSignal::TYPE_BTN_TABBAR_2);
    showFilters();
    press("btnReturn", ViewSignal::TYPE_BTN_CLOSE);
    press("btnStart", ViewSignal::TYPE_BTN_CHANGE);
    // Dispatched last: the mediator's open() has to call edit(), which already uses the slots, the
    // power display, the grid and the tabs.
    signal.dispatch(ViewSignal::TYPE_ADDED_TO_STAGE);
}

// Finds a tab anywhere in the box, except in a "tabGroup" within it, whose tabs have the same names.
static Button* findTab(const Container& box, const std::string& name)
{
    // A direct child wins over a deeper one; after that the children are searched depth first, in
    // document order.
    if (auto* tab = dynamic_cast<Button*>(box.child(name))) return tab;
    for (size_t i = 0; i < box.count(); ++i) {
        const auto* inner = dynamic_cast<const Control*>(box.child(i));
        if (!inner || inner->name().starts_with("tabGroup")) continue;
        if (Button* tab = findTab(*inner, name)) return tab;
    }
    return nullptr;
}

// Collects "tab1", "tab2" and so on up to the first gap: tab1, tab2 and tab4 make a group of two.
// Without a box or a "tab1" the group stays empty and gets no listener, which is how optional tabs
// are left out.
void LineupView::buildTabs(ui::TabBarGroup& tabs, const Container* box, int code)
{
    tabs.clearAll();
    Button* tab = box ? findTab(*box, "tab1") : nullptr;
    if (!tab) return;
    for (int n = 2; tab; ++n) {
        tabs.addButton(tab);
        tab = findTab(*box, text("tab", n));
    }
    // Selected before the listener is added, so building the tabs dispatches no code to the
    // mediator.
    tabs.setSelected(0);
    tabs.signal.add(this, [this, code](int, const Payload&) {
        // The filter row and the scroll position are put right before the dispatch, on which the
        // mediator fills the grid.
        showFilters();
        _grid->setPosition({});
        signal.dispatch(code);
    });
}

void LineupView::showFilters()
{
    // A group without tabs is passed over, since the document may then lack its box.
    if (skinTabs.getSelected() >= 0) get("tabGroup1")->setVisible(offersSkins());
    if (heroTabs.getSelected() >= 0) get("tabGroup2")->setVisible(!offersSkins());
}

void LineupView::showLineup(int skinId, const std::vector<heroes::HeroVO*>& heroes)
{
    // A player takes slot 0 and moves the heroes up by one. With a skin and two heroes, slots 1
    // and 2 show heroes and 3 and 4 are emptied; without a skin the heroes stand in 0 and 1.
    const size_t first = skinId != 0;
    for (size_t i = first; i < _places.size(); ++i) _places[i]->setHero(i - first < heroes.size() ? heroes[i - first] : nullptr);
    if (!skinId) return;
    _places[0]->showFightingPlayer(skinId);
    _places[0]->setVisible(true);
}

void LineupView::showPower(int64_t saved, int64_t now)
{
    _power->start(double(now));
    get("powerbg.arrow")->setVisible(now > saved);
}

// If the tutorial looks for a head, it gets the first candidate, never one that is in the line-up.
Control* LineupView::getControlByName(std::string_view uiName, std::string_view ctrlName, std::string_view condition)
{
    if (!container()) return nullptr;
    if (uiName == _layout) return ui::UtilityFuns::getChildControl(container(), ctrlName, condition);
    // The grid goes back to the top and is laid out at once, so that row 0 is the first candidate
    // when it is read below.
    _grid->setPosition({});
    layOut();
    const auto* first = static_cast<cells::HeadCell*>(_grid->row(0));
    return first && first->container()->name() == uiName ? ui::UtilityFuns::getChildControl(first->container(), ctrlName) : nullptr;
}

}
