/*
 * Shows one fighter's head and plays the effect of hits on it. The cell follows a single fighter
 * at a time through that fighter's signal.
 */
#include "game/features/trials/TeamMemberCell.h"

#include "engine/base/Text.h"
#include "game/mirror/battle/BattleSoldierVO.h"
#include "game/mirror/heroes/HeroVO.h"
#include "game/mirror/player/PlayerVO.h"
#include "game/mirror/player/ProfessionVO.h"
#include "game/toolkit/ui/EffectMovieClip.h"

namespace game::trials
{

using namespace engine;

TeamMemberCell::TeamMemberCell()
{
    buildOnce("raidComponent");
    _effect = make<ui::SkillAttackEffect>();
    _effect->setSize(container()->width(), container()->height());
}

void TeamMemberCell::updateSoldier(battle::BattleSoldierVO* soldier)
{
    // Otherwise hits on the earlier fighter would still play here.
    if (_soldier) _soldier->signal.remove(this, &TeamMemberCell::onSoldier);
    // A soldier that is neither player nor hero is treated like null. _strIndex then keeps the
    // last head's name.
    _soldier = soldier && soldier->isPlayerOrHero() ? soldier : nullptr;
    setVisible(bool(_soldier));
    if (!_soldier) return;
    soldier->signal.add(this, &TeamMemberCell::onSoldier);
    _strIndex = soldier->hero()
                    ? text("heros/head/", soldier->hero()->heroCardId())
                    : text("panels/playerSkin/skin_", player::PlayerVO::inst().getSkinIDByProfession(soldier->player()->profession));
    picture("pic", _strIndex);
}

void TeamMemberCell::onSoldier(int code, const Payload&)
{
    // The clip is looked at only for damage, and a clip without a skill plays nothing.
    if (code != VOSignal::TYPE_FIGHT_CLIP_CHANGE || !_soldier->isDamage()) return;
    if (const auto skill = _soldier->fightClip()->skill) _effect->showSkillEffect(std::string(skill->fightEffect1));
}

}
