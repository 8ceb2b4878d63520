/*
 * Declares a page that lends its skill board to the mediator.
 */
#pragma once
#include "game/toolkit/pages/HeroPage.h"

namespace game::widgets
{
class SkillBoard;
}

namespace game::training
{

// The tab of a hero's four skills.
class HerosTrainSkillView : public pages::HeroPage
{
public:
    // To be called only after addToStage(); until then `_skills` is null.
    widgets::SkillBoard& skills() { return *_skills; }

protected:
    void addToStage() override;
    void showHero(heroes::HeroVO& hero) override;

private:
    widgets::SkillBoard* _skills = nullptr;
};

}
