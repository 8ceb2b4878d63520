/*
 * Builds the skill tab around a SkillBoard and gives it the shown hero's skills.
 */
#include "game/features/training/HerosTrainSkillView.h"

#include "game/mirror/heroes/HeroVO.h"
#include "game/toolkit/widgets/SkillBoard.h"

namespace game::training
{

void HerosTrainSkillView::addToStage()
{
    buildPage("uihero_skill", "power.value", 30);
    _skills = make<widgets::SkillBoard>(*container());
    // Must follow the making of the board, as the mediator answers by calling skills().
    signal.dispatch(ViewSignal::TYPE_ADDED_TO_STAGE);
}

void HerosTrainSkillView::showHero(heroes::HeroVO& hero)
{
    NPCVO& fighter = hero.entity;
    _skills->setSkills({&fighter.skillQ, &fighter.skillW, &fighter.skillE, &fighter.skillR}, widgets::SkillBoard::BY_QUALITY);
}

}
