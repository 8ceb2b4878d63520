#pragma once
#include "engine/wiring/Wiring.h"
#include "game/toolkit/ui/UILayerScreen.h"

namespace engine
{
class ProgressBar;
}

namespace game::waiting
{

class FightStarter;
class WaitingSignal;

// Covers the stage while a battle report comes in.
class WaitingView : public ui::UILayerScreen
{
public:
    void setPrompt(const std::string& text);
    void updateDot(); // adds a dot behind the prompt; after seven there is one again
    void updateProgress(double value);

protected:
    void addToStage() override;

private:
    void showPrompt();

    std::string _prompt;
    size_t _dots = 1;
    engine::Label* _label = nullptr;
    engine::ProgressBar* _bar = nullptr;
};

class WaitingMediator : public engine::Mediator<WaitingView>
{
public:
    void initialize() override;

private:
    engine::Inject<WaitingSignal> _signal;
    engine::Inject<FightStarter> _fights;
};

}
