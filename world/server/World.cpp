/*
 * Builds the state that the servers share and the dictionary that shortens routes.
 */
#include "World.h"
#include <algorithm>

namespace world
{

World::World(std::filesystem::path replies, std::filesystem::path package, std::filesystem::path accountsFile)
    : library(std::move(replies), package),
      package(std::move(package)),
      accounts(library, std::move(accountsFile)),
      clientBodies(library.get("data/schemas").at("client").as_object()),
      serverBodies(library.get("data/schemas").at("server").as_object())
{
}

Dictionary World::dictionary() const
{
    const auto& plain = library.get("data/handshake").at("plain").as_array();
    Dictionary result;
    // Codes follow the order of adding: replies first, then pushes. A name in both folders keeps
    // its first code.
    for (const char* folder : {"", "pushes"})
        for (const auto& route : library.names(folder))
            if (std::ranges::find(plain, boost::json::value(route)) == plain.end()) result.add(route);
    return result;
}

}
