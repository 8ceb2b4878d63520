/*
 * Builds the stack of layers and navigators, and shows, hides and searches the panels in it. A
 * PanelRow tells which navigator holds a panel and under which id, so it is all that showing and
 * hiding need. Hiding a panel outside navigator 3 ends in showMainAndSky(), which works out from
 * the active navigators what has to be visible; showNavigator() leaves that to its caller.
 */
#include "game/toolkit/ui/UILayerView.h"

#include "engine/base/Injector.h"
#include "game/toolkit/ui/PreloadView.h"
#include "game/toolkit/ui/TipsLayerView.h"

namespace game::ui
{

using namespace engine;

void UILayerView::initialize()
{
    // Without this, UIView::leave() would remove the layers while _main, _sky and _navigators
    // still point to them.
    keepContent();
    _sky = makeLayer(Panels::SKY);
    _main = makeLayer(Panels::MAIN);
    for (const int number : NAVIGATORS) {
        _navigators[number] = make<ScreenNavigator>();
        _navigators[number]->setSize(width(), height());
    }
    make<TipsLayerView>();
    makeLayer(Panels::NOTICE);
    _flyWord = make<Container>();
    // The flying texts lie above the panels and must not catch touches meant for these.
    _flyWord->setTouchable(false);
    _guide = makeLayer(Panels::GUIDE);
    makeLayer(Panels::EVENTS);

    navigator(3).addScreen(NAV_PRELOAD, std::make_unique<PreloadView>());
    for (const auto& [code, makePanel] : Injector::current().get<Panels>().panels)
        if (const PanelRow* row = PanelRow::find(code)) navigator(row->navigator).addScreen(row->id, makePanel());
}

Container* UILayerView::makeLayer(Panels::Layer layer)
{
    const auto& layers = Injector::current().get<Panels>().layers;
    const auto maker = layers.find(layer);
    // A layer without a maker becomes an empty container, so the stack keeps its order and the
    // pointers to the layers are not null.
    return add(maker == layers.end() ? std::make_unique<Container>() : maker->second(*this));
}

void UILayerView::showNavigator(const PanelRow& panel, ScreenNavigator::Transition transition)
{
    navigator(panel.navigator).show(panel.id, transition);
}

// The panels of the navigators 11 and 12 fill the stage, so those beneath them need not be drawn.
static void hideCovered(const UILayerView& host)
{
    // With 12 active, both 11 and 1 are hidden; with 11 active and 12 empty, just 1 is. The
    // navigators 2 and 3 are left alone.
    host.navigator(11).setVisible(!host.navigator(12).active());
    host.navigator(1).setVisible(!host.navigator(12).active() && !host.navigator(11).active());
}

void UILayerView::hideNavigator(const PanelRow& panel)
{
    ScreenNavigator& holder = navigator(panel.navigator);
    // A late request to hide a panel must not clear the one that has since taken its place.
    if (holder.activeId() != panel.id) return;
    holder.clear();
    if (panel.navigator == 3) return;
    showMainAndSky(true);
    if (panel.code == UILayerSignal::TYPE_SHOW_QUICK_BUY) { // shows both even if other panels are still open
        _main->setVisible(true);
        _sky->setVisible(true);
    }
}

void UILayerView::showPreload()
{
    navigator(3).show(NAV_PRELOAD);
}

void UILayerView::hidePreload(bool hideMain)
{
    // Done before the test below, so that replaced panels are taken off even if the preload is no
    // longer shown.
    for (const int number : NAVIGATORS) navigator(number).endTransition();
    if (navigator(3).activeId() != NAV_PRELOAD) return;
    navigator(3).clear();
    if (hideMain) showMainAndSky(false);
}

void UILayerView::hideAll()
{
    for (const int number : NAVIGATORS) navigator(number).clear();
    showMainAndSky(true);
}

void UILayerView::showMainAndSky(bool visible)
{
    hideCovered(*this);
    const bool covered = std::ranges::any_of(NAVIGATORS, [this](int n) { return n != 3 && navigator(n).active(); });
    // Acts only if the request fits the state. With a panel still open in navigator 2, covered is
    // true, so a call with true changes nothing, while one with false hides both layers.
    if (covered == visible) return;
    _main->setVisible(visible);
    _sky->setVisible(visible);
}

UILayerScreen* UILayerView::getViewByScreenID(std::string_view id) const
{
    for (const int number : {1, 11, 12})
        if (Container* screen = navigator(number).screen(id)) return static_cast<UILayerScreen*>(screen);
    return nullptr;
}

void UILayerView::showAlert(std::unique_ptr<DisplayObject> alert)
{
    addBeneath(std::move(alert), _guide);
}

Control* UILayerView::getControlByName(std::string_view uiName, std::string_view ctrlName, std::string_view condition)
{
    const auto in = [&](DisplayObject* view) {
        // A missing object, or a plain container from makeLayer(), gives null here, and so the
        // search does too.
        const auto* v = dynamic_cast<UIView*>(view);
        return v ? UtilityFuns::getChildControl(v->container(), ctrlName, condition) : nullptr;
    };
    if (uiName == "main") {
        Control* found = in(_main);
        // A target on the main screen is of use only when no panel covers it, so a hit closes them
        // all. A miss leaves them open.
        if (found) hideAll();
        return found;
    }
    if (uiName == "alert") return in(child("alert"));
    for (const int number : NAVIGATORS) {
        auto* panel = static_cast<UILayerScreen*>(navigator(number).active());
        if (!panel) continue;
        // A panel whose own document has the name settles the search, even with null. Otherwise
        // the panel looks through the views inside it, and the next navigator follows if that
        // fails.
        if (panel->container() && panel->container()->name() == uiName) return in(panel);
        if (Control* found = panel->getControlByName(uiName, ctrlName, condition)) return found;
    }
    return nullptr;
}

}
