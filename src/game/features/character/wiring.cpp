#include "game/features/character/LevelMediator.h"
#include "game/features/character/PlayerMediator.h"
#include "game/features/character/SkillMediator.h"
#include "game/toolkit/ui/Panels.h"

namespace game::character
{

void wire(engine::Wiring& w)
{
    using S = ui::UILayerSignal;
    ui::panel<PlayerView, PlayerMediator>(w, S::TYPE_SHOW_PLAYER);
    ui::page<LevelView, LevelMediator>(w, S::TYPE_SHOW_PLAYER, "LEVEL");
    ui::page<SkillView, SkillMediator>(w, S::TYPE_SHOW_PLAYER, "SKILL");
}

}
