// The whole game with a role of 100 heroes and 1,000 items: the entry, the idle main screen, and what opening each panel takes.
#include "game/toolkit/ui/Panels.h"
#include "Game.h"
#include "engine/base/Log.h"
#include "game/services/resources/ResMgr.h"

#include <cmath>
#include <cstdio>
#include <malloc.h>

using game::ui::PanelRow;

int main()
{
    std::setvbuf(stdout, nullptr, _IOLBF, 0);
    Game game(Game::LARGE, true);
    std::printf("from the start button until all has come: %.0f ms, %.0f ms in the longest turn\n", game.entry.total, game.entry.longest);
    std::printf("idle on the main screen, with the farm fighting: %.2f %% of a core\n", game.run(20).total / 200);
    game.control(R"({"drop":{"data/*":true}})");

    std::multimap<double, const char*, std::greater<>> slowest;
    for (const PanelRow& row : PanelRow::all()) {
        slowest.emplace(game.open(row.code).longest, row.id);
        game.close(row.code);
    }
    for (const auto& [longest, id] : slowest) std::printf("%6.1f ms in the longest turn of %s\n", longest, id);

    const auto settled = [&] {
        const auto& files = game.get<game::resources::ResMgr>();
        for (size_t before = 0; before != files.fileCount(); game.run(6)) before = files.fileCount(); // what nobody shows leaves
        const auto heap = mallinfo2();
        return engine::text(std::round(Game::privateMegabytes() * 10) / 10, " MB private, ",
                            std::round(double(heap.uordblks + heap.hblkhd) / 104857.6) / 10, " MB of heap in use");
    };
    std::printf("after each panel was opened once: %s\n", settled().c_str());
    for (int i = 1; i < 10; ++i)
        for (const PanelRow& row : PanelRow::all()) {
            game.run(0.1, [&] { game.get<game::ui::UILayerSignal>().open(row.code); });
            game.close(row.code);
        }
    std::printf("after ten times: %s\n", settled().c_str());
}
