/*
 * Connects PersonalPrepareView with the challenges model, the player, the fight starter and the
 * signals for toasts and panels.
 */
#pragma once
#include "engine/wiring/Wiring.h"
#include "game/features/trials/PersonalPrepareView.h"

namespace game::player
{
class PlayerVO;
}
namespace game::ui
{
class FlyWordSignal;
class UILayerSignal;
}
namespace game::waiting
{
class FightStarter;
}

namespace game::trials
{

class PersonalChallengesModel;

// Brings the challenges up to the player's peak level, and starts one.
class PersonalPrepareMediator : public engine::Mediator<PersonalPrepareView>
{
public:
    void initialize() override;

private:
    // TYPE_BTN_START arrives with a pointer to the pressed cell's challenge as payload;
    // TYPE_ADDED_TO_STAGE and TYPE_BTN_CLOSE carry none.
    void onView(int code, const engine::Payload& payload) override;
    void start(PersonalChallengesVO& challenge);

    engine::Inject<PersonalChallengesModel> _model;
    engine::Inject<player::PlayerVO> _player;
    engine::Inject<waiting::FightStarter> _fights;
    engine::Inject<ui::FlyWordSignal> _flyWords;
    engine::Inject<ui::UILayerSignal> _panels;
};

}
