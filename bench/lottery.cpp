// What a frame of each lottery takes of the client's own thread, and what its screen takes to open.
#include "Game.h"

#include <cstdio>

int main()
{
    using S = game::ui::UILayerSignal;
    static constexpr struct {
        S::Code panel;
        const char *layout, *button;
        double seconds; // that the draw lasts at least
    } GAMES[] = {{S::TYPE_SHOW_LUCK_TURNTABLE, "bootybay_luck", "btn002", 4},
                 {S::TYPE_SHOW_DEEP_SEA_TREASURE, "bootybay_baozang", "btn001", 5},
                 {S::TYPE_SHOW_LATTICE_BIG_ADVENTURE, "bootybay_gezi", "btn2", 1}};

    Game game(Game::READY_MADE);
    for (const auto& row : GAMES) {
        const Game::Turns opening = game.open(row.panel);
        const Game::Turns draw = game.run(row.seconds, [&] { game.touch(row.button); });
        if (!game.find(row.layout)) {
            std::printf("%s did not open\n", row.layout);
            return 1;
        }
        std::printf("%s: longest turn of its opening %.1f ms; a frame of a draw %.2f ms, the longest %.1f ms\n", row.layout,
                    opening.longest, draw.mean, draw.longest);
        game.close(row.panel);
    }
}
