/*
 * Registers the panel and its two pages. One mediator class serves both pages, since it works
 * through RisePage alone. The page names must match those that ShenZhuangView hosts.
 */
#include "game/features/artifacts/ArtifactView.h"
#include "game/features/artifacts/MagicBookView.h"
#include "game/features/artifacts/RiseMediator.h"
#include "game/features/artifacts/ShenZhuangView.h"
#include "game/toolkit/ui/Panels.h"

namespace game::artifacts
{

void wire(engine::Wiring& w)
{
    constexpr auto PANEL = ui::UILayerSignal::TYPE_SHOW_ARTIFACT;
    ui::panel<ShenZhuangView, ShenZhuangMediator>(w, PANEL);
    ui::page<ArtifactView, RiseMediator>(w, PANEL, "ARTIFACT");
    ui::page<MagicBookView, RiseMediator>(w, PANEL, "MAGICBOOK");
}

}
