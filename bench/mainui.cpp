// What the main screen takes of a core: while only its sky drifts, with the music playing, and while its buttons fold away and
// back. Run it where build/package lies.
#include "engine/controls/Button.h"
#include "engine/io/Settings.h"
#include "game/app/Client.h"
#include "game/features/sound/SoundModel.h"
#include "game/mirror/player/PlayerSignal.h"
#include "game/mirror/state/ReputationSignal.h"
#include "game/toolkit/ui/CindralUIParser.h"
#include "game/toolkit/ui/UILayerView.h"

#include <cstdio>
#include <ctime>

using namespace engine;
using namespace game;

// Brings the client to its main screen by dispatching the player and reputation signals itself,
// then measures two stretches of ten seconds: one left alone, one with the fold buttons pressed.
// Both go through measure(), which turns the client and sets processor time against wall time.
static double seconds(clockid_t clock)
{
    timespec t;
    clock_gettime(clock, &t);
    return double(t.tv_sec) + double(t.tv_nsec) / 1e9;
}

// Reads the clocks before and after the turns and prints the differences as shares of the wall
// time: 0.5 s of thread time in 10 s is 5 %. The process clock adds up all threads, so its share
// can exceed 100 %. An empty function is skipped, since calling one would throw.
static void measure(Client& client, const char* what, double time, const std::function<void()>& each = {})
{
    const double start = seconds(CLOCK_MONOTONIC), own = seconds(CLOCK_THREAD_CPUTIME_ID), all = seconds(CLOCK_PROCESS_CPUTIME_ID);
    int turns = 0, drawn = 0;
    for (; seconds(CLOCK_MONOTONIC) - start < time; ++turns) {
        if (each) each();
        drawn += client.turn();
    }
    const double passed = seconds(CLOCK_MONOTONIC) - start;
    std::printf("%s: %.1f %% of a core, %.1f %% with the software rasteriser; %.0f turns and %.0f frames a second\n", what,
                (seconds(CLOCK_THREAD_CPUTIME_ID) - own) / passed * 100, (seconds(CLOCK_PROCESS_CPUTIME_ID) - all) / passed * 100,
                turns / passed, drawn / passed);
}

int main()
{
    Record settings = Settings::load({});
    settings.set("folders", Record::map({{"install", "build/package"}, {"storage", "build/bench"}, {"external", "build/bench"}}));
    Client client(settings, {"mainui", 1280, 720});
    for (int i = 0; i < 60; ++i) client.turn(); // reads the package
    Injector& all = Injector::current();
    all.get<player::PlayerSignal>().dispatch(player::PlayerSignal::TYPE_PLAYER_DATA_INITED);
    // The signal gets pointers to these two locals. They live until main() ends, so they stay
    // valid through all later turns.
    ReputationRows rows;
    tables::TBLReputationAssistVO level;
    level.level = 4;
    rows.level = &level;
    all.get<ReputationSignal>().dispatch(ReputationSignal::TYPE_INIT, &rows);
    all.get<sound::SoundModel>().startSound();
    for (int i = 0; i < 60; ++i) client.turn();

    measure(client, "idle", 10);
    auto* host = dynamic_cast<ui::UILayerView*>(static_cast<Container*>(client.stage().child(0))->child(0));
    const auto* main = host ? static_cast<Container*>(host->child(1)) : nullptr;
    const auto press = [&](const char* name) {
        auto* button = ui::CindralUIParser::get<Button>(main, name);
        // Dispatches the button's own signal in place of a touch. A missing or hidden button is
        // passed over, so trying all four names each turn presses just those on show.
        if (button && button->visible()) button->triggered.dispatch(*button);
    };
    measure(client, "folding", 10, [&] {
        for (const char* name : {"btnSysIn", "btnSysOut", "btnActiveIn", "btnActiveOut"}) press(name);
    });
}
