/*
 * Runs the real client for the benchmarks, against servers in a forked child process. The
 * constructor takes the servers' port from a pipe, points a new client at it, presses the start
 * button and turns the loop until the windows shown after entry are closed. From then on run() is
 * the core: open() and close() pass it a signal as its first action, and each turn goes through
 * timed(). find() and touch() need the client, while control() needs only the port and so works
 * before the client exists.
 */
#include "Game.h"

#include "engine/base/Text.h"
#include "engine/io/Settings.h"
#include "game/services/network/EventQueueModel.h"
#include "game/services/network/SessionSignal.h"
#include "tools/drive/findShown.h"
#include "world/server/Servers.h"

#include <boost/asio.hpp>

#include <fstream>
#include <sys/prctl.h>
#include <thread>

using namespace engine;
using game::ui::UILayerSignal;
namespace json = boost::json;

// The heroes 100 to 184 are those that bench/large-world adds to the tables.
static void enlarge(json::object& role)
{
    json::object &heroes = role["heroes"].as_object(), &bag = role["bag"].as_object();
    // A copy, not a reference: inserting heroes can move the object's elements, and a reference to
    // the model would then dangle.
    const json::value model = heroes.at("22");
    // Heroes already in the role count towards the 100: 15 of them leave 85 to add, the cards 100
    // to 184.
    for (int card = 100; heroes.size() < 100; ++card) {
        json::value& hero = heroes[text(card)] = model;
        for (const char* key : {"heroCardId", "heroId", "entityId"})
            if (key == std::string_view("heroCardId") || hero.as_object().contains(key)) hero.as_object()[key] = card;
        hero.as_object()["level"] = 1 + card % 60;
    }
    // The parity of the id decides the thousand, so there are ten types: 100000 gives 412001,
    // 100001 gives 413002.
    for (int id = 100000; bag.size() < 1000; ++id)
        bag[text(id)] = {{"like", "item"}, {"itemId", id}, {"typeId", 412001 + id % 2 * 1000 + id % 10}, {"itemCount", 1}};
    role["player"].as_object()["bagNum"] = 1200;
}

// Starts the servers and returns their HTTP port. They run in a process of their own, which ends with this one, so that the memory
// measured here is the client's alone.
static uint16_t startServers(Game::Role role)
{
    uint16_t port = 0;
    int ends[2]; // of a pipe: for reading, for writing
    if (pipe(ends)) throw std::runtime_error("no pipe to the servers");
    if (fork()) {
        // If the child dies before it writes, read now meets the end of the pipe and this throws.
        // With a writing end still open here it would wait forever.
        close(ends[1]);
        if (read(ends[0], &port, sizeof port) != sizeof port) throw std::runtime_error("the servers have not started");
        close(ends[0]);
        return port;
    }

    prctl(PR_SET_PDEATHSIG, SIGKILL);
    constexpr int started = STDERR_FILENO + 1;
    // With the writing end at descriptor 3, one range from 4 upwards closes whatever else was
    // inherited.
    dup2(ends[1], started);
    close_range(started + 1, ~0u, 0); // the client's decoder ends only when nobody else holds its socket
    boost::asio::io_context io;
    world::World world("world/replies", PACKAGE, "");
    if (role == Game::LARGE) enlarge(world.accounts.state("1", "24"));
    const world::Servers servers(io, world, {});
    // The parent is blocked in read until this write, so it goes on only once the servers are
    // constructed.
    if (write(started, &world.ports.http, sizeof port) == sizeof port) io.run();
    // The child is a copy of the parent: it must neither return into the constructor of Game nor
    // run the exit handlers it inherited.
    _exit(1);
}

// The fork comes in the initialiser, before there is a client whose window and connections the
// child would inherit.
Game::Game(Role role, bool lively) : _port(startServers(role))
{
    if (!lively) control(R"({"drop":{"data/*":true}})");

    // The 0 leaves a value from the environment in force, so another driver can be chosen from
    // outside.
    setenv("SDL_VIDEODRIVER", "offscreen", 0);
    setenv("SDL_AUDIODRIVER", "dummy", 0);
    const std::string home = (std::filesystem::path(PACKAGE).parent_path() / "bench-home" / program_invocation_short_name).string();
    // Each run starts without stored data. The program's name in the path keeps the benchmarks
    // apart.
    std::filesystem::remove_all(home);
    const std::string port = text(_port), address = "http://127.0.0.1:" + port;
    Record settings = Settings::defaults(), sdk = Settings::read("tools/play.json")["sdk"];
    settings.set("sdk", sdk.set("channelServer", address).set("versionServer", address));
    settings.set("statistics", Record::map({{"gameId", "game"}, {"domain", "localhost:" + port}}));
    settings.set("folders", Record::map({{"install", PACKAGE}, {"storage", home + "/storage"}, {"external", home + "/external"}}));
    _client = std::make_unique<game::Client>(settings, Window::Options{"bench", 1280, 720});

    while (!find("btnStart")) _client->turn();
    run(1);
    Listener me;
    bool entered = false;
    // Added before the touch, so that the signal can't pass unseen; `|=` keeps the flag set when
    // other codes follow.
    get<game::network::SessionSignal>().add(
        &me, [&](int code, const Payload&) { entered |= code == game::network::SessionSignal::TYPE_DAILY_USES_QUERIED; });
    touch("btnStart");
    while (!entered) {
        const double turn = timed([&] { _client->turn(); });
        entry.total += turn;
        entry.longest = std::max(entry.longest, turn);
    }
    // Each pass closes one window and gives the next 1.2 seconds to appear, until the queue's
    // state is zero.
    for (run(1.5); get<game::network::EventQueueModel>().state(); run(1.2))
        close(find("uigonggao") ? UILayerSignal::TYPE_SHOW_BULLETIN_BOARD : UILayerSignal::TYPE_SHOW_OFFLINE_BATTLE);
}

DisplayObject* Game::find(std::string_view path)
{
    return findShown(_client->stage(), path);
}

void Game::touch(std::string_view path)
{
    // The layout comes first because the point is worked out from the control's present size: 100
    // by 40 gives its point 50, 20, then turned into stage coordinates.
    Stage& stage = _client->stage();
    stage.layOut();
    const DisplayObject* control = find(path);
    if (!control) throw std::runtime_error(text("no ", path, " is visible"));
    const Point at = control->toStage({control->width() / 2, control->height() / 2});
    for (const auto phase : {Touch::BEGAN, Touch::ENDED}) stage.touch(phase, at);
}

void Game::control(const std::string& switches)
{
    boost::asio::ip::tcp::iostream http("127.0.0.1", text(_port));
    http << "POST /control HTTP/1.0\r\nContent-Length: " << switches.size() << "\r\n\r\n" << switches << std::flush;
    std::string status;
    std::getline(http, status);
    // Without a connection the status stays empty, so that throws here as well.
    if (status.find(" 200 ") == status.npos) throw std::runtime_error("the servers refuse " + switches);
}

double Game::timed(const std::function<void()>& work)
{
    const auto now = [] {
        // This clock stands still while the thread sleeps or waits, and leaves out the work of
        // other threads. 2 s and 500,000 ns give 2000.5 ms.
        timespec t;
        clock_gettime(CLOCK_THREAD_CPUTIME_ID, &t);
        return double(t.tv_sec) * 1000 + double(t.tv_nsec) / 1e6;
    };
    const double before = now();
    work();
    return now() - before;
}

Game::Turns Game::run(double seconds, const std::function<void()>& first)
{
    Turns turns;
    int count = 0;
    auto began = std::chrono::steady_clock::now();
    const auto end = began + std::chrono::duration<double>(seconds);
    // One turn runs even for zero seconds, so the division by count below is always defined. The
    // time is checked after a turn, so the last one may end late.
    do {
        if (first) std::this_thread::sleep_until(began + std::chrono::milliseconds(17)); // else the turn waits for its frame
        began = std::chrono::steady_clock::now();
        const double turn = timed([&] {
            if (!count++ && first) first();
            _client->turn();
        });
        if (first)
            turns.real = std::max(turns.real, std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - began).count());
        turns.total += turn;
        turns.longest = std::max(turns.longest, turn);
    } while (std::chrono::steady_clock::now() < end);
    turns.mean = turns.total / count;
    return turns;
}

Game::Turns Game::open(UILayerSignal::Code panel)
{
    return run(1.5, [&] { get<UILayerSignal>().open(panel); });
}

void Game::close(UILayerSignal::Code panel)
{
    run(0.2, [&] { get<UILayerSignal>().close(panel); });
}

double Game::privateMegabytes()
{
    std::ifstream status("/proc/self/status");
    // The label has 8 characters; stod skips the blanks after it and stops at the unit. 204800 kB
    // become 200 MB.
    for (std::string line; std::getline(status, line);)
        if (line.starts_with("RssAnon:")) return std::stod(line.substr(8)) / 1024;
    return 0;
}
