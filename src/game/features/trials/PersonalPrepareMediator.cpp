/*
 * Connects the prepare page of the personal challenges with the model and the player's records.
 * The model is filled first, the page gets the challenges once it is built, and each change of the
 * records refreshes the attempts. A press goes through start(), which checks the level and the
 * tickets before it asks for the fight.
 */
#include "game/features/trials/PersonalPrepareMediator.h"

#include "game/features/trials/PersonalChallengesModel.h"
#include "game/mirror/player/DailyRecords.h"
#include "game/mirror/player/PlayerVO.h"
#include "game/services/tables/InstanceTables.h"
#include "game/toolkit/ui/FlyWordSignal.h"
#include "game/toolkit/ui/UILayerSignal.h"
#include "game/toolkit/waiting/FightStarter.h"

namespace game::trials
{

using namespace engine;

void PersonalPrepareMediator::initialize()
{
    _model->init(_player->expValue.peakLevel());
    _player->instInfoLst->signal.add(this, [this](int, const Payload&) { view->updateAttempts(_model->challenges); });
}

void PersonalPrepareMediator::onView(int code, const Payload& payload)
{
    switch (code) {
    case ViewSignal::TYPE_ADDED_TO_STAGE: view->setChallenges(_model->challenges); break;
    case ViewSignal::TYPE_BTN_START: start(*payload.as<PersonalChallengesVO>()); break;
    case ViewSignal::TYPE_BTN_CLOSE: _panels->close(ui::UILayerSignal::TYPE_SHOW_PERSONAL_CHALLENGES); break;
    }
}

void PersonalPrepareMediator::start(PersonalChallengesVO& challenge)
{
    constexpr int LEVEL = 70;
    if (!challenge.instVO()) return;
    if (!_fights->awaitsBattle()) { // while a battle is awaited, _fights->start() refuses, and tells the player itself
        // Level 69 is refused and 70 is let through.
        if (_player->expValue.level() < LEVEL) return _flyWords->toast("巅峰等级达到1级才能挑战");
        if (challenge.instVO()->leftTickets <= 0) return _flyWords->toast("今日已挑战");
    }
    // The table row exists here, since instVO() is null without one. The challenge becomes current
    // only if the start is accepted, so a refusal leaves the awaited battle its own boss. Its
    // address is kept, so it must outlive this call.
    if (_fights->start(network::GatewayReqSignal::TYPE_CHALLENGE_DEMON, {challenge.tbl->fightMode})) _model->currChallengeVO = &challenge;
}

}
