#pragma once
#include "engine/wiring/Wiring.h"
#include "game/toolkit/ui/UILayerScreen.h"

namespace game::login
{

class ANEModel;
class MobileLoginSignal;

// One channel signs in through either of two messengers.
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
