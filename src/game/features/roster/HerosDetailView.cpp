/*
 * Sets a hero's card beside a scrolling block of details and keeps both on the same side. A button
 * in the block turns the card, and a card that reports a turn switches the buttons. addToStage()
 * creates both, so initHeroInfo() may come only after it.
 */
#include "game/features/roster/HerosDetailView.h"

#include "engine/controls/ScrollContainer.h"
#include "game/features/roster/DetailInfo.h"
#include "game/toolkit/ui/ControlFactory.h"
#include "game/toolkit/widgets/HeroSkinFrame.h"

namespace game::roster
{

using namespace engine;
using widgets::FlipCard;

void HerosDetailView::addToStage()
{
    build("heroDetail");
    press("btnReturn", ViewSignal::TYPE_BTN_CLOSE);
    press("btnArrowLeft", ViewSignal::TYPE_ARROW_LEFT);
    press("btnArrowRight", ViewSignal::TYPE_ARROW_RIGHT);
    _card = place<widgets::HeroSkinFrame>("heroSkin");

    Control* block = get("growUpDetail.fill");
    // The block moves into a scroll container, where its old offset would push it out of place.
    block->move(0, 0);
    place("growUpDetail.blank", ui::ControlFactory::scrollContainer())->add(block->parent()->take(block));
    _info = make<DetailInfo>(*block);

    _info->signal.add(
        this, [this](int code, const Payload&) { _card->changShow(code == ViewSignal::TYPE_BTN_PROP ? FlipCard::BACK : FlipCard::FRONT); });
    // changeButton() dispatches nothing, so the two listeners cannot set each other off in a
    // circle.
    _card->signal.add(this, [this](int code, const Payload&) {
        _info->changeButton(code == ViewSignal::TYPE_SKIN_CHANG_SHOW_PROP ? FlipCard::BACK : FlipCard::FRONT);
    });
    signal.dispatch(ViewSignal::TYPE_ADDED_TO_STAGE);
}

void HerosDetailView::initHeroInfo(heroes::HeroVO* hero)
{
    _card->setVisible(hero);
    _info->display().setVisible(hero);
    if (!hero) return;
    _card->updateData(*hero);
    _info->updateInfo(*hero);
}

}
