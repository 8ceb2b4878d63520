/*
 * Damages a JSON message at random and tells what was changed. spoil either gives amounts
 * throughout the message one extreme value, or makes a few separate changes, each to one place
 * found by a random way down or to one key in the records that have it. These changes follow one
 * another on the same body, so a later one works on what the earlier ones left.
 */
#include "game/stress/spoil.h"

#include "game/stress/Dice.h"

namespace stress
{
namespace json = boost::json;
namespace
{

// A wrong value for a field; without one, the field is removed.
using Wrong = std::optional<json::value>;

Wrong wrongValue(Dice& dice)
{
    static const json::array NUMBERS = json::parse(R"([-1, 0, 0.5, 99, -1000, 1000000, 2147483647, 2147483647, -2147483648, 2147483648,
        4294967295, 9007199254740993, 9223372036854775807, -9223372036854775808, 1e308, -1e308])")
                                           .as_array();
    static const json::array KINDS =
        json::parse(R"([null, true, "", "<b>&x;%s|,:_", "-7", "NaN", "1e999", [], {}, [null], [[-1]], [{}], {"0": {}}])").as_array();
    // One draw in six asks for removal. Of the rest, one in 40 is a very long string; otherwise a
    // third come from KINDS and two thirds from NUMBERS.
    if (dice.oneIn(6)) return std::nullopt;
    if (dice.oneIn(40)) return json::string(2000, 'W');
    return dice.among(dice.oneIn(3) ? KINDS : NUMBERS);
}

std::string told(std::string_view key, const Wrong& wrong)
{
    return " " + std::string(key) + "=" + (wrong ? json::serialize(*wrong).substr(0, 24) : "missing");
}

// One field. The way down ends by chance, so that the few fields near the top are not lost among the many of a long list.
std::string spoilOne(json::value& value, Dice& dice, const std::string& path)
{
    auto* members = value.if_object();
    auto* items = value.if_array();
    const size_t count = members ? members->size() : items ? items->size() : 0;
    // A plain value, or an empty list or object. Its parent is out of reach here, so it cannot be
    // removed and becomes null instead.
    if (!count) {
        value = wrongValue(dice).value_or(nullptr);
        return told(path, value);
    }
    const size_t at = dice.below(count);
    json::value& field = members ? members->begin()[at].value() : (*items)[at];
    const std::string name = path + "." + (members ? std::string(members->begin()[at].key()) : std::to_string(at));
    if (field.is_structured() && !dice.oneIn(5)) return spoilOne(field, dice, name);
    if (items && dice.oneIn(5)) {
        // Long items get fewer copies, to add about 20000 characters at most: 4 copies of an item
        // of 5000. The item is copied first, as inserting may move what field refers to.
        items->insert(items->end(), std::min<size_t>(20, 20000 / json::serialize(field).size()), json::value(field));
        return " " + name + " repeated";
    }
    const Wrong wrong = wrongValue(dice);
    if (wrong)
        field = *wrong;
    else if (members)
        members->erase(members->begin() + at);
    else
        items->erase(items->begin() + at);
    return told(name, wrong);
}

void eachObject(json::value& value, const std::function<void(json::object&)>& visit)
{
    if (auto* items = value.if_array())
        for (json::value& item : *items) eachObject(item, visit);
    if (auto* members = value.if_object()) {
        // Children come before the object itself, so a visit may erase members or put in new
        // objects without disturbing the walk.
        for (auto& member : *members) eachObject(member.value(), visit);
        visit(*members);
    }
}

// A field in all records that have it: that is what makes sums overflow.
std::string spoilAll(json::value& body, Dice& dice)
{
    // A key counts once however many records have it, so rare keys are as likely as common ones.
    std::set<std::string> keys;
    eachObject(body, [&](json::object& members) {
        for (const auto& member : members) keys.emplace(member.key());
    });
    if (keys.empty()) return {};
    const std::string key = *std::next(keys.begin(), ptrdiff_t(dice.below(keys.size())));
    const Wrong wrong = wrongValue(dice);
    eachObject(body, [&](json::object& members) {
        if (!wrong)
            members.erase(key);
        else if (members.contains(key))
            members[key] = *wrong;
    });
    return told("*." + key, wrong);
}

// All amounts, or about half of them, while the ids still say whose they are.
std::string spoilAmounts(json::value& body, Dice& dice)
{
    static constexpr int64_t EXTREMES[] = {INT32_MAX, INT32_MAX, INT32_MIN, -1, 0, 100000, 999'999'999'999'999, INT64_MAX};
    static const std::set<std::string, std::less<>> NAMING = {"id", "prof", "profession", "pos", "farmSeed", "chatType"};
    const int64_t extreme = dice.among(EXTREMES);
    const bool all = dice.oneIn(2);
    eachObject(body, [&](json::object& members) {
        for (auto& member : members) {
            const std::string_view key(member.key());
            if (member.value().is_number() && !key.ends_with("Id") && !NAMING.contains(key) && (all || dice.oneIn(2)))
                member.value() = extreme;
        }
    });
    return told(all ? "all amounts" : "some amounts", extreme);
}

}

std::string spoil(json::value& body, Dice& dice)
{
    const bool granted = body.is_object() && body.get_object().contains("code") && body.at("code") == 200;
    std::string what;
    if (dice.oneIn(2)) what = spoilAmounts(body, dice);
    // Changed amounts are enough for one message. Otherwise there are 1 or 2 changes, or 1 to 12
    // in one case of four.
    for (size_t left = what.empty() ? 1 + dice.below(dice.oneIn(4) ? 12 : 2) : 0; left > 0; --left)
        what += dice.oneIn(2) ? spoilAll(body, dice) : spoilOne(body, dice, "");
    // The type is tested again because spoilOne replaces an object whole once its last member has
    // been removed.
    if (granted && body.is_object() && !dice.oneIn(8)) body.get_object()["code"] = 200; // with another code the rest is seldom read
    return what;
}

}
