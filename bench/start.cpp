// Where the time goes from the start of the process until the login screen can show. Its argument is the install folder.
#include "engine/base/Injector.h"
#include "engine/base/Loop.h"
#include "engine/controls/DefaultTheme.h"
#include "engine/controls/Theme.h"
#include "engine/io/Files.h"
#include "engine/io/Window.h"
#include "engine/wiring/Wiring.h"
#include "game/core/Core.h"
#include "game/login/ANECmdSignal.h"
#include "game/resources/LoadingView.h"
#include "game/resources/LocalResourceModel.h"
#include "game/wiring.h"

#include <cstdio>
#include <filesystem>
#include <fstream>
#include <unistd.h>

using namespace engine;
using namespace game::resources;
using Clock = std::chrono::steady_clock;

// The process began before main(): its start in seconds since the machine's, as the steady clock counts.
static double processStart()
{
    std::ifstream file("/proc/self/stat");
    std::string word;
    for (int i = 0; i < 22; ++i) file >> word;
    return std::stod(word) / double(sysconf(_SC_CLK_TCK));
}

int main(int count, char** arguments)
{
    const double start = processStart();
    const auto tell = [start](const char* what) {
        std::printf("%5.0f ms  %s\n", (std::chrono::duration<double>(Clock::now().time_since_epoch()).count() - start) * 1000, what);
    };
    if (count < 2) return 1;
    tell("main");
    const std::string storage = std::filesystem::temp_directory_path() / "dovrin-start";
    Files::setFolders(arguments[1], storage, storage);
    game::Core::params.formal = false;

    Loop loop;
    Injector injector;
    Wiring wiring(injector);
    game::wire(wiring);
    injector.get<LocalResourceModel>().start(); // the system opens a window meanwhile
    tell("reading begins");
    Window window({"start", 1280, 720});
    tell("window");
    Stage stage;
    Theme::install(defaultTheme());
    wiring.follow(stage);
    window.show(&stage);
    stage.make<LoadingView>();

    bool finished = false;
    double longest = 0;
    Listener me;
    injector.get<game::login::ANECmdSignal>().add(&me, [&] { finished = true; });
    for (auto last = Clock::now(); !finished;) {
        window.pump(Milliseconds(1));
        const auto now = Clock::now();
        loop.turn(std::chrono::duration<double>(now - last).count());
        last = now;
        longest = std::max(longest, std::chrono::duration<double>(Clock::now() - now).count());
        if (window.draw()) tell("a frame");
    }
    tell("all is read");
    std::printf("longest turn %.1f ms\n", longest * 1000);
    stage.removeAll();
}
