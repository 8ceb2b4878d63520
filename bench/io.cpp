// Reading archives and files: what start-up waits for.
#include "engine/io/Files.h"
#include "engine/io/Zip.h"

#include <benchmark/benchmark.h>
#include <filesystem>

using namespace engine;

// Text such as tables hold: it packs to about a fifth.
static std::string table(int rows)
{
    // i * i is computed as an int and would overflow from row 46,341 on; the 200 rows used here
    // stay far below.
    std::string all;
    for (int i = 0; i < rows; ++i)
        all += "{\"id\":" + std::to_string(i * 7919) + ",\"name\":\"item\",\"price\":" + std::to_string(i * i) + "},";
    return all;
}

static void archiveOf1000Tables(benchmark::State& state)
{
    std::vector<Zip::File> files;
    for (int i = 0; i < 1000; ++i) files.push_back({"tables/" + std::to_string(i), table(200)});
    const std::string packed = Zip::pack(files);
    size_t bytes = 0;
    for (auto _ : state) {
        // Opening the archive belongs to the measured time, packing it does not.
        const Zip zip(packed, "bench");
        // The unpacked sizes add up over all iterations, so the sum is passed on below without
        // multiplying by their number.
        for (const Zip::File& file : files) bytes += zip.read(file.path)->size();
    }
    state.SetBytesProcessed(int64_t(bytes));
}
BENCHMARK(archiveOf1000Tables)->Unit(benchmark::kMillisecond);

static void fileOf16Megabytes(benchmark::State& state)
{
    const auto folder = std::filesystem::temp_directory_path() / "bench-io";
    Files::setFolders("", folder.string(), "");
    // Written just before it is read, the file most likely comes from the system's cache: this
    // measures the way through Files rather than the disk.
    Files::write(Place::STORAGE, "large", std::string(16 << 20, 'x'));
    for (auto _ : state) benchmark::DoNotOptimize(Files::read(Place::STORAGE, "large"));
    state.SetBytesProcessed(state.iterations() * (16 << 20));
    std::filesystem::remove_all(folder);
}
BENCHMARK(fileOf16Megabytes)->Unit(benchmark::kMillisecond);

BENCHMARK_MAIN();
