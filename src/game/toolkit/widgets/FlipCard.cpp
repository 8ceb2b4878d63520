/*
 * Holds a card's portrait and its attributes as two screens of a navigator. onTouch() recognises a
 * tap, turns the card with changShow() and then dispatches the signal. showAttributes() remembers
 * the fighter, because the back may not exist yet; changShow() builds it and fills it from there.
 */
#include "game/toolkit/widgets/FlipCard.h"

#include "engine/controls/ScreenNavigator.h"
#include "game/mirror/state/NPCVO.h"
#include "game/services/tables/SkillTables.h"
#include "game/toolkit/ui/EffectMovieClip.h"
#include "game/toolkit/widgets/CardFace.h"
#include "game/toolkit/widgets/PropDetail.h"

namespace game::widgets
{

using namespace engine;

static constexpr const char *NAV_SKIN = "NAV_SKIN", *NAV_ATTR = "NAV_ATTR";
static constexpr float TAP_TOLERANCE = 8; // points that the finger may move in a tap

FlipCard::FlipCard(std::unique_ptr<CardFace> face, const char* backLayout) : _sides(make<ScreenNavigator>()), _backLayout(backLayout)
{
    _face = _sides->addScreen(NAV_SKIN, std::move(face));
    _sides->setSize(_face->width(), _face->height());
    _sides->show(NAV_SKIN);
    _sides->touched.add(this, &FlipCard::onTouch);
    _effect = make<ui::SkillAttackEffect>();
}

Point FlipCard::measure() const
{
    return {_sides->width(), _sides->height()};
}

void FlipCard::arrange()
{
    Control::arrange();
    _effect->setSize(width(), height());
    // Also keeps the scales below from dividing by zero.
    if (_sides->width() <= 0 || _sides->height() <= 0) return; // the document is missing
    // The navigator keeps the size of the face and is scaled as a whole: a face 300 wide in a card
    // 150 wide gets 0.5. Width and height scale separately, so the card can be distorted.
    _sides->setScaleX(width() / _sides->width());
    _sides->setScaleY(height() / _sides->height());
}

void FlipCard::showAttributes(NPCVO& fighter)
{
    _fighter = &fighter;
    if (_back) _back->updateInfo(fighter);
}

void FlipCard::updateSkillEffect(const tables::TBLSkillBaseVO* skill)
{
    if (skill) _effect->showSkillEffect(skill->fightEffect1);
}

void FlipCard::changShow(int side)
{
    if (side == BACK) {
        if (!_back) _back = _sides->addScreen(NAV_ATTR, std::make_unique<PropDetail>(_backLayout));
        // Filled again at each turn to the back, so changes in the fighter since the last turn
        // show up.
        if (_fighter) _back->updateInfo(*_fighter);
    }
    if (side == BACK || side == FRONT) _sides->show(side == BACK ? NAV_ATTR : NAV_SKIN, ScreenNavigator::FLIP);
}

void FlipCard::onTouch(const Touch& touch)
{
    if (touch.phase == Touch::BEGAN) {
        _touchedAt = touch.position;
        _moved = false;
    }
    // The flag stays set until the next BEGAN, so a finger that returns to its start still makes
    // no tap. A move by 6 and 6 is about 8.5 points and counts as a drag.
    if (touch.phase == Touch::MOVED) _moved |= std::hypot(touch.position.x - _touchedAt.x, touch.position.y - _touchedAt.y) > TAP_TOLERANCE;
    // A touch that ends on a button belongs to the button and does not turn the card.
    if (!touch.released() || _moved || !canFlip || dynamic_cast<Button*>(touch.target)) return;
    // Read before changShow(), which changes the active screen.
    const bool toBack = _sides->activeId() == NAV_SKIN;
    changShow(toBack ? BACK : FRONT);
    signal.dispatch(toBack ? ViewSignal::TYPE_SKIN_CHANG_SHOW_PROP : ViewSignal::TYPE_SKIN_CHANG_SHOW_SKIN);
}

}
