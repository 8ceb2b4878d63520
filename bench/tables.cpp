// How fast a large table is read at its first lookup, compared with the JSON library and the same cells, and how fast later lookups are.
#include "engine/base/Injector.h"
#include "game/services/resources/TBLZipModel.h"
#include "game/services/tables/GrowUpTables.h"
#include "game/services/tables/ItemTables.h"

#include <benchmark/benchmark.h>
#include <boost/json.hpp>
#include <malloc.h>

using namespace game::tables;

namespace
{

// Generates tables of 50,000 rows and times how they are read. Sample writes the same cells once
// in the tables' own format and once as JSON, so that firstLookup() and sameAsJson() parse equal
// content. The other two benchmarks pack their files into an archive in memory, put it in place of
// the shared one with open(), and look rows up through the models.
constexpr int ROWS = 50000;

// Adds the blocks that malloc maps separately, which large tables can need, to those in use on its
// heap.
size_t memoryInUse()
{
    const auto info = mallinfo2();
    return info.uordblks + info.hblkhd;
}

// The same rows as the table's text, and as JSON arrays with numbers where the table has numbers.
struct Sample {
    std::string table, json = "[";
    explicit Sample(const Columns& columns, const std::vector<const char*>& texts)
    {
        std::string names;
        for (int row = 1; row <= ROWS; ++row) {
            int cell = 0;
            json += row == 1 ? "[" : ",[";
            for (const Column& c : columns.all()) {
                // Numbers repeat within 0 to 299: row 90 gives 630 % 300 = 30. The id is the row
                // itself.
                std::string value = c.name == "id" ? std::to_string(row) : c.kind == Kind::REAL ? "0.05" : std::to_string(row * 7 % 300);
                // Chosen by the column, not the row: the column at index 4 holds texts[4 % 3], the
                // second text, in each row.
                if (c.kind == Kind::TEXT) value = texts[size_t(cell) % texts.size()];
                table += (cell ? "|^|" : "") + value;
                json += (cell ? "," : "") + (c.kind == Kind::TEXT ? "\"" + value + "\"" : value);
                if (row == 1) names += (cell ? ",\"" : "\"") + c.name + "\"";
                ++cell;
            }
            table += "|&|";
            json += "]";
        }
        // The names of the columns, gathered during the first row, stand after the last row's
        // separator.
        table += "[" + names + "]";
        json += "]";
    }
};

// Makes decode() callable from outside the model, so that the text can be read without an archive.
template<class Model>
struct Opened : Model {
    using Model::decode;
};

template<class Model>
const Sample& sample()
{
    // One sample for each model type, made at the first call, before the timed loop. The temporary
    // model lives until the constructor is done, so its columns can be used there.
    static const Sample s(*Model().columns(), {"potion12", "中级经验药水", "使用后佣兵获得两千点经验，可以在背包里批量使用。"});
    return s;
}

template<class Model>
void firstLookup(benchmark::State& state)
{
    const std::string& text = sample<Model>().table;
    size_t memory = 0;
    for (auto _ : state) {
        const size_t before = memoryInUse();
        auto model = std::make_unique<Opened<Model>>();
        model->decode(text);
        memory = memoryInUse() - before;
        state.PauseTiming();
        // Frees the table outside the timed part, and before the next round reads the memory in
        // use.
        model.reset();
        state.ResumeTiming();
    }
    // Bytes on the heap for each byte of text, taken from the last round.
    state.counters["memory/text"] = double(memory) / double(text.size());
    state.SetBytesProcessed(int64_t(state.iterations() * text.size()));
}

template<class Model>
void sameAsJson(benchmark::State& state)
{
    const std::string& text = sample<Model>().json;
    for (auto _ : state) {
        auto value = std::make_unique<boost::json::value>(boost::json::parse(text));
        benchmark::DoNotOptimize(value);
        state.PauseTiming();
        value.reset();
        state.ResumeTiming();
    }
    state.SetBytesProcessed(int64_t(state.iterations() * text.size()));
}

void open(std::vector<engine::Zip::File> files)
{
    game::resources::TBLZipModel::inst().zip = engine::Zip(engine::Zip::pack(files), "bench");
}

void laterLookup(benchmark::State& state)
{
    open({{"ItemConsume.json", sample<StcItemConsumeModel>().table}});
    // One model serves all rounds, so reading the table weighs on the first lookup alone.
    StcItemConsumeModel items;
    int id = 0;
    for (auto _ : state) benchmark::DoNotOptimize(items.getItem(id = id % ROWS + 7)->level);
}

// The index names 50,000 keys in chunks of 60; the first lookup reads it and one chunk.
void firstLookupInSplitTable(benchmark::State& state)
{
    std::string index = "growUpId|^|level|^|costCoin>!<";
    std::vector<engine::Zip::File> files;
    for (int row = 0; row < ROWS; ++row) {
        const std::string line = std::to_string(row / 100 + 1), level = std::to_string(row % 100);
        if (row % 60 == 0) {
            files.push_back({"growupbase/" + std::to_string(row / 60), ""});
            index += (row ? ">v<" : "") + std::to_string(row / 60) + ">k<";
        }
        index += (row % 60 ? "|^|" : "") + line + level;
        // The separator goes before each row but the first of a chunk.
        files.back().bytes += (row % 60 ? ">#<" : "") + line + "|^|" + level + "|^|500";
    }
    files.push_back({"growupbase/base_index", index});
    open(std::move(files));
    for (auto _ : state) {
        // A new model each round, so that each lookup is a first one.
        StcGrowUpBaseModel steps;
        if (steps.getItemVO(250, 50)->costCoin != 500) state.SkipWithError("not found");
    }
}

}

BENCHMARK(firstLookup<StcItemConsumeModel>)->Unit(benchmark::kMillisecond);
BENCHMARK(sameAsJson<StcItemConsumeModel>)->Unit(benchmark::kMillisecond);
BENCHMARK(firstLookup<StcItemHeroModel>)->Unit(benchmark::kMillisecond);
BENCHMARK(sameAsJson<StcItemHeroModel>)->Unit(benchmark::kMillisecond);
BENCHMARK(laterLookup);
BENCHMARK(firstLookupInSplitTable)->Unit(benchmark::kMillisecond);
BENCHMARK_MAIN();
