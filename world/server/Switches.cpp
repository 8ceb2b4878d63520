#include "Switches.h"
#include "Values.h"
#include <algorithm>
#include <stdexcept>

namespace world
{
namespace json = boost::json;

void Switches::set(const json::object& switches)
{
    for (const auto& [name, value] : switches) {
        const auto* old = _all.if_contains(name);
        if (!old) throw std::invalid_argument("there is no switch " + std::string(name));
        const bool fits = old->is_number() ? value.is_number() && number(value) >= 0 : old->kind() == value.kind();
        if (!fits) throw std::invalid_argument("the switch " + std::string(name) + " takes another kind of value");
    }
    for (const auto& [name, value] : switches) _all[name] = value;
}

const json::value* Switches::find(const char* name, const std::string& route) const
{
    const auto& routes = _all.at(name).as_object();
    if (const auto* own = routes.if_contains(route)) return own;
    for (const auto& [form, value] : routes)
        if (form.ends_with('*') && route.starts_with(form.substr(0, form.size() - 1))) return &value;
    return nullptr;
}

bool Switches::cutsAt(const std::string& point)
{
    auto& points = _all.at("cut").as_array();
    const auto found = std::ranges::find(points, json::value(point));
    if (found == points.end()) return false;
    points.erase(found);
    return true;
}

}
