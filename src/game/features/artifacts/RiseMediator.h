#pragma once
#include "engine/wiring/Wiring.h"
#include "game/features/artifacts/RisePage.h"

namespace game
{
class MoneyVO;
}
namespace game::ui
{
class FlyWordSignal;
}

namespace game::artifacts
{

// Upgrades an artifact or a magic book again and again, one request at a time, until the player stops it or cannot pay, or the server
// refuses.
class RiseMediator : public engine::Mediator<RisePage>
{
public:
    void initialize() override;

private:
    void onView(int code, const engine::Payload& payload) override;
    void onRefusal(int code, const engine::Payload& reply);
    void choose(growth::ArtifactVO& record);
    void start(growth::ArtifactVO& record);
    void tick(const growth::ArtifactVO& record);
    void halt();
    bool checkCondition(const growth::ArtifactVO& record);

    engine::TimerId _timer = 0;
    engine::Inject<growth::ArtifactModel> _model;
    engine::Inject<MoneyVO> _money;
    engine::Inject<network::GatewayReqSignal> _requests;
    engine::Inject<ui::FlyWordSignal> _flyWords;
};

}
