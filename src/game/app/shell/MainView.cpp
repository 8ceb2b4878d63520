#include "game/app/shell/MainView.h"

#include "engine/base/Log.h"
#include "engine/display/Stage.h"
#include "game/app/login/PromptView.h"
#include "game/app/shell/AlertMsgView.h"
#include "game/app/shell/DebugView.h"
#include "game/app/shell/QuitView.h"
#include "game/services/resources/ApkUpdateView.h"
#include "game/toolkit/ui/UILayerView.h"

namespace game::shell
{

using namespace engine;

MainView::MainView()
{
    setSize(Stage::WIDTH, Stage::HEIGHT);
}

void MainView::initialize()
{
    showNavigator(ui::NAV_LOADING);
}

void MainView::showNavigator(const std::string& id, bool transition)
{
    if (!screen(id)) {
        const auto maker = _screens->makers.find(id);
        if (maker == _screens->makers.end()) return Log::error("no module has wired the screen ", id);
        addScreen(id, maker->second());
    }
    ScreenNavigator::show(id, transition ? COVER : NONE);
    if (_alert && _alert->parent() != this) showAlert(true); // the screen would cover the panel host, where the alert is
}

template<class View>
void MainView::show(Weak<DisplayObject>& overlay, bool visible)
{
    if (!visible && overlay) overlay->removeFromParent();
    if (visible && !overlay) overlay = make<View>();
}

void MainView::showQuit(bool visible)
{
    show<QuitView>(_quit, visible);
    if (visible) stage()->setFocus(_quit.get()); // what the player types now is not meant for the chat behind it
}

void MainView::showUpdate(bool visible)
{
    show<resources::ApkUpdateView>(_update, visible);
}

void MainView::showWaiting(bool visible)
{
    show<login::PromptView>(_waiting, visible);
}

void MainView::showDebug()
{
    show<DebugView>(_debug, !_debug);
}

void MainView::showAlert(bool visible)
{
    const bool inGame = _uiLayer && activeId().empty();
    if (_alert) _alert->removeFromParent(); // a new question gets a new dialog: a tap meant for the old one must not answer it
    if (!visible) return;
    auto alert = std::make_unique<AlertMsgView>();
    _alert = alert.get();
    if (inGame)
        _uiLayer->showAlert(std::move(alert));
    else
        add(std::move(alert));
}

void MainView::showUILayer()
{
    if (!_uiLayer) _uiLayer = add(std::make_unique<ui::UILayerView>(), 0);
    clear();
}

}
