// How long it takes from a press of the start button to the main screen. The servers of the world must run. The arguments are those of the
// client.
#include "engine/io/Settings.h"
#include "game/app/Client.h"
#include "game/app/login/MobileLoginModel.h"
#include "game/app/login/MobileLoginService.h"
#include "game/app/login/MobileLoginSignal.h"
#include "game/mirror/player/PlayerSignal.h"

#include <cstdio>
#include <ctime>

using namespace engine;
using namespace game::login;

// Runs the client up to the main screen and prints what the login cost in wall time and in this
// thread's processor time. Two handlers set flags, and main() turns the client until each flag is
// up: the first ends the wait for the servers, the second ends the measured stretch.
static double milliseconds(clockid_t clock)
{
    timespec t;
    clock_gettime(clock, &t);
    return double(t.tv_sec) * 1000 + double(t.tv_nsec) / 1e6;
}

int main(int argc, char** argv)
{
    game::Client client(Settings::load({argv + 1, size_t(argc - 1)}), {"login", 1280, 720});
    Injector& injector = Injector::current();
    Listener me;
    bool ready = false, entered = false;
    injector.get<MobileLoginSignal>().add(&me,
                                          [&](int code, const Payload&) { ready |= code == MobileLoginSignal::TYPE_QUERY_SERVERS_FINISH; });
    injector.get<game::player::PlayerSignal>().add(
        &me, [&](int code, const Payload&) { entered |= code == game::player::PlayerSignal::TYPE_PLAYER_DATA_INITED; });
    while (!ready) client.turn();
    // These turns come before the clocks are read, so whatever they still do is not counted.
    for (int i = 0; i < 60; ++i) client.turn();

    const double wall = milliseconds(CLOCK_MONOTONIC), own = milliseconds(CLOCK_THREAD_CPUTIME_ID);
    double longest = 0;
    injector.get<MobileLoginService>().queryLoginInfo(*injector.get<MobileLoginModel>().getDefaultRegion());
    while (!entered) {
        const double before = milliseconds(CLOCK_THREAD_CPUTIME_ID);
        client.turn();
        // Measured in processor time, so a turn that merely waits does not count as long.
        longest = std::max(longest, milliseconds(CLOCK_THREAD_CPUTIME_ID) - before);
    }
    // One more turn after the flag: it counts in the totals but not in the longest turn.
    client.turn();
    std::printf("%.0f ms, %.0f ms of them work of the client's thread, %.0f ms in its longest turn\n", milliseconds(CLOCK_MONOTONIC) - wall,
                milliseconds(CLOCK_THREAD_CPUTIME_ID) - own, longest);
}
