// The bag with 1,000 items: the longest iteration of the loop as the bag opens, changes the page and sorts. Each is to stay below 16 ms.
#include "Game.h"

#include <cstdio>

int main()
{
    using game::ui::UILayerSignal;
    Game game;
    std::printf("opens: %.2f ms\n", game.open(UILayerSignal::TYPE_SHOW_BAG).longest);
    for (const auto& [what, control] : {std::pair{"turns a page", "fanye.btn4"},
                                        {"turns to the last", "fanye.btn3"},
                                        {"selects", "itemList.cell1"},
                                        {"sorts", "itemList.btn2"},
                                        {"changes the tab", "tab4"}})
        std::printf("%s: %.2f ms\n", what, game.run(0.5, [&, control = control] { game.touch(control); }).longest);
}
