/*
 * Connects the detail screen with the model of the heroes. The arrows do not draw anything: they
 * ask the model for another hero, and the screen follows when TYPE_SHOW_HERO_CHANGE comes back.
 */
#include "game/features/roster/HerosDetailMediator.h"

#include "game/mirror/heroes/HerosModel.h"
#include "game/toolkit/ui/UILayerSignal.h"

namespace game::roster
{

using heroes::HerosModel;

void HerosDetailMediator::initialize()
{
    _heroes->initHeroSummoned();
    _signal->add(this, &HerosDetailMediator::onHeroes);
}

void HerosDetailMediator::onView(int code, const engine::Payload&)
{
    switch (code) {
    // HerosMediator sets heroCurrShow before it opens this panel, so the first hero is read here
    // without waiting for a change.
    case ViewSignal::TYPE_ADDED_TO_STAGE: view->initHeroInfo(_heroes->heroCurrShow.get()); break;
    case ViewSignal::TYPE_ARROW_LEFT: _heroes->showAnother(HerosModel::PREVIOUS); break;
    case ViewSignal::TYPE_ARROW_RIGHT: _heroes->showAnother(HerosModel::NEXT); break;
    case ViewSignal::TYPE_BTN_CLOSE: _panels->close(ui::UILayerSignal::TYPE_SHOW_HERO_DETAIL); break;
    }
}

void HerosDetailMediator::onHeroes(int code, const engine::Payload&)
{
    if (code == heroes::HerosSignal::TYPE_SHOW_HERO_CHANGE) view->initHeroInfo(_heroes->heroCurrShow.get());
}

}
