#include "Script.h"

#include "engine/base/Log.h"
#include "engine/io/Settings.h"
#include "game/app/Client.h"

#include <atomic>
#include <cstdlib>
#include <fstream>
#include <iostream>

#include <dlfcn.h>

// The GPU's driver leaks a little. It stays loaded to the end, so that the leak checker still knows it by its name.
extern "C" const char* __lsan_default_suppressions()
{
    return "leak:_dri.so\nleak:libEGL\nleak:libGL\nleak:libgallium\nleak:libLLVM\nleak:libSDL2\n";
}
#ifdef __SANITIZE_ADDRESS__
extern "C" int dlclose(void*) noexcept
{
    return 0;
}
#endif

static void play(game::Client& client, const std::string& file)
try {
    std::ifstream lines(file);
    if (!lines) throw std::runtime_error("cannot be read");
    Script script(lines, client.stage(), client.window());
    const auto start = std::chrono::steady_clock::now();
    while (client.running()) {
        client.turn();
        if (!script.step(std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count())) return;
    }
    throw std::runtime_error(engine::text("line ", script.line(), ": the client ended before the script did"));
} catch (const std::exception& e) {
    throw std::runtime_error(file + ": " + e.what());
}

// Runs the client in a window that nobody sees, and plays it by one script after the other.
int main(int argc, char** argv)
{
    static std::atomic<int> troubles = 0;
    engine::Log::replaceSink([](engine::Log::Level level, std::string_view line) {
        troubles += level >= engine::Log::WARNING;
        std::cerr << engine::text(level >= engine::Log::WARNING ? "TROUBLE: " : "", line, '\n');
    });
    try {
        if (argc < 4) throw std::runtime_error("usage: drive --settings FILE SCRIPT...");
        setenv("SDL_VIDEODRIVER", "offscreen", 1);
        setenv("SDL_AUDIODRIVER", "dummy", 0);
        game::Client client(engine::Settings::load({argv + 1, 2}), {"drive", 1280, 720});
        for (int i = 3; i < argc; ++i) play(client, argv[i]);
        if (troubles) throw std::runtime_error(engine::text("the client has logged ", troubles.load(), " warnings or errors"));
    } catch (const std::exception& e) {
        std::cerr << "drive: " << e.what() << '\n';
        return 1;
    }
}
