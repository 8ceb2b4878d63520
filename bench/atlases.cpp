// Decoding the atlases that are read at the start: one after the other, and in parallel. Runs at the top of the sources, over
// build/package.
#include "engine/display/ImageFile.h"

#include <benchmark/benchmark.h>
#include <fstream>
#include <thread>

using namespace engine;

static void atlases(benchmark::State& state)
{
    std::vector<std::vector<uint8_t>> files;
    for (const char* path : {"panels/main", "commons/buttons", "commons/numbers", "commons/others", "commons/newnumbers",
                             "commons/newothers", "commons/newbuttons", "commons/particles"}) {
        std::ifstream file("build/package/assets/atfs/" + std::string(path) + ".atf", std::ios::binary);
        files.emplace_back(std::istreambuf_iterator<char>(file), std::istreambuf_iterator<char>());
    }
    const bool sideBySide = state.range(0);
    for (auto _ : state) {
        std::vector<std::jthread> threads;
        for (const auto& file : files) {
            threads.emplace_back([&] {
                if (readImage(file, "atlas").empty()) std::abort();
            });
            if (!sideBySide) threads.back().join();
        }
    }
}
BENCHMARK(atlases)->ArgName("sideBySide")->Arg(0)->Arg(1)->UseRealTime()->Unit(benchmark::kMillisecond);

BENCHMARK_MAIN();
