/*
 * Creates pages on demand, shows one at a time and keeps the tabs in step with it. host() stores
 * the page list, wires the tab buttons and makes the navigator; it has to run before showPage(),
 * which does nothing without a navigator. Tab presses and callers both end in showPage(int), which
 * gets the page through page() and hands it to the navigator. _pages and _dots share one index,
 * while the tab group counts just the pages that have a tab.
 */
#include "game/toolkit/widgets/PageHost.h"

#include "engine/controls/ScreenNavigator.h"
#include "game/toolkit/ui/ControlFactory.h"
#include "game/toolkit/ui/Panels.h"

namespace game::widgets
{

using namespace engine;

namespace
{

// A page fills the stage: where it draws nothing, touches reach the tabs beneath it.
class Pages : public ScreenNavigator
{
public:
    // A hit on the bare page itself is turned into a miss if it has no background. Controls within
    // the page are still hit, as found is then not the active page.
    DisplayObject* hit(Point own) override
    {
        DisplayObject* found = ScreenNavigator::hit(own);
        return found && found == active() && !static_cast<Control*>(found)->background() ? nullptr : found;
    }
};

}

// Call it after build() if pages have tabs, because their buttons are fetched from the document
// here.
void PageHost::host(int panel, std::vector<Page> pages, std::string_view box)
{
    _panel = panel;
    _pages = std::move(pages);
    _dots.assign(_pages.size(), nullptr);
    _shown = -1;
    _tabs.clearAll();
    for (int i = 0; i < int(_pages.size()); ++i) {
        const Page& row = _pages[size_t(i)];
        // A page without a tab keeps its null in _dots, so the later entries still match their
        // pages.
        if (row.tab.empty()) continue;
        auto* button = get<Button>(row.tab);
        _tabs.addButton(button);
        _dots[size_t(i)] = RedDot::on(*button);
        // Index and trait are captured by value, so the handler does not depend on the row
        // reference, which ends with this loop pass.
        button->triggered.add(this, [this, i, reports = row.traits & REPORTS](Button&) {
            showPage(i);
            if (reports) signal.dispatch(ViewSignal::TYPE_TABBAR_CHANGE, i);
        });
    }
    _overTabs = box.empty();
    _navigator = box.empty() ? make<Pages>() : place<Pages>(box);
    if (box.empty()) _navigator->setSize(width(), height());
}

int PageHost::indexOf(std::string_view id) const
{
    const auto found = std::ranges::find(_pages, id, &Page::id);
    // An unknown id throws, so a misspelt one shows up at once instead of leaving an empty panel.
    if (found == _pages.end()) throw std::logic_error("page host: no page " + std::string(id));
    return int(found - _pages.begin());
}

ui::UILayerScreen* PageHost::page(std::string_view id)
{
    if (!_navigator) return nullptr;
    // A page that was made before is returned again. Otherwise its maker is looked up by panel and
    // id, and the new page is added to the navigator without being shown.
    if (Container* made = _navigator->screen(id)) return static_cast<ui::UILayerScreen*>(made);
    const auto& makers = Injector::current().get<ui::Panels>().pages;
    const auto maker = makers.find({_panel, std::string(id)});
    return maker == makers.end() ? nullptr : _navigator->addScreen(std::string(id), maker->second());
}

void PageHost::showPage(std::string_view id)
{
    // The navigator is tested first, so a call without one is ignored even if the id is unknown.
    if (_navigator) showPage(indexOf(id));
}

void PageHost::showPage(int index)
{
    if (!_navigator || index < 0 || index >= int(_pages.size())) return;
    _shown = index;
    const auto row = _pages.begin() + index;
    // The position among the tabs is the number of tabbed pages before this one. With tabs "tab1",
    // none and "tab2", page 2 selects tab 1.
    if (!row->tab.empty()) _tabs.setSelected(int(std::count_if(_pages.begin(), row, [](const Page& p) { return !p.tab.empty(); })));
    // Without a maker the former page is cleared away, but _shown and the selected tab stay on the
    // new index.
    if (!page(row->id)) return _navigator->clear();
    _navigator->show(row->id);
    // The page's document may have a background, which would cover the tabs.
    if (_overTabs && !row->tab.empty() && shownPage()->container()) ui::ControlFactory::disposeBackground(*shownPage()->container());
}

RedDot& PageHost::dot(std::string_view id)
{
    RedDot* dot = _dots[size_t(indexOf(id))];
    if (!dot || !_navigator) throw std::logic_error("page host: no tab for " + std::string(id));
    return *dot;
}

ui::UILayerScreen* PageHost::shownPage() const
{
    return _navigator ? static_cast<ui::UILayerScreen*>(_navigator->active()) : nullptr;
}

Control* PageHost::getControlByName(std::string_view uiName, std::string_view ctrlName, std::string_view condition)
{
    ui::UILayerScreen* shown = shownPage();
    // An unguided page ends the search here, so the host's own controls are not found either while
    // it shows.
    if (!shown || _pages[size_t(_shown)].traits & UNGUIDED) return nullptr;
    if (Control* found = shown->getControlByName(uiName, ctrlName, condition)) return found;
    return UILayerScreen::getControlByName(uiName, ctrlName, condition);
}

void PageHost::adjustForm(std::string_view ctrlName, Control& control)
{
    // Passed on to the page that shows; without one the call has no effect.
    if (ui::UILayerScreen* shown = shownPage()) shown->adjustForm(ctrlName, control);
}

}
