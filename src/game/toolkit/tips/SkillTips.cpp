/*
 * Builds the tip of a skill and writes its texts. setSkill stores the skill and its levels and
 * then hands the id to the tip as its data; createTips builds the icon and two labels, which
 * updateData fills from the stored fields. The effect is written by one method for the current
 * level and again for the next, so both always follow the same formula.
 */
#include "game/toolkit/tips/SkillTips.h"

#include "engine/base/Text.h"
#include "engine/controls/Label.h"
#include "game/services/core/HTMLFormatting.h"
#include "game/services/core/StringFormatting.h"
#include "game/toolkit/ui/AsyncImage.h"
#include "game/toolkit/ui/ControlFactory.h"

namespace game::tips
{

using namespace engine;
using ui::ControlFactory;

// The values are compared with `skillType` from the table, so they must keep their numbers.
// updateData also relies on them being consecutive.
enum SkillType : int { DAMAGE = 1, HEALING, STATE };

static std::string white(const std::string& text)
{
    return HTMLFormatting::spanNode(text, "f14_#ffffff_ld4");
}
static std::string green(const std::string& text)
{
    return HTMLFormatting::spanNode(text, "f12_#00ff00_ld4");
}
static std::string paragraph(const std::string& text)
{
    return HTMLFormatting::pNode(text, "f14_#ffffff_ld4");
}

void SkillTips::setSkill(tables::Found<tables::TBLSkillBaseVO> skill, int level, int unlockStage, int maxLevel)
{
    _skill = skill;
    _level = level;
    _unlockStage = unlockStage;
    _maxLevel = maxLevel ? maxLevel : skill->skillMaxLevel;
    // Comes last, when the fields that updateData reads are all in place. Without a skill the data
    // is empty.
    setData(skill ? Payload(skill->id) : Payload());
}

void SkillTips::createTips()
{
    createDefaultPrimary(260);
    _tipsPrimary->setLayout({.kind = Layout::COLUMN, .gap = 6, .padding = {20, 20, 20, 20}, .align = Align::CENTRE});
    _icon = _tipsPrimary->make<ui::AsyncImage>();
    _tipsPrimary->add(ControlFactory::horizontalSeparate(180, 0.4f));
    // Both labels get the same fixed width, so that long texts wrap inside the panel of 260 with
    // its padding of 20 on each side.
    for (Label** label : {&_facts, &_desc}) {
        *label = _tipsPrimary->add(ControlFactory::labelFactory());
        (*label)->setWidth(210);
        (*label)->setWordWrap(true);
    }
}

// What the skill does at a level. `last`: no more text follows, so the sentence ends with a full stop.
std::string SkillTips::effect(int level, bool last) const
{
    const auto& s = *_skill;
    const bool heals = s.skillType == HEALING;
    constexpr double ROUNDING_ERROR = 0.00001; // digits are cut off: without this, a value stored just below 0.3 would show as 29.99%
    // Grows in a straight line from the base: with a base of 0.5 and a step of 0.05, level 3 gives
    // 0.65. Level 0 gives the bare base.
    const double share =
        heals ? s.skillCurePercent + level * s.incSkillCurePercent : s.skillDamagePercent + level * s.incSkillDamagePercent;
    const double points = heals ? s.skillCureAbsolute + double(level) * s.incSkillCureAbsolute
                                : s.skillDamageAbsolute + double(level) * s.incSkillDamageAbsolute;
    std::string line = white(heals ? "回复" : "造成") + green(StringFormatting::formatPercentage(share + ROUNDING_ERROR)) + white("攻击力");
    // Skills without a fixed amount leave out the "+" part and show the percentage alone.
    if (points != 0) line += white("+") + green(StringFormatting::formatNumber(points + ROUNDING_ERROR, 2)) + white("点");
    // A STATE skill ends the sentence here in any case, because its chance to add a buff follows
    // as a paragraph of its own.
    line += white(heals ? "生命值" : "伤害") + (last || s.skillType == STATE ? white("。") : "");
    std::string all = paragraph(line);
    if (s.skillType == STATE)
        all += paragraph(white("有") + green(StringFormatting::formatPercentage(s.buffRate + level * s.incBuffRate + ROUNDING_ERROR)) +
                         white("的概率附加【") + green(s.getBuffName(s.buff)) + white("】效果,持续") + green(text(s.buffLastRound)) +
                         white("回合。"));
    return all;
}

void SkillTips::updateData(bool)
{
    if (!_skill) return;
    const auto& s = *_skill;
    _icon->setTextureByIndex(text("skills/", s.skillIcon, ".png"));

    std::string facts = paragraph("技能名称: " + s.skillName) + paragraph(text("技能等级: ", _level, "/", _maxLevel)) +
                        paragraph("释放概率: " + StringFormatting::formatPercentage(s.skillRate + s.incSkillRate * _level)) +
                        paragraph(text("攻击数量: ", s.destNum));
    // Healing has no kind of damage, so the line is left out for it.
    if (s.skillType == DAMAGE || s.skillType == STATE) facts += paragraph("伤害类型: " + s.getHurtType());
    // Other types get no text about their effect. At level 3 of 5 the effects of levels 3 and 4
    // are shown; at 5 of 5 a line says that the highest level is reached.
    if (s.skillType >= DAMAGE && s.skillType <= STATE)
        facts += effect(_level, false) +
                 (_level < _maxLevel ? paragraph("下级效果:") + effect(_level + 1, true) : paragraph("已达到最大等级"));
    _facts->setText(facts);

    static const char* unlocks[] = {"进阶到绿色后解锁", "进阶到蓝色后解锁", "进阶到橙色后解锁"};
    // The bounds 2 to 4 also guard the index below: stage 2 reads entry 0, green, and stage 4
    // reads entry 2, orange.
    const bool locked = _level == 0 && _unlockStage >= 2 && _unlockStage <= 4;
    _desc->setText(paragraph(s.skillDesc) + (locked ? HTMLFormatting::pNode(unlocks[_unlockStage - 2], "f12_#ff0000_ld4") : ""));
}

}
