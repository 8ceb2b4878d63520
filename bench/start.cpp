// How the time passes from the start of the process until the login screen is complete. The arguments are those of the client.
#include "engine/controls/ScreenNavigator.h"
#include "engine/io/Settings.h"
#include "game/app/Client.h"
#include "game/services/core/ANECmdSignal.h"
#include "game/services/resources/ResMgr.h"
#include "game/toolkit/ui/RootScreens.h"

#include <cstdio>
#include <fstream>
#include <unistd.h>

using namespace engine;
using game::ANECmdSignal;

static double now()
{
    return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
}

// When the process began, before main(): in seconds of the steady clock.
static double processStart()
{
    std::ifstream file("/proc/self/stat");
    std::string word;
    for (int i = 0; i < 22; ++i) file >> word;
    return std::stod(word) / double(sysconf(_SC_CLK_TCK));
}

int main(int argc, char** argv)
{
    const double start = processStart();
    const auto tell = [start](const char* what) { std::printf("%5.0f ms  %s\n", (now() - start) * 1000, what); };
    tell("main begins");
    game::Client client(Settings::load({argv + 1, size_t(argc - 1)}), {"start", 1280, 720});
    tell("the window is open");

    Listener me;
    auto& command = Injector::current().get<ANECmdSignal>();
    command.add(&me, [&] {
        if (command.type == ANECmdSignal::TYPE_LOCAL_RESOURCE_FINISH) tell("archives and common atlases are read");
    });
    client.turn();
    tell("the first frame is shown");
    auto* root = dynamic_cast<ScreenNavigator*>(client.stage().child(0));
    const auto loginShown = [root] { return root->activeId() == game::ui::NAV_MOBILE_LOGIN; };
    while (!loginShown()) client.turn();
    tell("the login screen is shown");
    const size_t missing = game::resources::ResMgr::inst().loading();
    while (game::resources::ResMgr::inst().loading()) client.turn();
    if (missing) tell("with the last of its pictures");
}
