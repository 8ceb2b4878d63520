#pragma once
#include "Accounts.h"
#include "Library.h"
#include "Schema.h"
#include "Script.h"
#include "Switches.h"
#include "Wire.h"
#include <functional>
#include <random>

namespace world
{

struct Ports {
    uint16_t http = 0, gate = 0, area = 0;
};

/// What the servers of the world share.
struct World {
    World(std::filesystem::path replies, std::filesystem::path package, std::filesystem::path accountsFile);

    /// Every route that has a reply file and every push, but for those that the handshake file leaves as texts.
    Dictionary dictionary() const;

    Library library;
    /// The install folder that the update server takes its files from.
    std::filesystem::path package;
    Accounts accounts;
    /// How the client and the server write their bodies once a test has asked for schemas.
    Schemas clientBodies, serverBodies;
    Switches switches;
    Ports ports;
    std::mt19937 dice{20240229};
    /// Sends the outcome of a script to the connections that play the account.
    std::function<void(const boost::json::object& account, const Outcome&)> tell = [](const boost::json::object&, const Outcome&) {};
    std::function<void(const std::string&)> log = [](const std::string&) {};
};

}
