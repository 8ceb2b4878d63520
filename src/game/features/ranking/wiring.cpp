/*
 * Ties the ranking panel to the signal code that shows it.
 */
#include "game/features/ranking/RankingListMediator.h"
#include "game/toolkit/ui/Panels.h"

namespace game::ranking
{

void wire(engine::Wiring& w)
{
    ui::panel<RankingListView, RankingListMediator>(w, ui::UILayerSignal::TYPE_SHOW_RANKING_LIST);
}

}
