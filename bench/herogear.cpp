// The gear tabs of a role with 100 heroes and 1,000 items, and the divine gear: no iteration of the loop may take 16 ms of the client's own
// thread.
#include "Game.h"

#include <cstdio>

using game::ui::UILayerSignal;

int main()
{
    Game game;
    const auto touch = [&](const char* what, const char* control) {
        std::printf("%-24s longest turn %6.2f ms\n", what, game.run(0.5, [&] { game.touch(control); }).longest);
    };

    game.open(UILayerSignal::TYPE_SHOW_HERO_TRAIN);
    const std::pair<const char*, const char*> tabs[] = {{"the weapon", "uihero_base.tab3"},
                                                        {"the wing", "uihero_base.tab4"},
                                                        {"the equipment", "uihero_base.tab5"},
                                                        {"the runes", "uihero_base.tab7"}};
    for (const auto& [what, tab] : tabs) {
        touch(what, tab);
        touch("    another hero's", "uihero_base.btnArrowRight");
    }
    touch("the runes' recipes", "runeInfo.btnMix");
    game.close(UILayerSignal::TYPE_SHOW_HERO_TRAIN);

    game.open(UILayerSignal::TYPE_SHOW_ARTIFACT);
    touch("another artifact", "btn002");
    touch("it rises", "btnAuto");
    touch("the magic books", "shenzhuang.btn2");
}
