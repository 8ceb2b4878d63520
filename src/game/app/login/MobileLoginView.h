/*
 * Declares the login screen and the mediator that ties it to the rest of the login. The view
 * decides little itself: it shows what its public methods say and reports taps through its signal.
 * The mediator receives those taps in onView and has the model, the service and the signals of the
 * login injected.
 */
#pragma once
#include "engine/wiring/Wiring.h"
#include "game/toolkit/ui/UILayerScreen.h"

namespace engine
{
class Check;
class ScreenNavigator;
}
namespace game::network
{
class SessionSignal;
}

namespace game::resources
{
class LocalResourceModel;
}

namespace game::login
{

class ANEModel;
class MobileLoginModel;
class MobileLoginService;
class MobileLoginSignal;
struct LoginResultVO;
struct RegionVO;

// The login screen: the account, the server, and the start. One of four views may lie over it.
class MobileLoginView : public ui::UILayerScreen
{
public:
    void showPrompt(); // resets its text, as the view is built anew
    void showPallix();
    void showChoose();
    void showTestLogin();
    void hideOverlay();

    void setHasLogin();
    void setNotLogin();
    void setRegion(const RegionVO* region); // null: no server is chosen, and the start button stays hidden
    void showStart();
    void hideStart();

protected:
    void addToStage() override;

private:
    // `row` names a box of the layout, and `code` is what `signal` sends when a touch on it is
    // released.
    void link(const char* row, const engine::Label* label, int code);
    void addVersion();
    void show(const char* id);
    void write(engine::Label* label, const std::string& text, const char* style);
    // Must run after each change of _region or of the agreement box, as nothing else shows or
    // hides the start button.
    void updateStart();

    engine::Inject<resources::LocalResourceModel> _resources;
    // Null until addToStage has run, like the controls below. The public methods use them
    // unchecked, so they must not be called earlier.
    engine::ScreenNavigator* _overlays = nullptr;
    engine::Button* _start = nullptr;
    engine::Check* _agreement = nullptr;
    engine::Label *_account = nullptr, *_switchAccount = nullptr, *_server = nullptr, *_selectServer = nullptr;
    // Does not keep the server alive, so test it before each use.
    engine::Weak<const RegionVO> _region;
};

class MobileLoginMediator : public engine::Mediator<MobileLoginView>
{
public:
    void initialize() override;

private:
    void onView(int code, const engine::Payload& payload) override;
    void onFlow(int code, const engine::Payload& payload);
    void onSession(int code, const engine::Payload&);
    void logIn();
    void switchAccount();
    void start(const RegionVO& region);

    engine::Inject<MobileLoginModel> _model;
    engine::Inject<MobileLoginSignal> _flow;
    engine::Inject<MobileLoginService> _service;
    engine::Inject<ANEModel> _channel;
    engine::Inject<LoginResultVO> _account;
    engine::Inject<network::SessionSignal> _session;
};

}
