/*
 * Leaves the upgrading of skills to a SkillTrainer, which gets the board when the tab is built and
 * a new pupil for each hero shown.
 */
#pragma once
#include "game/features/training/HerosTrainSkillView.h"
#include "game/toolkit/pages/HeroPageMediator.h"
#include "game/toolkit/widgets/SkillTrainer.h"

namespace game::training
{

// Upgrades the skills of the hero in training.
class HerosTrainSkillMediator : public pages::HeroPageMediator<HerosTrainSkillView>
{
protected:
    void onView(int code, const engine::Payload&, heroes::HeroVO&) override
    {
        if (code == ViewSignal::TYPE_ADDED_TO_STAGE) _trainer.serve(view->skills(), {this, [this] { stepDone(); }});
    }
    void shown(heroes::HeroVO& hero) override
    {
        // The id is copied, so a request names the hero for whom this function was made.
        const auto ask = [this, id = hero.heroId](int skillId, int levels, widgets::SkillTrainer::Answer answer) {
            _requests->send(network::GatewayReqSignal::TYPE_HERO_SKILL_UPGRADE, {id, skillId, levels}, std::move(answer));
        };
        // The pupil points into the hero's entity, so it has to be replaced whenever another hero
        // is shown.
        _trainer.pupil = {&hero.entity.expValue, &hero.entity.power, "技能等级不能超过佣兵等级", ask};
    }

private:
    widgets::SkillTrainer _trainer;
};

}
