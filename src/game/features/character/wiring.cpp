/*
 * Ties each view of the character screens to its mediator and to the layer code that opens it. The
 * player panel and its three pages share TYPE_SHOW_PLAYER, and the pages are told apart by name.
 */
#include "game/features/character/ChangeNameMediator.h"
#include "game/features/character/LevelMediator.h"
#include "game/features/character/PlayerHeadMediator.h"
#include "game/features/character/PlayerMediator.h"
#include "game/features/character/SkillMediator.h"
#include "game/features/character/SkinMediator.h"
#include "game/toolkit/ui/Panels.h"

namespace game::character
{

void wire(engine::Wiring& w)
{
    using S = ui::UILayerSignal;
    ui::panel<PlayerView, PlayerMediator>(w, S::TYPE_SHOW_PLAYER);
    // A further page needs the panel's code and a name of its own.
    ui::page<LevelView, LevelMediator>(w, S::TYPE_SHOW_PLAYER, "LEVEL");
    ui::page<SkillView, SkillMediator>(w, S::TYPE_SHOW_PLAYER, "SKILL");
    ui::page<SkinView, SkinMediator>(w, S::TYPE_SHOW_PLAYER, "SKIN");
    ui::panel<PlayerHeadView, PlayerHeadMediator>(w, S::TYPE_SHOW_PLAYER_HEAD);
    ui::panel<ChangeNameView, ChangeNameMediator>(w, S::TYPE_SHOW_CHANGE_NAME);
}

}
