/*
 * Shows one skill in a row and keeps it current. setData() moves the subscription from the former
 * skill to the new one and draws the row; after that the skill's signal leads back to
 * updateData(). A press is only passed on, not checked here.
 */
#include "game/toolkit/widgets/SkillCell.h"

#include "engine/base/Text.h"
#include "engine/controls/Button.h"
#include "game/mirror/state/FighterParts.h"
#include "game/services/tables/SkillTables.h"
#include "game/toolkit/widgets/PlayerSkinSkill.h"

namespace game::widgets
{

using namespace engine;

SkillCell::SkillCell(Control& box) : Section(box), _icon(place<PlayerSkinSkill>("icon"))
{
    get<Button>("btnUpgrade")->triggered.add(this, [this](Button&) { pressed.dispatch(); });
}

void SkillCell::setData(SkillVO* skill, int unlockStage)
{
    // Otherwise the former skill would still redraw this row.
    if (_skill) _skill->signal.remove(this, &SkillCell::onSkill);
    _skill = skill;
    _unlockStage = unlockStage;
    display().setVisible(skill);
    // updateData() reads the skill without a check, so it must not run for an empty row.
    if (!skill) return;
    skill->signal.add(this, &SkillCell::onSkill);
    updateData();
}

bool SkillCell::hasUnlocked() const
{
    // Level 0 means that the skill is still locked.
    return _skill && _skill->skillLevel() > 0;
}

// The player's skills have a limit of their own, which rises with the peak level.
int SkillCell::maxLevel() const
{
    // A limit of 0 on the skill itself means that the table's limit holds. The row must have a
    // skill when this is called.
    return _skill->skillMaxLevel() ? _skill->skillMaxLevel() : _skill->skillTBL->skillMaxLevel;
}

void SkillCell::updateData()
{
    const bool open = hasUnlocked();
    const int level = _skill->skillLevel();
    _icon->setSkill(*_skill, _unlockStage);
    write("skillName", _skill->skillTBL->skillName);
    write("level.value", open ? text(level, "/", maxLevel()) : "0");
    write("coin.value", text(open ? _skill->skillTBL->getUpgradeCoin(level) : 0));
    for (const char* name : {"coin", "level"}) get(name)->setVisible(open);
    for (const char* name : {"icon.lock", "lockDesc", "lockDes"}) // a document need not have them
        if (Control* mark = ui::CindralUIParser::getMultilayerControl(&display(), name)) mark->setVisible(!open);
    get("btnUpgrade")->setEnabled(open);
}

}
