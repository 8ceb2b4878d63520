#include "Functions.h"
#include "Scope.h"
#include "Values.h"
#include <algorithm>
#include <cmath>
#include <ctime>
#include <map>

namespace world
{
namespace json = boost::json;
namespace
{

/// The elements of a list, or the values of an object.
json::array members(const json::value& of)
{
    if (of.is_array()) return of.get_array();
    json::array result;
    if (of.is_object())
        for (const auto& [key, value] : of.get_object()) result.push_back(value);
    return result;
}

json::value random(const Scope& scope, const json::array& given)
{
    const auto from = static_cast<int64_t>(number(at(given, 0))), to = static_cast<int64_t>(number(at(given, 1)));
    return std::uniform_int_distribution(from, std::max(from, to))(scope.dice());
}

/// How many letters a text has, or members a list or an object.
json::value length(const Scope&, const json::array& given)
{
    const json::value of = at(given, 0);
    if (!of.is_string()) return members(of).size();
    return std::ranges::count_if(of.get_string(), [](char c) { return (c & 0xC0) != 0x80; });
}

/// sum(list), or sum(list, 'key') of what its members have there.
json::value sum(const Scope& scope, const json::array& given)
{
    const std::string key = text(at(given, 1));
    double result = 0;
    for (const auto& member : members(at(given, 0))) result += number(key.empty() ? member : scope.member(member, key));
    return numeric(result);
}

/// An object with the sums of what the objects of a list have: total(list), or total(list, 'key') of those that its members have there.
json::value total(const Scope& scope, const json::array& given)
{
    const std::string key = text(at(given, 1));
    json::object result;
    for (const auto& member : members(at(given, 0)))
        if (const auto part = key.empty() ? member : scope.member(member, key); part.is_object())
            for (const auto& [name, value] : part.get_object()) result[name] = numeric(number(result[name]) + number(value));
    return result;
}

/// One list of all arguments: lists are spliced in, absent ones left out.
json::value join(const Scope&, const json::array& given)
{
    json::array result;
    for (const auto& part : given) {
        if (part.is_array()) {
            result.insert(result.end(), part.get_array().begin(), part.get_array().end());
        } else if (!part.is_null()) {
            result.push_back(part);
        }
    }
    return result;
}

json::value range(const Scope&, const json::array& given)
{
    constexpr double MOST = 1000;
    json::array result;
    for (int i = 1; i <= std::min(number(at(given, 0)), MOST); ++i) result.push_back(i);
    return result;
}

/// slice(list, from, to): both indexes count from 1, and both ends belong to the result.
json::value slice(const Scope&, const json::array& given)
{
    const json::array list = members(at(given, 0));
    const double end = std::min<double>(number(at(given, 2)), list.size());
    json::array result;
    for (double place = std::max(number(at(given, 1)), 1.0); place <= end; ++place) result.push_back(at(list, place - 1));
    return result;
}

/// pick(object, keys): the members under these keys, without those that are absent.
json::value pick(const Scope& scope, const json::array& given)
{
    json::array result;
    for (const auto& key : members(at(given, 1)))
        if (auto member = scope.member(at(given, 0), text(key)); !member.is_null()) result.push_back(std::move(member));
    return result;
}

/// spread(object, 'key', list): a copy of the object for each member of the list, which stands there under the key.
json::value spread(const Scope&, const json::array& given)
{
    json::array result;
    for (auto& member : members(at(given, 2))) result.emplace_back(at(given, 0)).as_object()[text(at(given, 1))] = std::move(member);
    return result;
}

json::value has(const Scope&, const json::array& given)
{
    return std::ranges::any_of(members(at(given, 0)), [&](const auto& member) { return same(member, at(given, 1)); });
}

/// How many of an item type the bag holds.
json::value held(const Scope& scope, const json::array& given)
{
    const auto* bag = scope.state().if_contains("bag");
    double count = 0;
    for (const auto& item : members(bag ? *bag : json::value()))
        if (same(scope.member(item, "typeId"), at(given, 0))) count += number(scope.member(item, "itemCount"));
    return numeric(count);
}

/// The rows of a table whose columns have the given values: rows('TreasureBox', 'boxId', 112). A list stands for any of its members.
json::value rows(const Scope& scope, const json::array& given)
{
    const auto fit = [](const json::value& cell, const json::value& wanted) {
        if (!wanted.is_array()) return same(cell, wanted);
        return std::ranges::any_of(wanted.get_array(), [&](const auto& one) { return same(cell, one); });
    };
    json::array result;
    for (const auto& row : scope.library().tables.rows(text(at(given, 0)))) {
        bool fits = true;
        for (size_t i = 1; i + 1 < given.size() && fits; i += 2) {
            const json::value* cell = row.as_object().if_contains(given[i].as_string());
            fits = cell && fit(*cell, given[i + 1]);
        }
        if (fits) result.push_back(row);
    }
    return result;
}

/// The day in this machine's time zone, which is the client's too.
std::tm localDay(double milliseconds)
{
    const auto seconds = static_cast<std::time_t>(milliseconds / 1000);
    std::tm local{};
    localtime_r(&seconds, &local);
    return local;
}

/// monthDay(now): from 1.
json::value monthDay(const Scope&, const json::array& given)
{
    return localDay(number(at(given, 0))).tm_mday;
}

/// midnight(now): when this day ends, in milliseconds since the epoch.
json::value midnight(const Scope&, const json::array& given)
{
    const std::tm today = localDay(number(at(given, 0)));
    std::tm next{};
    next.tm_year = today.tm_year;
    next.tm_mon = today.tm_mon;
    next.tm_mday = today.tm_mday + 1;
    next.tm_isdst = -1;
    return int64_t{std::mktime(&next)} * 1000;
}

json::value shuffle(const Scope& scope, const json::array& given)
{
    json::array list = members(at(given, 0));
    std::shuffle(list.begin(), list.end(), scope.dice());
    return list;
}

/// The two numbers of a range as the tables write it: ends('3-10').
json::value ends(const Scope&, const json::array& given)
{
    const std::string range = text(at(given, 0));
    char* dash = nullptr;
    const double least = std::strtod(range.c_str(), &dash);
    return json::array{numeric(least), numeric(*dash ? std::strtod(dash + 1, nullptr) : least)};
}

/// The members, last one first.
json::value reversed(const Scope&, const json::array& given)
{
    const json::array list = members(at(given, 0));
    return json::array(std::make_reverse_iterator(list.end()), std::make_reverse_iterator(list.begin()));
}

json::value first(const Scope&, const json::array& given)
{
    return at(members(at(given, 0)), 0);
}

const std::map<std::string, Function> FUNCTIONS{
    {"if", [](const Scope&, const json::array& given) { return truth(at(given, 0)) ? at(given, 1) : at(given, 2); }},
    {"min", [](const Scope&, const json::array& given) { return numeric(std::min(number(at(given, 0)), number(at(given, 1)))); }},
    {"max", [](const Scope&, const json::array& given) { return numeric(std::max(number(at(given, 0)), number(at(given, 1)))); }},
    {"floor", [](const Scope&, const json::array& given) { return numeric(std::floor(number(at(given, 0)))); }},
    {"list", [](const Scope&, const json::array& given) { return json::value(members(at(given, 0))); }},
    {"row", [](const Scope& scope, const json::array& given) { return first(scope, {rows(scope, given)}); }},
    {"monthDay", monthDay},
    {"midnight", midnight},
    {"random", random},
    {"length", length},
    {"reversed", reversed},
    {"first", first},
    {"sum", sum},
    {"total", total},
    {"join", join},
    {"range", range},
    {"slice", slice},
    {"pick", pick},
    {"spread", spread},
    {"has", has},
    {"held", held},
    {"rows", rows},
    {"shuffle", shuffle},
    {"ends", ends},
};

}

const Function* findFunction(const std::string& name)
{
    const auto found = FUNCTIONS.find(name);
    return found == FUNCTIONS.end() ? nullptr : &found->second;
}

json::value at(const json::array& list, double index)
{
    return index >= 0 && index < static_cast<double>(list.size()) ? list[static_cast<size_t>(index)] : json::value();
}

bool same(const json::value& a, const json::value& b)
{
    return a.is_string() || b.is_string() ? text(a) == text(b) : number(a) == number(b);
}

}
