/*
 * Opens skill tips for rows of the skill table, and for rows made by hand, and compares the text
 * with what the level should give. The fixture keeps one tip for the whole test and sets its skill
 * anew before each press of the target. Hence open() must close the tip again after reading it, or
 * the next press would close instead of open.
 */
#include "game/toolkit/tips/SkillTips.h"
#include "support/ItemScreens.h"

using namespace engine;
using namespace game;
using namespace game::tips;

namespace
{

struct SkillTipsTest : ItemScreens {
    Box* target = room->make<Box>();
    // The holder owns the tip and the plain pointer beside it gives access to setSkill(); the cast
    // is right because the object is made as SkillTips here.
    ui::TipsPtr held{std::make_unique<SkillTips>()};
    SkillTips* tips = static_cast<SkillTips*>(held.get());
    tables::StcSkillBaseModel& skills = injector.get<tables::StcSkillBaseModel>();

    SkillTipsTest()
    {
        target->setSize(64, 64);
        tips->setTarget(target);
    }
    std::string open(const tables::TBLSkillBaseVO* skill, int level, int stageOfUnlock, const std::string& name = "")
    {
        tips->setSkill(skill, level, stageOfUnlock);
        press(*target);
        if (name.empty())
            stage.layOut();
        else
            look(name);
        std::string text = layer->shownText();
        // A tip without a skill never opened, so there is nothing to close and a press is left
        // out.
        if (layer->count()) press(*target);
        // Line breaks go, so that expected texts can be written as one run.
        std::erase(text, '\n');
        return text;
    }
};

}

TEST_F(SkillTipsTest, TellWhatASkillDoes)
{
    const std::string damage = open(skills.getSkill(112), 3, 1, "damage");
    EXPECT_TRUE(has(damage, "技能名称: 三叠浪技能等级: 3/210释放概率: 30.00%攻击数量: 3伤害类型: 物理伤害"
                            "造成93.00%攻击力+41.00点伤害下级效果:造成94.00%攻击力+48.00点伤害。"))
        << damage;
    EXPECT_TRUE(has(open(skills.getSkill(112), 210, 1, "full"), "点伤害已达到最大等级"));
    const std::string healing = open(skills.getSkill(131), 0, 3, "healing");
    EXPECT_TRUE(has(healing, "回复80.00%攻击力生命值下级效果:回复81.00%攻击力生命值。")) << healing;
    EXPECT_TRUE(has(healing, "进阶到蓝色后解锁") && !has(healing, "伤害类型"));
    EXPECT_FALSE(has(open(skills.getSkill(131), 1, 3), "解锁"));
    // Level 209 is one short of the 210 that this table allows, so a next level must still be
    // told.
    const std::string state = open(skills.getSkill(122), 209, 1, "state");
    EXPECT_TRUE(has(state, "有35.00%的概率附加【混乱】效果,持续2回合。已达到最大等级") == false && has(state, "下级效果:")) << state;
    EXPECT_TRUE(has(state, "的概率附加【混乱】效果,持续2回合。")) << state;
}

TEST_F(SkillTipsTest, NameTheLimitOfThePlayer)
{
    // The fourth argument lowers the limit: level 40 counts as the highest, though the row itself
    // goes on to 210.
    tips->setSkill(skills.getSkill(112), 40, 1, 40);
    press(*target);
    EXPECT_TRUE(has(layer->shownText(), "40/40") && has(layer->shownText(), "已达到最大等级"));
}

// Damage and healing have columns of their own, and each grows with the level.
TEST_F(SkillTipsTest, ReadTheColumnsOfTheKind)
{
    tables::TBLSkillBaseVO skill;
    skill.skillMaxLevel = 5;
    // At level 5 the damage is 0.24 + 5 * 0.01 = 29% and 11 + 5 * 1 = 16; healing gives 0.2 + 5 *
    // 0.02 = 30% and 22 + 5 * 2 = 32.
    skill.skillDamagePercent = 0.24, skill.incSkillDamagePercent = 0.01, skill.skillDamageAbsolute = 11, skill.incSkillDamageAbsolute = 1;
    skill.skillCurePercent = 0.2, skill.incSkillCurePercent = 0.02, skill.skillCureAbsolute = 22, skill.incSkillCureAbsolute = 2;
    skill.buff = 1, skill.buffRate = 0.3, skill.incBuffRate = 0.03, skill.buffLastRound = 4;
    for (const char* effect : {"造成29.00%攻击力+16.00点伤害已达到最大等级", "回复30.00%攻击力+32.00点生命值已达到最大等级",
                               "造成29.00%攻击力+16.00点伤害。有45.00%的概率附加【定身】效果,持续4回合。已达到最大等级"}) {
        // Each pass moves on to the next type, so the order of the texts is that of the types.
        ++skill.skillType;
        const std::string text = open(&skill, 5, 1);
        EXPECT_TRUE(has(text, effect)) << text;
    }
    for (int stage = 2; const char* colour : {"进阶到绿色后解锁", "进阶到蓝色后解锁", "进阶到橙色后解锁"})
        EXPECT_TRUE(has(open(&skill, 0, stage++), colour)) << colour;
}

TEST_F(SkillTipsTest, BearOddRows)
{
    EXPECT_EQ(open(nullptr, 1, 1), "") << "without a skill it does not open";
    tables::TBLSkillBaseVO skill;
    skill.skillType = 9;
    // 0.125 + 5 * 0.01 = 17.50%; the unknown type and unlock stage leave out their lines and spoil
    // nothing else.
    skill.skillRate = 0.125;
    skill.incSkillRate = 0.01;
    const std::string text = open(&skill, 5, 77);
    EXPECT_TRUE(has(text, "释放概率: 17.50%") && !has(text, "造成") && !has(text, "解锁")) << text;
}
