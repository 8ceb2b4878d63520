// Labels of 20 Chinese characters: laid out, their glyphs looked up and handed to the painter.
#include "engine/base/Utf8.h"
#include "engine/display/Painter.h"
#include "engine/io/Window.h"
#include "engine/text/TextField.h"

#include <benchmark/benchmark.h>

using namespace engine;

static constexpr int LABELS = 1000, CHARACTERS = 20, DIFFERENT = 1000;

static Painter& painter()
{
    // Made at the first call and kept until the program ends, so the benchmarks share one window
    // and one painter.
    static Window window({"bench", 1280, 720});
    return window.painter();
}

static std::vector<std::string> labels()
{
    std::vector<std::string> all;
    char32_t next = 0;
    for (int i = 0; i < LABELS; ++i) {
        std::string html = "<p class='f14_#ffffff_ld2'>";
        // `next` runs on from label to label. As 7 and 1000 have no common factor, 1000 characters
        // in a row all differ: the offsets are 0, 7, 14 and so on, and 1 at next = 143 (1001 %
        // 1000). The sequence starts again after 50 labels, so each character occurs 20 times in
        // the 1000 labels.
        for (int c = 0; c < CHARACTERS; ++c) appendUtf8(html, 0x4e00 + next++ * 7 % DIFFERENT);
        all.push_back(html + "</p>");
    }
    return all;
}

static void show(const std::vector<std::string>& labels, const StyleSheet& sheet)
{
    painter().begin(1280, 720);
    for (const std::string& html : labels) {
        TextField field;
        field.setHtml(html, sheet);
        benchmark::DoNotOptimize(field.area());
        field.draw(painter(), {});
    }
}

// Each time at a size never used before, so that every glyph is new.
static void firstTime(benchmark::State& state)
{
    const std::vector<std::string> all = labels();
    StyleSheet sheet;
    // Static because the library may call this function several times: the sizes go on where the
    // last call stopped. Steps of 1/64 are exact in a float, so 14.015625 is followed by 14.03125.
    static float size = 14;
    for (auto _ : state) {
        sheet.set("f14_#ffffff_ld2", {.size = size += 1 / 64.f, .leading = 2});
        show(all, sheet);
    }
}
BENCHMARK(firstTime)->Unit(benchmark::kMillisecond);

static void secondTime(benchmark::State& state)
{
    const std::vector<std::string> all = labels();
    StyleSheet sheet;
    sheet.set("f14_#ffffff_ld2", {.size = 14, .leading = 2});
    // An untimed pass, so that the timed ones meet labels already shown once at this size.
    show(all, sheet);
    for (auto _ : state) show(all, sheet);
}
BENCHMARK(secondTime)->Unit(benchmark::kMillisecond);

// Labels that were laid out before.
static void drawAgain(benchmark::State& state)
{
    StyleSheet sheet;
    sheet.set("f14_#ffffff_ld2", {.size = 14, .leading = 2});
    std::vector<std::unique_ptr<TextField>> fields;
    for (const std::string& html : labels()) fields.emplace_back(std::make_unique<TextField>())->setHtml(html, sheet);
    for (auto _ : state) {
        painter().begin(1280, 720);
        for (const auto& f : fields) f->draw(painter(), {});
    }
}
BENCHMARK(drawAgain)->Unit(benchmark::kMillisecond);

BENCHMARK_MAIN();
