/*
 * Registers four pages of the hero training panel, each as a view with its mediator under a name.
 * Weapon and wing share GrowthTabMediator, so a change there affects both, while equipment and
 * runes have their own.
 */
#include "game/features/herogear/GrowthTabMediator.h"
#include "game/features/herogear/HerosTrainEquipmentMediator.h"
#include "game/features/herogear/HerosTrainRuneMediator.h"
#include "game/features/herogear/HerosTrainWeaponView.h"
#include "game/features/herogear/HerosTrainWingView.h"
#include "game/toolkit/ui/Panels.h"

namespace game::herogear
{

void wire(engine::Wiring& w)
{
    constexpr auto TRAINING = ui::UILayerSignal::TYPE_SHOW_HERO_TRAIN;
    ui::page<HerosTrainWeaponView, GrowthTabMediator>(w, TRAINING, "WEAPON");
    ui::page<HerosTrainWingView, GrowthTabMediator>(w, TRAINING, "WING");
    ui::page<HerosTrainEquipmentView, HerosTrainEquipmentMediator>(w, TRAINING, "EQUIPMENT");
    ui::page<HerosTrainRuneView, HerosTrainRuneMediator>(w, TRAINING, "RUNE");
}

}
