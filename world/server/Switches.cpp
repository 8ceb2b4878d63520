/*
 * Keeps the switches as one JSON object and answers what they mean for a route, a message or a
 * point of the connection. set() checks all names and values before it writes, so a bad one
 * changes nothing. The pace rules also use _dice, which set() seeds again.
 */
#include "Switches.h"
#include "Values.h"
#include <algorithm>
#include <stdexcept>

namespace world
{
namespace json = boost::json;

static bool fitsPace(json::string_view name, const json::value& value)
{
    if (name == "seed") return value.is_number();
    if (name == "order") return value == "kept" || value == "pushes" || value == "route" || value == "any";
    const auto* range = value.if_array();
    if ((name != "replies" && name != "pushes") || !range || range->size() != 2) return false;
    const double least = number(range->at(0)), most = number(range->at(1));
    // The range is in milliseconds and may be a single point, such as [200, 200].
    return least >= 0 && least <= most;
}

static void checkPace(const json::object& pace)
{
    for (const auto& [name, value] : pace)
        if (!fitsPace(name, value)) throw std::invalid_argument("the pace takes no such " + std::string(name));
}

void Switches::set(const json::object& switches)
{
    for (const auto& [name, value] : switches) {
        const auto* old = _all.if_contains(name);
        if (!old) throw std::invalid_argument("there is no switch " + std::string(name));
        // Numbers may differ in kind, so 0 can be replaced by 1.5; other values must keep the kind
        // of the old one.
        const bool fits = old->is_number() ? value.is_number() && number(value) >= 0 : old->kind() == value.kind();
        if (!fits) throw std::invalid_argument("the switch " + std::string(name) + " takes another kind of value");
    }
    const auto* pace = switches.if_contains("pace");
    if (pace) checkPace(pace->get_object());
    for (const auto& [name, value] : switches) _all[name] = value;
    // Each new pace restarts the dice, with 0 if it names no seed, so the same pace gives the same
    // run of delays.
    if (pace) _dice.seed(static_cast<unsigned>(pace->get_object().contains("seed") ? number(pace->at("seed")) : 0));
}

const json::value* Switches::find(const char* name, const std::string& route) const
{
    const auto& routes = _all.at(name).as_object();
    if (const auto* own = routes.if_contains(route)) return own;
    // Reached only without an entry for the full name. The first fitting form wins, so the order
    // of entries matters.
    for (const auto& [form, value] : routes)
        if (form.ends_with('*') && route.starts_with(form.substr(0, form.size() - 1))) return &value;
    return nullptr;
}

double Switches::lateness(const std::string& kind)
{
    const auto* range = _all.at("pace").as_object().if_contains(kind);
    if (!range) return 0;
    const double least = number(range->at(0)), most = number(range->at(1));
    // For [100, 300] a throw at half of the maximum gives 200 ms, returned as 0.2.
    return (least + (most - least) * _dice() / std::mt19937::max()) / 1000;
}

std::string Switches::queue(const std::string& kind, const std::string& route) const
{
    const auto* set = _all.at("pace").as_object().if_contains("order");
    const std::string order = set ? text(*set) : "kept";
    if (order == "kept" || order == kind) return kind;
    // Under "any", and for the kind that the order doesn't name, messages share no order.
    if (order != "route" || kind != "pushes") return "";
    // The pushes of a battle differ in route but share a queue, so the summary stays ahead of its
    // rounds.
    for (const char* battle : {"onBattleReport", "onFarm"})
        if (route.starts_with(battle)) return battle;
    return route;
}

bool Switches::cutsAt(const std::string& point)
{
    auto& points = _all.at("cut").as_array();
    const auto found = std::ranges::find(points, json::value(point));
    if (found == points.end()) return false;
    // Uses up one entry, so a point listed twice cuts twice.
    points.erase(found);
    return true;
}

}
