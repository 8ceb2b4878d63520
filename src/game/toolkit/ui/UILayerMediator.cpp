#include "game/toolkit/ui/UILayerMediator.h"

#include "engine/base/Log.h"
#include "engine/controls/MessageBox.h"
#include "game/services/core/Core.h"
#include "game/services/network/SessionSignal.h"
#include "game/services/tables/TipTables.h"
#include "game/toolkit/ui/ControlFactory.h"
#include "game/toolkit/ui/PreloadView.h"

namespace game::ui
{

using namespace engine;
using S = UILayerSignal;

static constexpr Milliseconds QUERY_TIMEOUT{8000}; // for the server's next reply; then a deferred panel opens anyway
static constexpr std::array UNASKED{S::TYPE_SHOW_WELCOME, S::TYPE_SHOW_BULLETIN_BOARD, S::TYPE_SHOW_OFFLINE_BATTLE}; // open by themselves

void UILayerMediator::initialize()
{
    _signal->add(this, &UILayerMediator::onSignal);
    _session->add(this, &UILayerMediator::onSession);
    _flyWords->flyView = view->flyWord();
    MessageBox::setMessageFormat(ControlFactory::labelTextRendererFactory());
    _signal->dispatch(S::TYPE_UI_LAYER_SHOW, nullptr);
}

void UILayerMediator::onSession(int code, const Payload& goesOn)
{
    if (code != network::SessionSignal::TYPE_QUERYING) return;
    stop(_querying);
    if (!goesOn.truth()) return openDeferred();
    _querying = after(QUERY_TIMEOUT, &UILayerMediator::openDeferred);
}

// Opens the panel that was deferred, unless the overlay has been closed meanwhile.
void UILayerMediator::openDeferred()
{
    stop(_querying);
    const PanelRow* panel = std::exchange(_deferred, nullptr);
    if (!panel || view->navigator(3).activeId() != UILayerView::NAV_PRELOAD) return;
    onSignal(panel->code, true);
    if (_covered.empty()) reveal(); // no panel has opened behind the overlay: it has to go
}

void UILayerMediator::onSignal(int code, const Payload& flag)
{
    const PanelRow* panel = PanelRow::find(code);
    const bool opens = flag.isObject() || flag.truth();
    const bool guided = panel && panel->rule == PanelRow::GUIDED;
    if (Core::startGuide && guided) Core::guideIndex = 0; // the tutorial has waited for such a panel
    if (heldBack(code, panel, opens)) return;
    if (code == S::TYPE_HIDEL_ALL) return view->hideAll();
    if (code == S::TYPE_SHOW_PRELOAD && !opens) return reveal();
    if (!panel) return;

    if (_deferred && (opens || panel == _deferred)) { // another panel is opened instead, or this one is closed before it has opened
        _deferred = nullptr;
        reveal();
    }
    if (opens)
        open(*panel);
    else
        view->hideNavigator(*panel);
}

void UILayerMediator::open(const PanelRow& panel)
{
    if (!view->navigator(panel.navigator).screen(panel.id)) return Log::warning("panel ", panel.id, " has not been wired");
    if (_querying && !std::ranges::count(UNASKED, panel.code)) return await(panel);
    if (panel.code == S::TYPE_SHOW_RECHARGE) // it can be opened from panels that would cover it
        for (const int above : {2, 11})
            if (const PanelRow* cover = PanelRow::find(view->navigator(above).activeId())) _signal->close(cover->code);
    if (panel.navigator == 1 || panel.navigator == 11 || panel.navigator == 12) return openCovered(panel);
    if (panel.code == S::TYPE_SHOW_WELCOME) view->hideAll();
    if (panel.navigator == 2) view->hideNavigator(*PanelRow::find(S::TYPE_SHOW_CHAT)); // it would lie above the dialog
    if (panel.navigator == 3 && view->navigator(3).activeId() == UILayerView::NAV_PRELOAD) reveal();
    view->showNavigator(panel);
}

// Whether a request is to be ignored. While the tutorial waits for the player, only the panels with the rule GUIDED open.
bool UILayerMediator::heldBack(int code, const PanelRow* panel, bool opens) const
{
    const bool tutorialWaits = Core::startGuide && Core::guideIndex == 1;
    const bool opensOther = opens && panel && panel->rule != PanelRow::GUIDED;
    if (tutorialWaits && opensOther) return true;
    if (code == S::TYPE_SHOW_BULLETIN_BOARD) return opens && Core::startGuide;
    return code == S::TYPE_SHOW_RECHARGE && !tables::StcASConfigModel::isOpen(tables::ASConfigType::TYPE_RECHARGE_DEAD_LINE);
}

// Covers the stage until the server has sent the player's data; then the panel opens.
void UILayerMediator::await(const PanelRow& panel)
{
    reveal();
    _deferred = &panel;
    Core::preloadTime = PreloadMediator::UNTIL_ANSWERED;
    view->showPreload();
}

void UILayerMediator::openCovered(const PanelRow& panel)
{
    UILayerScreen* screen = view->getViewByScreenID(panel.id);
    Core::preloadTime = screen->preloadTime;
    if (view->navigator(3).activeId() != UILayerView::NAV_PRELOAD) _covered.clear();
    std::erase(_covered, &panel);
    _covered.push_back(&panel);
    screen->show(false);
    const PanelRow* before = PanelRow::find(view->navigator(panel.navigator).activeId());
    const bool replacesOther = before && before != &panel;
    // hideNavigator() shows the main screen again if the panel before has covered it.
    if (panel.rule == PanelRow::OVER_MAIN && replacesOther) view->hideNavigator(*before);
    view->showNavigator(panel, ScreenNavigator::KEEP); // the panel before shows until this one does
    view->showPreload();
}

void UILayerMediator::reveal()
{
    const auto shown = [this](const PanelRow* p) { return view->navigator(p->navigator).activeId() == p->id; };
    const std::vector<const PanelRow*> covered = std::exchange(_covered, {}); // a panel may open another as it is shown
    view->hidePreload(std::ranges::any_of(covered, [&](const PanelRow* p) { return shown(p) && p->rule != PanelRow::OVER_MAIN; }));
    for (const PanelRow* p : covered)
        if (shown(p)) view->getViewByScreenID(p->id)->show(true);
}

}
