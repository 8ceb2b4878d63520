#pragma once
#include "Library.h"
#include <boost/json.hpp>
#include <filesystem>
#include <map>
#include <random>
#include <string>

namespace world
{

/// The state of every account on every game server: an empty object where it has no role.
class Accounts
{
public:
    /// With a file, the accounts are read from it and kept in it; without one they live as long as the process.
    Accounts(const Library& library, std::filesystem::path file);

    boost::json::object& state(const std::string& user, const std::string& host);
    /// The player's record, or null where the account has no role.
    boost::json::value player(const std::string& user, const std::string& host);
    /// The server that the account entered last, 0 for none.
    int lastHost(const std::string& user) const;
    void entered(const std::string& user, const std::string& host) { _last[user] = host; }
    /// The names that are taken on a game server.
    boost::json::array names(const std::string& host);
    void save() const;

private:
    const Library& _library;
    std::filesystem::path _file;
    std::map<std::pair<std::string, std::string>, boost::json::object> _states;
    std::map<std::string, std::string> _last;
};

}
