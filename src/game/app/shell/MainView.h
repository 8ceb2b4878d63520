#pragma once
#include "engine/controls/ScreenNavigator.h"
#include "game/toolkit/ui/RootScreens.h"

namespace game::ui
{
class UILayerView;
}

namespace game::shell
{

class AlertMsgView;

// The root of all screens. From below: the panel host, once the game has begun; a screen of the start or the login, if one is shown; the
// overlays. An overlay is made when it is shown and ends when it is hidden.
class MainView : public engine::ScreenNavigator
{
public:
    MainView();

    void showNavigator(const std::string& id, bool transition = false);
    void showUILayer(); // the game, instead of the screens before it
    void showQuit(bool visible);
    void showUpdate(bool visible);
    void showWaiting(bool visible); // covers the stage while the client waits for the server
    void showAlert(bool visible);   // true also replaces a question that is open already
    void showDebug();               // or hides it

protected:
    void initialize() override;

private:
    template<class View>
    void show(engine::Weak<engine::DisplayObject>& overlay, bool visible);

    engine::Inject<ui::RootScreens> _screens;
    engine::Weak<engine::DisplayObject> _quit, _update, _waiting, _debug;
    engine::Weak<AlertMsgView> _alert;
    ui::UILayerView* _uiLayer = nullptr;
};

}
