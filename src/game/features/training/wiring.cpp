/*
 * Registers the training panel and the pages of four tabs, each view with the mediator that serves
 * it.
 */
#include "game/features/training/HerosTrainFruitMediator.h"
#include "game/features/training/HerosTrainLevelMediator.h"
#include "game/features/training/HerosTrainMediator.h"
#include "game/features/training/HerosTrainSkillMediator.h"
#include "game/features/training/HerosTrainStarMediator.h"
#include "game/toolkit/ui/Panels.h"

namespace game::training
{

void wire(engine::Wiring& w)
{
    constexpr auto TRAINING = ui::UILayerSignal::TYPE_SHOW_HERO_TRAIN;
    ui::panel<HerosTrainView, HerosTrainMediator>(w, TRAINING);
    // The key of each page must be spelled as in the list that HerosTrainView::addToStage() hosts,
    // since key and panel together say where the page belongs.
    ui::page<HerosTrainLevelView, HerosTrainLevelMediator>(w, TRAINING, "LEVELUP");
    ui::page<HerosTrainSkillView, HerosTrainSkillMediator>(w, TRAINING, "SKILL");
    ui::page<HerosTrainStarView, HerosTrainStarMediator>(w, TRAINING, "STAR");
    ui::page<HerosTrainFruitView, HerosTrainFruitMediator>(w, TRAINING, "FRUIT");
}

}
