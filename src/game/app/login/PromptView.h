#pragma once
#include "engine/wiring/Wiring.h"
#include "game/toolkit/ui/UILayerScreen.h"

namespace game::ui
{
class EffectMovieClip;
}

namespace game::login
{

class LoginSignal;
class MobileLoginService;
class MobileLoginSignal;

// Covers what is beneath and says what the client waits for. After a failed login it has a button to try again.
class PromptView : public ui::UILayerScreen
{
public:
    void setPrompt(const std::string& text);
    void showRetry(bool shown);

protected:
    void addToStage() override;

private:
    engine::Label* _text = nullptr;
    ui::EffectMovieClip* _effect = nullptr;
    engine::Button* _retry = nullptr;
};

class PromptMediator : public engine::Mediator<PromptView>
{
public:
    void initialize() override;

private:
    engine::Inject<MobileLoginSignal> _flow;
    engine::Inject<LoginSignal> _login;
    engine::Inject<MobileLoginService> _service;
};

}
