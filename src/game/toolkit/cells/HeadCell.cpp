/*
 * Puts head pictures and frames into three kinds of cell: one that reports touches and remembers
 * its subject, a plain one, and one that follows a soldier in battle. All of them draw through the
 * HeadBase methods, which choose the picture by card, skin or monster icon. The battle cell
 * subscribes to its soldier's signal and turns each fight clip into a shake or a hit, then updates
 * the life bar.
 */
#include "game/toolkit/cells/HeadCell.h"

#include "engine/base/Text.h"
#include "engine/controls/ProgressBar.h"
#include "game/mirror/battle/BattleSoldierVO.h"
#include "game/mirror/heroes/HeroVO.h"
#include "game/mirror/player/PlayerSkins.h"
#include "game/mirror/player/ProfessionVO.h"
#include "game/services/tables/InstanceTables.h"
#include "game/toolkit/cells/RisingNumber.h"
#include "game/toolkit/ui/ControlFactory.h"
#include "game/toolkit/ui/TweenMgr.h"

namespace game::cells
{

using namespace engine;

static std::string headFrame(int number)
{
    return text("panels/heroList/headframe", number);
}

void HeadBase::showHero(int cardId, int quality)
{
    picture("pic", text("heros/head/", cardId));
    // There are frames 1 to 5 to choose from, so a quality of 0 gets frame 1 and one of 8 gets
    // frame 5.
    picture("frame", headFrame(std::clamp(quality, 1, 5)));
}

void HeadBase::showSkin(int skinId)
{
    picture("pic", text("panels/playerSkin/skin_", skinId));
    picture("frame", headFrame(5));
}

void HeadBase::showMonster(const tables::TBLPropMobTypeVO& type)
{
    picture("pic", text("panels/monsterHead/", type.icon));
    // Kinds 1, 2 and 3 map to frames 1, 3 and 5. With another kind the frame stays as it was.
    if (type.kindType >= 1 && type.kindType <= 3) picture("frame", headFrame(type.kindType * 2 - 1));
}

HeadCell::HeadCell(ViewSignal& owner, bool fighting) : HeadBase("teamComponent"), fighting(fighting), _owner(owner)
{
    setTouchedAsOne(true);
    touched.add(this, &HeadCell::onTouch);
}

void HeadCell::onTouch(const Touch& touch)
{
    // Acts on release only, so one touch reports the cell once.
    if (touch.released()) _owner.dispatch(ViewSignal::TYPE_CHANGE_TEAM_CELL, this);
}

void HeadCell::setHero(heroes::HeroVO* hero)
{
    // The subject is replaced even for null, so a hidden cell does not keep its former hero.
    _subject = Payload(hero);
    setVisible(hero);
    if (hero) showHero(hero->heroCardId(), hero->heroQuality());
}

void HeadCell::setPlayerSkin(player::PlayerSkinDataVO& skin)
{
    _subject = Payload(&skin);
    // Without skin info the old picture stays, although the subject is already the new skin.
    if (skin.skinInfo()) showSkin(skin.skinInfo()->skinid);
}

void HeadCell::showFightingPlayer(int skinId)
{
    // Here the subject is the bare id, not a PlayerSkinDataVO, so readers of subject() have to
    // check its type.
    _subject = Payload(skinId);
    showSkin(skinId);
}

void HeadCell1::updatePlayer(const player::PlayerSkinDataVO& skin)
{
    if (skin.skinInfo()) showSkin(skin.skinInfo()->skinid);
}

void HeadCell1::updateHero(const heroes::HeroVO* hero)
{
    setVisible(hero);
    if (hero) showHero(hero->heroCardId(), hero->heroQuality());
}

void HeadCell1::updateMonster(const tables::TBLPropMobTypeVO* type)
{
    setVisible(type);
    if (type) showMonster(*type);
}

HeadCell2::HeadCell2() : HeadBase("feicuiComponent2")
{
    // Measured before place() puts the life bar there, since the bar takes its size from this
    // control.
    const Control* fill = get("fill");
    _life = place("fill", ui::ControlFactory::progressBar(fill->width(), fill->height(), false, true, ui::ControlFactory::HIT_POINTS));
    _effect = make<ui::SkillAttackEffect>();
    _effect->setSize(container()->width(), container()->height());
}

void HeadCell2::updateSoldier(battle::BattleSoldierVO* soldier)
{
    // A cell can be given another soldier; without this, the former one would still drive it.
    if (_soldier) _soldier->signal.remove(this, &HeadCell2::onSoldier);
    _soldier = soldier;
    setVisible(soldier);
    if (!soldier) return;
    soldier->signal.add(this, &HeadCell2::onSoldier);
    // The bar starts full whatever life the soldier has, and takes the real percentage with the
    // first fight clip.
    _life->setValue(1);
    if (soldier->player()) showSkin(soldier->player()->skinId);
    if (soldier->hero()) showHero(soldier->hero()->heroCardId(), soldier->hero()->heroQuality());
    if (soldier->monster()) showMonster(*soldier->monster()->tbl);
}

void HeadCell2::onSoldier(int code, const Payload&)
{
    const battle::FightChipVO* hit = _soldier->fightClip();
    if (code != VOSignal::TYPE_FIGHT_CLIP_CHANGE || !hit) return;
    // A clip counts as a hit taken when the soldier is being damaged, otherwise as its own strike.
    // The life is updated in both cases.
    if (_soldier->isDamage())
        showHit(*hit);
    else
        ui::TweenMgr::commonAttack2(*this);
    _life->setValue(_soldier->hpVO()->percentage());
}

void HeadCell2::showHit(const battle::FightChipVO& hit)
{
    // Each hit gets its own number, so several can rise at once, while the effect clip is shared
    // and reused.
    make<RisingNumber>(hit.damage, Point(), Point{17, 23});
    if (hit.skill) _effect->showSkillEffect(hit.skill->fightEffect1);
}

}
