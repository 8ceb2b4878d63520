#pragma once
#include "engine/wiring/Wiring.h"
#include "game/toolkit/ui/UILayerScreen.h"

namespace game::login
{

class ANESignal;
class MobileLoginSignal;
struct LoginResultVO;

// Signs in with a typed id, without the channel: for developers.
class TestLoginView : public ui::UILayerScreen
{
protected:
    void addToStage() override;
};

class TestLoginMediator : public engine::Mediator<TestLoginView>
{
public:
    void initialize() override;

private:
    engine::Inject<LoginResultVO> _account;
    engine::Inject<MobileLoginSignal> _flow;
    engine::Inject<ANESignal> _channel;
};

}
