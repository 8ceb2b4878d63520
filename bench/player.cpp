// What a change of tab or of profession on the player's screen takes, with 100 heroes and 1,000 items.
#include "Game.h"

#include <cstdio>

// Opens the player's screen and touches ten controls in a fixed order, printing the longest turn
// in the half second from each touch.
int main()
{
    Game game;
    game.open(game::ui::UILayerSignal::TYPE_SHOW_PLAYER);
    game.run(1.5);
    const std::pair<const char*, const char*> STEPS[] = {
        {"equipment", "uiplayer_base.tab3"}, {"another profession", "btnProf12"},
        {"replace panel", "itemList.item2"}, {"back", "uiplayer_itemreplace.btnReturn"},
        {"skins", "uiplayer_base.tab4"},     {"skins of another profession", "uiplayer_skin.btn3"},
        {"places", "uiplayer_base.tab5"},    {"polish", "uiplayer_base.tab6"},
        {"the bag's pieces", "btnBag"},      {"refine", "uiplayer_base.tab7"},
    };
    // The second round repeats the same touches, so work that is done just once shows as the
    // difference between the two rounds.
    for (const char* time : {"first", "again"})
        for (const auto& [what, control] : STEPS)
            std::printf("%-5s %-28s longest turn %6.2f ms\n", time, what, game.run(0.5, [&] { game.touch(control); }).longest);
}
