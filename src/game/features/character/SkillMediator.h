/*
 * Connects the skill board with a SkillTrainer, which is given the board once and a new pupil each
 * time a profession is shown. The pupil carries the function that sends an upgrade, so the trainer
 * needs no knowledge of the request.
 */
#pragma once
#include "game/features/character/ProfessionPageMediator.h"
#include "game/features/character/SkillView.h"
#include "game/toolkit/widgets/SkillTrainer.h"

namespace game::character
{

// Upgrades the skills of the shown profession.
class SkillMediator : public ProfessionPageMediator<SkillView>
{
protected:
    void onView(int code, const engine::Payload& payload) override
    {
        ProfessionPageMediator::onView(code, payload);
        if (code == ViewSignal::TYPE_ADDED_TO_STAGE) _trainer.serve(view->skills(), {this, [this] { stepDone(); }});
    }
    void shown(player::ProfessionVO* record) override
    {
        // The profession and its skin are read when the player asks, not when this function is
        // made, so the request names what is selected at that moment.
        const auto ask = [this](int skillId, int levels, widgets::SkillTrainer::Answer answer) {
            _requests->send(network::GatewayReqSignal::TYPE_PLAYER_SKILL_UPGRADE,
                            {skillId, levels, profession(), _player->getSkinIDByProfession(profession())}, std::move(answer));
        };
        // Without a record there is no power to point to, hence the null.
        _trainer.pupil = {&_player->expValue, record ? &record->power : nullptr, "技能等级不能超过城主等级", ask};
    }

private:
    widgets::SkillTrainer _trainer;
};

}
