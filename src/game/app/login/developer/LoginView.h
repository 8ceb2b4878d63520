#pragma once
#include "engine/wiring/Wiring.h"
#include "game/app/login/LoginSignal.h"
#include "game/toolkit/ui/UILayerScreen.h"

namespace engine
{
class Check;
class TextInput;
}
namespace game
{
class MainSignal;
}
namespace game::network
{
class SessionSignal;
}
namespace game::login
{
class UtilityCMDSignal;
}

// For developers on a desktop, if the settings ask for it: without channel and server list, straight to a game server.
namespace game::login::developer
{

class LoginView : public ui::UILayerScreen
{
public:
    static inline std::string defaultAddress = "127.0.0.1"; // of the gate server; a setting

    LoginSignal login; // dispatched by the login button, after it has filled Core::params

protected:
    void addToStage() override;

private:
    void start();

    engine::TextInput *_address = nullptr, *_port = nullptr, *_area = nullptr, *_id = nullptr;
    engine::Check* _create = nullptr;
};

class LoginMediator : public engine::Mediator<LoginView>
{
public:
    void initialize() override;

private:
    engine::Inject<MainSignal> _main;
    engine::Inject<LoginSignal> _progress;
    engine::Inject<UtilityCMDSignal> _session;
    engine::Inject<network::SessionSignal> _connection;
};

// How far the login has come, on a screen of its own.
class ProgressView : public ui::UILayerScreen
{
public:
    void setPrompt(const std::string& text);
    void updateDot();

protected:
    void addToStage() override;

private:
    void show();

    engine::Label* _label = nullptr;
    std::string _content, _dots;
};

class ProgressMediator : public engine::Mediator<ProgressView>
{
public:
    void initialize() override;

private:
    engine::Inject<MainSignal> _main;
    engine::Inject<LoginSignal> _progress;
    engine::Inject<network::SessionSignal> _connection;
};

}
