/*
 * Fills the page that describes one skin. The constructor finds the slots for skills and talents
 * by their numbered names, and updateData() can then be called for one skin after another, as it
 * sets each slot anew.
 */
#include "game/features/character/SkinInfo.h"

#include "engine/base/Text.h"
#include "engine/controls/Label.h"
#include "game/mirror/player/PlayerSkins.h"
#include "game/services/tables/PlayerTables.h"
#include "game/toolkit/ui/ControlFactory.h"
#include "game/toolkit/widgets/PlayerSkinSkill.h"
#include "game/toolkit/widgets/helpText.h"

namespace game::character
{

using namespace engine;

SkinInfo::SkinInfo(Control& box, ViewSignal& signal) : SkinPage(box, signal)
{
    // Names in the layout count from 1 and the array from 0: _skills[0] is "skill.skill1" and
    // _skills[3] is "skill.skill4".
    for (int n = 0; auto& skill : _skills) skill = place<widgets::PlayerSkinSkill>(text("skill.skill", ++n));
    for (int n = 0; auto& talent : _talents) talent = place<widgets::PlayerSkinGenius>(text("genius.genius", ++n));
    auto* story = get<Label>("des.tips");
    story->setFormat(ui::ControlFactory::labelTextRendererFactory());
    story->setWordWrap(true);
    press("btnUse", ViewSignal::TYPE_VIEW_BTN_USE_SKIN);
    press("btnUnlock", ViewSignal::TYPE_VIEW_BTN_UNLOCK);
}

// The stars decide the button: at 0 the skin can be unlocked, from 1 on it can be worn. The skin
// with the id wornId keeps its button, but disabled.
void SkinInfo::updateData(const player::PlayerSkinDataVO& skin, int wornId)
{
    const player::SkinInfoVO& info = *skin.skinInfo();
    showGrowth("star", "quality", "awaken", skin);
    picture("nameRes", text("panels/playerSkin/skinName_", info.skinid));
    write("des.tips", widgets::helpText(skin.skinName->uitipsid, "f14_#ffffff"));
    for (size_t i = 0; const SkillVO* skill : {&skin.skillQ, &skin.skillW, &skin.skillE, &skin.skillR}) {
        _skills[i]->setSkill(*skill, int(i) + 1);
        ++i;
    }
    for (int n = 0; widgets::PlayerSkinGenius * talent : _talents) {
        // The table is read from entry 1 to 6, one for each talent. The step of n happens here, so
        // the icon below uses the same entry. A talent without a tip is hidden and its icon left
        // alone.
        talent->setVisible(skin.skinName->tips[++n] > 0);
        if (talent->visible()) talent->setIcon(std::string(skin.skinName->icon[n]));
    }
    get("btnUnlock")->setVisible(info.star() <= 0);
    get("btnUse")->setVisible(info.star() > 0);
    get("btnUse")->setEnabled(info.skinid != wornId);
}

}
