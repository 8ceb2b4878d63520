/*
 * Builds the client from the command line and turns it until it stops; a standard exception is
 * printed and gives exit status 1.
 */
#include "engine/io/Settings.h"
#include "game/app/Client.h"

#include <cstdlib>
#include <iostream>

int main(int argc, char** argv)
{
    try {
        game::Client client(engine::Settings::load({argv + 1, size_t(argc - 1)}), {"dovrin", 0, 0});
        while (client.running()) client.turn();
        return 0;
    } catch (const std::exception& e) {
        std::cerr << "dovrin: " << e.what() << '\n';
        return 1;
    }
}
