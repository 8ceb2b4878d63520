// A frame of a list that scrolls: rows of Chinese text come into view, are laid out and drawn. The time is this thread's
// own, without the rasteriser's threads.
#include "engine/controls/List.h"
#include "engine/base/Loop.h"
#include "engine/base/Text.h"
#include "engine/io/Window.h"

#include <benchmark/benchmark.h>

using namespace engine;

static void scrollList(benchmark::State& state)
{
    static Loop loop;
    static Window window({"list", 1280, 720});
    Stage stage;
    window.show(&stage);
    auto* list = stage.make<List>(TextStyle{.size = 20});
    list->setSize(600, 700);
    std::vector<Record> items;
    for (int i = 0; i < state.range(0); ++i)
        items.push_back(Record::map({{"text", text("第", i, "名：城主在夜色里点燃了烽火，佣兵们出发")}}));
    list->setItems(std::move(items));
    window.draw();

    float y = 0;
    for (auto _ : state) {
        y = y < list->largestPosition().y ? y + 25 : 0; // nearly a new row a frame
        list->setVerticalPosition(y);
        loop.turn(1 / 60.);
        window.draw();
    }
    window.show(nullptr);
}
BENCHMARK(scrollList)->Arg(100)->Arg(10000)->Arg(100000)->Unit(benchmark::kMicrosecond);

static void fillList(benchmark::State& state)
{
    Loop loop;
    Stage stage;
    auto* list = stage.make<List>(TextStyle{.size = 20});
    list->setSize(600, 700);
    const std::vector<Record> items(10000, Record::map({{"text", "城主在夜色里点燃了烽火"}}));
    for (auto _ : state) {
        list->setItems(items);
        stage.layOut();
    }
}
BENCHMARK(fillList)->Unit(benchmark::kMicrosecond);

BENCHMARK_MAIN();
