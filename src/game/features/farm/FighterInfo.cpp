/*
 * Draws one slot of the team and follows its signal. A new clip leads either to a rising number
 * with a lower health bar or to an attack movement, depending on whether the slot took the hit or
 * dealt it; other changes redraw the whole card. The slot is kept by reference and has to outlive
 * this object.
 */
#include "game/features/farm/FighterInfo.h"

#include "game/mirror/battle/FarmVO.h"
#include "game/mirror/heroes/HeroVO.h"
#include "game/mirror/player/ProfessionVO.h"
#include "game/toolkit/cells/RisingNumber.h"
#include "game/toolkit/ui/CindralUIParser.h"
#include "game/toolkit/ui/ControlFactory.h"
#include "game/toolkit/ui/TweenMgr.h"
#include "game/toolkit/widgets/HeroSkinFrame.h"
#include "game/toolkit/widgets/PlayerSkinFrame.h"

namespace game::farm
{

using namespace engine;
using battle::FarmVO;

FighterInfo::FighterInfo(Control& box, Container& flyLayer, FarmVO& slot) : _box(box), _flyLayer(flyLayer), _slot(slot)
{
    if (Control* fill = ui::CindralUIParser::getControlByName(&box, "fill")) _life.setFill(fill);
    ui::ControlFactory::disposeBackground(box);
    // The kind of card is fixed here for good, so the slot's type must be set by now. Index 0 puts
    // the card behind the other parts of the box.
    if (slot.type == FarmVO::TYPE_PLAYER)
        _card = box.add(std::make_unique<widgets::PlayerSkinFrame>(), 0);
    else
        _card = box.add(std::make_unique<widgets::HeroSkinFrame>(), 0);
    _card->setSize(box.width(), box.height());
    _card->canFlip = false;
    slot.signal.add(this, &FighterInfo::onSlot);
    // The slot may have been filled long before the screen opened, so no signal can be relied on
    // for the first drawing.
    showFighter();
}

void FighterInfo::onSlot(int code, const Payload&)
{
    if (code != VOSignal::TYPE_FIGHT_CLIP_CHANGE) return showFighter();
    if (_slot.isDamage())
        showHit();
    else
        ui::TweenMgr::commonAttack2(_box);
}

void FighterInfo::showFighter()
{
    if (auto* card = dynamic_cast<widgets::PlayerSkinFrame*>(_card)) {
        card->updateData(_slot.skin());
        card->updateProp(dynamic_cast<player::ProfessionVO*>(_slot.iEntity()));
    } else {
        auto* hero = dynamic_cast<heroes::HeroVO*>(_slot.iEntity());
        // The box of an empty hero slot disappears, and comes back when a hero is seated.
        _box.setVisible(hero);
        if (hero) static_cast<widgets::HeroSkinFrame*>(_card)->updateData(*hero);
    }
    showLife();
}

void FighterInfo::showHit()
{
    // Converted to stage coordinates, as the number rises in the shared fly layer and not in this
    // box.
    const Point from = _box.toStage({_box.width() * 0.65f, std::floor(_box.height() / 2)});
    _flyLayer.make<cells::RisingNumber>(_slot.fightClip()->damage, from, Point{17, 23});
    showLife();
    _card->updateSkillEffect(_slot.skill());
}

void FighterInfo::showLife()
{
    if (_slot.iEntity()) _life.updateProgress(_slot.hpVO()->percentage());
}

}
