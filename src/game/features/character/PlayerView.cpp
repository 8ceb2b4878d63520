/*
 * Builds the frame of the player's screen, registers its seven pages and opens the first.
 */
#include "game/features/character/PlayerView.h"

#include "game/toolkit/ui/UILayerSignal.h"

namespace game::character
{

void PlayerView::addToStage()
{
    build("uiplayer_base");
    press("btnReturn", ViewSignal::TYPE_BTN_CLOSE);
    // The first text is the name by which showPage() and the mediator's dots find a page, the
    // second its tab in the layout.
    host(ui::UILayerSignal::TYPE_SHOW_PLAYER, {{"LEVEL", "tab1"},
                                               {"SKILL", "tab2", REPORTS},
                                               {"EQUIPMENT", "tab3", REPORTS},
                                               {"SKIN", "tab4", REPORTS},
                                               {"STRENGTHEN", "tab5", REPORTS},
                                               {"POLISH", "tab6", UNGUIDED},
                                               {"REFINE", "tab7", UNGUIDED}});
    // Needs the pages registered by host() above.
    showPage("LEVEL");
    signal.dispatch(ViewSignal::TYPE_ADDED_TO_STAGE);
}

}
