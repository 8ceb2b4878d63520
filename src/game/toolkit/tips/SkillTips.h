#pragma once
#include "game/services/tables/SkillTables.h"
#include "game/toolkit/ui/DescTips.h"

namespace game::tips
{

// The tip of a skill: what it does at its level and at the next one.
class SkillTips : public ui::TipsBase
{
public:
    // Level 0: not learnt yet, and the tip names the quality that unlocks the skill. unlockStage 2: green, 3: blue, 4: orange, 1: none is
    // named.
    // maxLevel 0: that of the table. Without a skill it never opens.
    void setSkill(tables::Found<tables::TBLSkillBaseVO> skill, int level, int unlockStage = 1, int maxLevel = 0);
    void updateData(bool ranges = false) override;

protected:
    void createTips() override;

private:
    std::string effect(int level, bool last) const;

    tables::Found<tables::TBLSkillBaseVO> _skill;
    int _level = 0, _unlockStage = 1, _maxLevel = 0;
    ui::AsyncImage* _icon = nullptr;
    engine::Label *_facts = nullptr, *_desc = nullptr;
};

}
