// Building screens out of controls.
#include "engine/Gallery.h"
#include "engine/base/Loop.h"
#include "engine/controls/Box.h"
#include "engine/controls/Button.h"
#include "engine/controls/DefaultTheme.h"
#include "engine/display/Stage.h"

#include <benchmark/benchmark.h>

using namespace engine;

// A page of the gallery, about 70 controls: built, laid out and removed.
static void gallery(benchmark::State& state)
{
    Theme::install(defaultTheme());
    Loop loop;
    Stage stage;
    for (auto _ : state) {
        auto* page = stage.make<Gallery>();
        stage.layOut();
        page->removeFromParent();
        loop.turn(0);
    }
}
BENCHMARK(gallery)->Unit(benchmark::kMicrosecond);

// One of 1,000 buttons gets another caption, and the stage lays out again.
static void caption(benchmark::State& state)
{
    Loop loop;
    Stage stage;
    auto* box = stage.make<Box>();
    box->setLayout({.kind = Layout::TILED_ROWS, .perLine = 40});
    Button* last = nullptr;
    for (int i = 0; i < 1000; ++i) last = box->make<Button>("按钮", UNTHEMED);
    stage.layOut();
    for (int i = 0; auto _ : state) {
        last->setText(++i % 2 ? "开" : "关闭");
        stage.layOut();
    }
}
BENCHMARK(caption)->Unit(benchmark::kMicrosecond);

BENCHMARK_MAIN();
