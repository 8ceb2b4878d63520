#pragma once
#include "engine/wiring/Wiring.h"
#include "game/toolkit/ui/UILayerScreen.h"

namespace engine
{
class TextInput;
}
namespace game::network
{
class SessionSignal;
}
namespace game::tables
{
class StcConstDefineModel;
}

namespace game::login
{

class CreateRoleModel;
class CreateRoleSignal;
class LoginService;

// Where a new player chooses a name.
class CreateRoleView : public ui::UILayerScreen
{
public:
    void updateShowName(const std::string& name);
    std::string getInputName() const;
    void updateCountDown(int seconds);              // below 0: hides the countdown
    void showWarning(const std::string& text = {}); // "": shows the label with the text that it has
    void showWaiting();                             // nothing can be touched meanwhile
    void hideWaiting();
    void updateDot();

protected:
    void addToStage() override;

private:
    void writeWaiting();

    engine::TextInput* _name = nullptr;
    engine::Weak<engine::Box> _waiting;
    engine::Label* _waitingText = nullptr;
    std::string _dots;
};

// Creates the role, when the player wants it or has waited too long. Keeps the connection alive meanwhile.
class CreateRoleMediator : public engine::Mediator<CreateRoleView>
{
public:
    void initialize() override;

private:
    void onView(int code, const engine::Payload& payload) override;
    void countDown();
    void create(const std::string& name);

    engine::Inject<CreateRoleSignal> _signal;
    engine::Inject<CreateRoleModel> _model;
    engine::Inject<LoginService> _service;
    engine::Inject<network::SessionSignal> _session;
    engine::Inject<tables::StcConstDefineModel> _constants;
    std::string _nameBeforeProposal; // a name that was typed since is not replaced
    engine::TimerId _clock = 0;
    int _secondsLeft = 0; // until the role is created by itself
};

}
