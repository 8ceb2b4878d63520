// The hero screens of a role with 100 heroes: no iteration of the loop may take 16 ms of the client's own thread.
#include "Game.h"

#include <cstdio>

using game::ui::UILayerSignal;

static void report(const char* what, const Game::Turns& turns)
{
    std::printf("%-28s longest turn %6.2f ms, mean %5.2f ms\n", what, turns.longest, turns.mean);
}

int main()
{
    Game game;
    const auto touch = [&](const char* what, const char* control) { report(what, game.run(0.5, [&] { game.touch(control); })); };

    report("the list opens", game.open(UILayerSignal::TYPE_SHOW_HEROS));
    game.close(UILayerSignal::TYPE_SHOW_HEROS);
    report("the list opens again", game.open(UILayerSignal::TYPE_SHOW_HEROS));
    report("the training opens", game.open(UILayerSignal::TYPE_SHOW_HERO_TRAIN));
    touch("another hero", "uihero_base.btnArrowRight");
    touch("the skills", "uihero_base.tab2");
    touch("the fruits", "uihero_base.tab6");
    touch("another hero's fruits", "uihero_base.btnArrowRight");
    touch("the stars", "uihero_base.tab9");
    touch("the card turns", "uihero_star.heroSkin");
}
