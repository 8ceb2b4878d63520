#pragma once
#include "engine/wiring/Wiring.h"
#include "game/toolkit/ui/UILayerScreen.h"

namespace game::login
{

class ANEModel;
class MobileLoginSignal;

// Lets the player sign in through one of two messengers. Only the channel "pallix" needs it.
class PallixView : public ui::UILayerScreen
{
protected:
    void addToStage() override;
};

class PallixMediator : public engine::Mediator<PallixView>
{
public:
    void initialize() override;

private:
    engine::Inject<ANEModel> _channel;
    engine::Inject<MobileLoginSignal> _flow;
};

}
