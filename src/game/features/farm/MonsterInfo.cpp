/*
 * Shows the monster's picture, one of three health bars and the hits. A new monster selects the
 * picture and the bar for its kind, damage then moves whichever bar is visible, and init()
 * restores colour and full health when the battle starts. At least one bar must therefore stay
 * visible at any time.
 */
#include "game/features/farm/MonsterInfo.h"

#include "engine/base/Text.h"
#include "game/mirror/battle/FarmVO.h"
#include "game/mirror/state/FighterParts.h"
#include "game/services/tables/InstanceTables.h"
#include "game/toolkit/cells/RisingNumber.h"
#include "game/toolkit/ui/CindralUIParser.h"
#include "game/toolkit/ui/ControlFactory.h"
#include "game/toolkit/ui/EffectMovieClip.h"
#include "game/toolkit/ui/GreyBox.h"
#include "game/toolkit/ui/TweenMgr.h"

namespace game::farm
{

using namespace engine;
using battle::FarmVO;

MonsterInfo::MonsterInfo(Control& box, Container& flyLayer, Point numberPoint) : _flyLayer(flyLayer), _numberPoint(numberPoint)
{
    ui::ControlFactory::disposeBackground(box);
    _picture = box.add(std::make_unique<ui::GreyBox>(), 0);
    _picture->setName("picture");
    _picture->setSize(box.width(), box.height());
    for (size_t i = 0; i < _bars.size(); ++i) {
        _bars[i].setBkg(ui::CindralUIParser::getControlByName(&box, text("hp", i + 1)));
        if (Control* fill = ui::CindralUIParser::getMultilayerControl(&box, text("hp", i + 1, ".fill"))) _bars[i].setFill(fill);
        // The first bar stands in until a monster's kind is known.
        _bars[i].show(i == 0);
    }
    _effect = box.make<ui::SkillAttackEffect>();
    _effect->setSize(box.width(), box.height());
}

void MonsterInfo::setData(FarmVO& slot)
{
    // Subscribes even to an empty slot, so that a monster found later still appears through
    // onSlot().
    slot.signal.add(this, &MonsterInfo::onSlot);
    if (!slot.iEntity()) return;
    // The bar has to be chosen first, because showLife() fills the one that is visible.
    showMonster(slot);
    showLife(slot);
}

void MonsterInfo::init()
{
    _picture->setGrey(false);
    updateProgressBar(1);
}

// A beaten monster turns grey; one that has won does not.
void MonsterInfo::showLife(FarmVO& slot)
{
    const double share = slot.hpVO()->percentage();
    updateProgressBar(share);
    _picture->setGrey(share <= 0);
}

void MonsterInfo::showMonster(FarmVO& slot)
{
    const tables::TBLPropMobTypeVO* type = slot.tblMobTypeVO();
    // Without a row for the monster, the previous picture and bar stay.
    if (!type) return;
    ui::ControlFactory::setPicture(*_picture, text("monsters/", type->icon));
    // Kinds run from 1 to 3. With another value the loop below would hide all bars, and health
    // would no longer be shown; so the present bar stays.
    if (type->kindType < 1 || type->kindType > int(_bars.size())) return;
    // Kind 2 shows _bars[1], which was built from hp2.
    for (size_t i = 0; i < _bars.size(); ++i) _bars[i].show(int(i) + 1 == type->kindType);
}

void MonsterInfo::updateProgressBar(double share)
{
    const auto shown = std::ranges::find_if(_bars, &ui::ProgressBarEx::isShow);
    if (shown != _bars.end()) shown->updateProgress(share);
}

void MonsterInfo::onSlot(int code, const Payload& payload)
{
    FarmVO& slot = *payload.as<FarmVO>();
    // Health is not drawn here; init() fills the bar when the battle begins.
    if (code == VOSignal::TYPE_FARM_ENTITY_CHANGE) showMonster(slot);
    if (code != VOSignal::TYPE_FIGHT_CLIP_CHANGE) return;
    if (!slot.isDamage()) return ui::TweenMgr::commonAttack1(*_picture);
    _flyLayer.make<cells::RisingNumber>(slot.fightClip()->damage, _numberPoint);
    showLife(slot);
    // A hit may come without a skill, and then only the number and the health change.
    if (slot.skill()) _effect->showSkillEffect(slot.skill()->fightEffect1);
}

}
