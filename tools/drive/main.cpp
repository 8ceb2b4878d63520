#include "Script.h"

#include "engine/io/Settings.h"
#include "game/app/Client.h"

#include <cstdlib>
#include <fstream>
#include <iostream>

// Runs the client in a window that nobody sees, and plays it by a script: drive --settings FILE SCRIPT
int main(int argc, char** argv)
{
    try {
        if (argc < 2) throw std::runtime_error("usage: drive --settings FILE SCRIPT");
        const std::string file = argv[argc - 1];
        std::ifstream lines(file);
        if (!lines) throw std::runtime_error("cannot read " + file);

        setenv("SDL_VIDEODRIVER", "offscreen", 1);
        setenv("SDL_AUDIODRIVER", "dummy", 0);
        game::Client client(engine::Settings::load({argv + 1, size_t(argc - 2)}), {"drive", 1280, 720});
        Script script(lines, client.stage(), client.window());
        const auto start = std::chrono::steady_clock::now();
        while (client.running()) {
            client.turn();
            if (!script.step(std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count())) return 0;
        }
        throw std::runtime_error("line " + std::to_string(script.line()) + ": the client ended before the script did");
    } catch (const std::exception& e) {
        std::cerr << "drive: " << e.what() << '\n';
        return 1;
    }
}
