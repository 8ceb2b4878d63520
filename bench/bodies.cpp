// How fast message bodies are read: a push of one megabyte, as JSON and by a schema, compared with the JSON library alone; and how long the
// loop is busy at a time while such a push arrives.
#include "engine/base/Loop.h"
#include "game/services/network/Pomelo.h"

#include <benchmark/benchmark.h>
#include <boost/asio.hpp>
#include <boost/json.hpp>

#include <thread>

using engine::Record;
using game::network::Protobuf;

namespace
{

// `__tags` is the inverse of the tags in the fields, so a change to one needs the same change in
// the other.
const char* const SCHEMA = R"({
  "heroes": {"option": "repeated", "type": "Hero", "tag": 1}, "__tags": {"1": "heroes"}, "__messages": {"Hero": {
    "heroId": {"option": "optional", "type": "uInt32", "tag": 1}, "name": {"option": "optional", "type": "string", "tag": 2},
    "level": {"option": "optional", "type": "uInt32", "tag": 3}, "exp": {"option": "optional", "type": "double", "tag": 4},
    "maxHitPoint": {"option": "optional", "type": "sInt32", "tag": 5}, "physicalAttack": {"option": "optional", "type": "sInt32", "tag": 6},
    "skills": {"option": "repeated", "type": "uInt32", "tag": 7}, "description": {"option": "optional", "type": "string", "tag": 8},
    "__tags": {"1": "heroId", "2": "name", "3": "level", "4": "exp", "5": "maxHitPoint", "6": "physicalAttack", "7": "skills",
    "8": "description"}, "__messages": {}}}})";

// A list of heroes of about so many bytes as JSON.
Record heroes(size_t bytes)
{
    Record all = Record::map({{"heroes", Record::list()}});
    // Each hero counts with its comma, the enclosing object not at all. The loop stops with the
    // hero that reaches the limit, so the text ends up slightly longer than asked; for 0 bytes the
    // list stays empty.
    for (size_t size = 0, i = 0; size < bytes; ++i) {
        const Record hero = Record::map({{"heroId", 1000 + i},
                                         {"name", "勇敢的骑士"},
                                         {"level", i % 100},
                                         {"exp", double(i) * 1234.5},
                                         {"maxHitPoint", 100000 + i * 17},
                                         {"physicalAttack", 2000 + i * 3},
                                         {"skills", Record::list({1, 20, 300, 4000, 50000})},
                                         {"description", "a text of middling length, as items have it"}});
        size += hero.json().size() + 1;
        all.edit("heroes").add(hero);
    }
    return all;
}

const std::string& json()
{
    // Built once, at the first call, and shared, so that the benchmarks read the very same
    // megabyte.
    static const std::string text = heroes(1 << 20).json();
    return text;
}

void reads(benchmark::State& state, size_t bytes)
{
    // To be called after the loop, when the number of iterations is final.
    state.SetBytesProcessed(int64_t(state.iterations() * bytes));
}

void jsonLibraryAlone(benchmark::State& state)
{
    // The parsed value dies within the iteration, so the time includes freeing it.
    for (auto _ : state) benchmark::DoNotOptimize(boost::json::parse(json()));
    reads(state, json().size());
}

void jsonBody(benchmark::State& state)
{
    // The same text as for the library alone: the difference is the cost of Record.
    for (auto _ : state) benchmark::DoNotOptimize(Record::parse(json()));
    reads(state, json().size());
}

void schemaBody(benchmark::State& state)
{
    // The schema is registered for both directions, because this one object encodes the message
    // and decodes it again.
    const Record schema = Record::map({{"onInitHeroes", *Record::parse(SCHEMA)}});
    Protobuf protobuf;
    protobuf.init(Record::map({{"client", schema}, {"server", schema}}));
    // An argument of 2 gives 2 << 20 bytes of JSON. The encoding stays outside the timing, and the
    // throughput counts the encoded bytes, so it can't be set directly against that of the JSON
    // benchmarks.
    const std::string bytes = *protobuf.encode("onInitHeroes", heroes(size_t(state.range(0)) << 20));
    for (auto _ : state) benchmark::DoNotOptimize(protobuf.decode("onInitHeroes", bytes));
    reads(state, bytes.size());
    state.counters["KB"] = double(bytes.size()) / 1024;
}

double ownTime() // processor time of this thread, in seconds: other processes don't count
{
    timespec t{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &t);
    return double(t.tv_sec) + double(t.tv_nsec) * 1e-9;
}

// Measures the longest turn of the loop while a push arrives.
void loopHeldByAPush(benchmark::State& state)
{
    using boost::asio::ip::tcp;
    using game::network::Package;
    engine::Loop loop;
    engine::Listener listener;
    game::network::Pomelo client;
    boost::asio::io_context context;
    // Port 0 lets the system choose a free one, which the client is then told.
    tcp::acceptor acceptor(context, {boost::asio::ip::address_v4::loopback(), 0});
    client.init("127.0.0.1", acceptor.local_endpoint().port(), {});
    std::optional<tcp::socket> peer;
    bool arrived = false;
    client.pushed.add(&listener, [&](const std::string&, const Record&) { arrived = true; });
    std::atomic<bool> accepted = false;
    // accept() blocks, so it waits in a thread of its own while the loop here turns and lets the
    // client connect. The flag is set after `peer`, which is therefore complete when the loop
    // ends.
    std::thread accepting([&] {
        peer = acceptor.accept();
        accepted = true;
    });
    while (!accepted) loop.turn(0);
    accepting.join();

    // A Pomelo message of type push: the flags, a route of length 1, the route `x`, then the body
    // as JSON.
    const std::string push = Package::encode(Package::TYPE_DATA, "\x06\x01x" + json());
    for (auto _ : state) {
        // A megabyte can exceed the socket's buffers, and the write then blocks until the loop
        // reads. On this thread the two would wait for each other forever.
        std::thread sending([&] { boost::asio::write(*peer, boost::asio::buffer(push)); });
        double longest = 0;
        // `arrived` is set only inside loop.turn(), on this thread, so it needs no atomic, unlike
        // `accepted`.
        for (arrived = false; !arrived;) {
            const double start = ownTime();
            loop.turn(0);
            longest = std::max(longest, ownTime() - start);
        }
        sending.join();
        // In seconds, as the library expects; the result is thus the mean of the longest turns,
        // not of the whole transfers.
        state.SetIterationTime(longest);
    }
}

}

// The count is fixed because the library would otherwise repeat until these short manual times
// alone add up to its minimum, which takes far longer by the wall clock.
BENCHMARK(loopHeldByAPush)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(200);
BENCHMARK(jsonLibraryAlone)->Unit(benchmark::kMillisecond);
BENCHMARK(jsonBody)->Unit(benchmark::kMillisecond);
BENCHMARK(schemaBody)->Unit(benchmark::kMillisecond)->Arg(2); // megabytes as JSON; the encoded body is smaller

BENCHMARK_MAIN();
