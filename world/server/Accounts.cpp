/*
 * Keeps one JSON state per pair of user and host in memory and, where a file is given, on disk.
 * state() creates an entry at the first request, and player() and names() go through it before
 * they look. The references it hands out stay valid while other accounts are added, because a
 * std::map does not move its elements. save() writes everything at once, in the layout that the
 * constructor reads.
 */
#include "Accounts.h"
#include "Scope.h"
#include "Values.h"
#include <fstream>
#include <iostream>

namespace world
{
namespace json = boost::json;

Accounts::Accounts(const Library& library, std::filesystem::path file) : _library(library), _file(std::move(file))
{
    if (_file.empty() || !std::filesystem::exists(_file)) return;
    const auto kept = readJson(_file.string());
    for (const auto& account : kept.at("accounts").as_array())
        _states[{text(account.at("user")), text(account.at("host"))}] = account.at("state").as_object();
    for (const auto& [user, host] : kept.at("last").as_object()) _last[user] = text(host);
}

json::object& Accounts::state(const std::string& user, const std::string& host)
{
    const auto [place, added] = _states.try_emplace({user, host});
    json::object& state = place->second;
    if (!added) return state;
    const auto* hosts = _library.get("data/accounts").as_object().if_contains(user);
    if (const auto* role = hosts ? hosts->as_object().if_contains(host) : nullptr) {
        // The fixed seed lets a role start out the same in each run, whatever was asked for before
        // it.
        std::mt19937 dice{1};
        json::object nothing;
        state = Scope(_library, nothing, dice).fill(_library.get("roles/" + text(*role))).as_object();
    }
    return state;
}

json::value Accounts::player(const std::string& user, const std::string& host)
{
    std::mt19937 dice;
    json::object& state = this->state(user, host);
    const Scope scope(_library, state, dice);
    return scope.complete(scope.evaluate("player"));
}

int Accounts::lastHost(const std::string& user) const
{
    if (const auto entered = _last.find(user); entered != _last.end()) return std::atoi(entered->second.c_str());
    const auto* hosts = _library.get("data/accounts").as_object().if_contains(user);
    // Without an entry in _last, the first host listed in the data counts: a key "7" gives 7.
    return hosts && !hosts->as_object().empty() ? std::atoi(std::string(hosts->as_object().begin()->key()).c_str()) : 0;
}

json::array Accounts::names(const std::string& host)
{
    // Builds the roles that so far stand only in the data; without this their names would look
    // free.
    for (const auto& [user, hosts] : _library.get("data/accounts").as_object()) state(user, host);
    json::array result;
    for (const auto& [account, state] : _states)
        if (const auto* player = state.if_contains("player"); player && account.second == host) result.push_back(player->at("name"));
    return result;
}

void Accounts::save() const
{
    if (_file.empty()) return;
    json::array accounts;
    // Asking for an account without a role leaves an empty entry behind; state() can make it
    // again, so it is not written.
    for (const auto& [account, state] : _states)
        if (!state.empty()) accounts.push_back({{"user", account.first}, {"host", account.second}, {"state", state}});
    json::object last;
    for (const auto& [user, host] : _last) last[user] = host;
    const std::string side = _file.string() + ".new";
    std::ofstream out(side);
    out << json::object{{"accounts", std::move(accounts)}, {"last", std::move(last)}};
    // Closing flushes the rest, so a failed write shows in the stream before the rename replaces
    // the old file.
    out.close();
    std::error_code error;
    if (out) std::filesystem::rename(side, _file, error);
    if (out && !error) return;
    static bool told = false; // reported once, not at every save: a full disk stays full for a while
    if (!std::exchange(told, true)) std::cerr << "worldserver: the accounts cannot be written; " << _file << " stays as it was\n";
}

}
