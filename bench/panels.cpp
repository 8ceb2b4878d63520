// The whole game with a role of 100 heroes and 1,000 items: the entry, the idle main screen, and what opening each panel takes.
#include "game/toolkit/ui/Panels.h"
#include "Game.h"
#include "game/services/resources/ResMgr.h"

#include <cstdio>
#include <malloc.h>

using game::ui::PanelRow;

// Starts the large game, prints the cost of the entry and of idling, then opens and closes each
// panel once and lists them by their longest turn. Nine more rounds follow, and the memory printed
// before and after them shows what repeated opening leaves behind.
int main()
{
    // Line buffering makes each result appear at once, even through a pipe.
    std::setvbuf(stdout, nullptr, _IOLBF, 0);
    Game game(Game::LARGE, true);
    std::printf("from the start button until all has come: %.0f ms, %.0f ms in the longest turn\n", game.entry.total, game.entry.longest);
    // The total is in milliseconds, so 400 ms in 20 s is 400 / 200 = 2 %.
    std::printf("idle on the main screen, with the farm fighting: %.2f %% of a core\n", game.run(20).total / 200);
    game.control(R"({"drop":{"data/*":true}})");

    const auto forget = [&] { // waits until unused images have left the memory, so that each panel loads its own
        const auto& files = game.get<game::resources::ResMgr>();
        // Ends once a whole pass leaves the file count unchanged and nothing is loading.
        for (size_t before = 0; before != files.fileCount() || files.loading(); game.run(0.1)) {
            before = files.fileCount();
            for (int i = 0; i < 7; ++i) engine::Loop::current().turn(1.01);
        }
    };
    // Sorted with the longest first; a multimap keeps panels with equal times.
    std::multimap<double, std::pair<double, const char*>, std::greater<>> slowest;
    for (const PanelRow& row : PanelRow::all()) {
        const Game::Turns turns = game.open(row.code);
        slowest.insert({turns.longest, {turns.real, row.id}});
        game.close(row.code);
        forget();
    }
    for (const auto& [longest, of] : slowest)
        std::printf("%6.1f ms in the longest turn of %s (%.1f by the wall clock)\n", longest, of.second, of.first);

    const auto memory = [](const char* when) {
        const auto heap = mallinfo2();
        std::printf("%s: %.1f MB private, %.1f MB of heap in use\n", when, Game::privateMegabytes(),
                    double(heap.uordblks + heap.hblkhd) / (1 << 20));
    };
    memory("after each panel was opened once");
    // Starts at 1 because the measured round was the first of ten.
    for (int i = 1; i < 10; ++i)
        for (const PanelRow& row : PanelRow::all()) {
            game.run(0.1, [&] { game.get<game::ui::UILayerSignal>().open(row.code); });
            game.close(row.code);
        }
    forget();
    memory("after ten times");
}
