/*
 * Runs the steps of a reply file on one account's state and gathers the reply, the pushes and the
 * files to run later. run() hands the file to step(), which settles conditions, branches and loops
 * and gives the plain words to act(). Most changes go through set(), which leaves notes in
 * _changes; after the last step announceChanges() turns these into further steps or pushes. A
 * refusal is thrown from any depth and ends in run(), which puts the old state back. Bound names
 * and _gained are shared by the whole run, so a later step sees what earlier ones left there.
 */
#include "Script.h"
#include "Battle.h"
#include "Values.h"
#include <algorithm>
#include <stdexcept>
#include <utility>

namespace world
{
namespace json = boost::json;
namespace
{

// Sent as "subCode", since refuse() wraps whatever is not an object in that member.
constexpr int REFUSED_DIAMONDS = 1329;
constexpr int REFUSED_ITEMS = 1330;
// Not kept in the bag: take() and give() book these two under "player.gold" and "player.coin".
const std::string DIAMONDS = "101", COINS = "102";

/// Table rows that need no item have an empty cell or 0.
bool isNone(const std::string& typeId)
{
    return typeId.empty() || typeId == "0";
}

// Derives from no standard exception, so a handler for std::exception on the way up to run() would
// not stop it.
struct Refusal {
    json::object reply;
};

[[noreturn]] void refuse(const json::value& why)
{
    // The code comes first so that an object can replace it: {"code": 7} answers with 7, while
    // plain 1330 gives code 500 and subCode 1330.
    Refusal refusal{{{"code", 500}}};
    if (why.is_object()) {
        for (const auto& [key, value] : why.get_object()) refusal.reply[key] = value;
    } else {
        refusal.reply["subCode"] = why;
    }
    throw refusal;
}

}

Outcome Script::run(const std::string& file)
{
    // A full copy, because steps may write anywhere and "role" even replaces the whole state.
    const json::object before = _scope.state();
    _outcome.reply = {{"code", 200}};
    try {
        step(_library.get(file));
        // Announced after the last step, so that pushes show the final state. It stays inside the
        // try because announcing can run steps, and these may refuse too.
        announceChanges();
    } catch (const Refusal& refusal) {
        _scope.state() = before;
        return {refusal.reply, {}, {}};
    }
    return std::move(_outcome);
}

void Script::step(const json::value& step)
{
    // The named file runs in the same scope. One that leads back to itself needs a "when" that
    // ends the recursion.
    if (step.is_string()) return this->step(_library.get(std::string(step.get_string())));
    if (step.is_array()) {
        for (const auto& element : step.get_array()) this->step(element);
        return;
    }
    const Words& words = step.as_object();
    const auto* when = words.if_contains("when");
    // Worked out once and before "each", so the condition decides on the loop as a whole and not
    // on single elements.
    if (when && !truth(_scope.evaluate(when->as_string()))) {
        if (const auto* otherwise = words.if_contains("else")) this->step(*otherwise);
    } else if (words.contains("each")) {
        each(words);
    } else {
        act(words);
    }
}

void Script::each(const Words& words)
{
    // The list is a value of its own, so act() may change the state it came from without
    // disturbing the loop.
    const auto list = _scope.evaluate("list(" + text(words.at("each")) + ")");
    for (const auto& element : list.as_array()) {
        _scope.bind("it", element);
        act(words);
    }
    // sample() takes a bound `it` as the sign that there is a real element to show, so the name
    // must not outlast the loop.
    _scope.unbind("it");
}

// The words take effect in the order below, whatever their order in the file: names before the
// conditions that use them, conditions before changes, and changes before the reply and pushes
// that show them.
void Script::act(const Words& words)
{
    // Both lambdas return objects of their own, which the loops can walk while the state changes.
    // A word that is absent gives an empty one.
    const auto entries = [&](const char* word) { return words.contains(word) ? words.at(word).as_object() : json::object(); };
    const auto filled = [&](const char* word) { return _scope.fill(entries(word)).as_object(); };
    // Filled one by one, so a name can refer to those bound before it.
    for (const auto& [name, value] : entries("let")) _scope.bind(name, _scope.fill(value));
    for (const auto& [condition, why] : entries("need"))
        if (!truth(_scope.evaluate(condition))) refuse(_scope.fill(why));
    // All counts of "take" are worked out before the first is taken. Those of "give" follow
    // afterwards, so a gain can't pay for the price in the same step.
    for (const auto& [typeId, count] : filled("take")) take(typeId, number(count));
    for (const auto& [typeId, count] : filled("give")) give(typeId, number(count));
    // The form is filled from the old state before it replaces that state; "set" and "keep" then
    // work on the new one.
    if (const auto* role = words.if_contains("role")) _scope.state() = _scope.fill(_library.get("roles/" + text(*role))).as_object();
    for (const auto& [path, value] : entries("set")) set(_scope.path(path), _scope.fill(value));
    // Written without a note, so these changes are not announced.
    for (const auto& [path, value] : entries("keep")) set(_scope.path(path), _scope.fill(value), false);
    if (words.contains("battle")) battle(entries("battle"));
    // Holds the gains of the whole run so far, not just those of this step.
    _scope.bind("gained", _gained);
    for (const auto& [key, value] : filled("reply")) _outcome.reply[key] = _scope.complete(value);
    if (const auto* pushes = words.if_contains("push")) push(*pushes);
    if (const auto* next = words.if_contains("then")) step(*next);
    if (const auto* later = words.if_contains("later"))
        _outcome.later.push_back({number(_scope.fill(later->at("seconds"))), text(later->at("run"))});
}

void Script::take(const std::string& typeId, double count)
{
    if (isNone(typeId)) return;
    const bool diamonds = typeId == DIAMONDS;
    // A negative count would add to the purse: 10 held less -5 makes 15.
    if (count < 0) refuse(REFUSED_ITEMS);
    if (diamonds || typeId == COINS) {
        const char* purse = diamonds ? "gold" : "coin";
        const double held = number(_scope.evaluate(std::string("player.") + purse));
        if (held < count) refuse(diamonds ? REFUSED_DIAMONDS : REFUSED_ITEMS);
        return set({"player", purse}, numeric(held - count));
    }
    // A copy, since set() erases entries of the real bag during the loop.
    const json::object bag = _scope.state()["bag"].as_object();
    for (const auto& [id, item] : bag) {
        if (count == 0 || text(item.at("typeId")) != typeId) continue;
        // Takes from one entry after another: with entries of 3 and 5 and a count of 4, the first
        // goes entirely and the second keeps 4.
        const double held = number(item.at("itemCount")), taken = std::min(held, count);
        if (taken == held) {
            set({"bag", id}, nullptr);
        } else {
            set({"bag", id, "itemCount"}, numeric(held - taken));
        }
        count -= taken;
    }
    // The entries emptied above come back when run() restores the state.
    if (count > 0) refuse(REFUSED_ITEMS);
}

void Script::give(const std::string& typeId, double count)
{
    if (count <= 0 || isNone(typeId)) return;
    // This short form goes into the bag; `whole` adds the inherited members, of which "type" and
    // "name" are needed for the gain.
    const json::object item{{"like", "item"}, {"typeId", numeric(number(json::string(typeId)))}, {"itemCount", numeric(count)}};
    const auto whole = _scope.complete(item);
    // Gains of one typeId are added up: 3 and later 2 make a single entry of 5.
    const auto same = std::ranges::find(_gained, whole.at("typeId"), [](const json::value& gain) { return gain.at("typeId"); });
    if (same != _gained.end())
        same->at("itemCount") = numeric(number(same->at("itemCount")) + count);
    else
        _gained.push_back({{"type", whole.at("type")},
                           {"typeId", whole.at("typeId")},
                           {"name", whole.at("name")},
                           {"special", 0},
                           {"itemCount", numeric(count)}});

    if (typeId == DIAMONDS || typeId == COINS) {
        const char* purse = typeId == DIAMONDS ? "gold" : "coin";
        return set({"player", purse}, numeric(number(_scope.evaluate(std::string("player.") + purse)) + count));
    }
    const json::object bag = _scope.state()["bag"].as_object();
    constexpr int WORN = 41;
    // Adds to an entry of the same typeId, except for the type WORN, which gets a new entry with
    // each call.
    for (const auto& [id, held] : bag)
        if (text(held.at("typeId")) == typeId && number(whole.at("type")) != WORN)
            return set({"bag", id, "itemCount"}, numeric(number(held.at("itemCount")) + count));
    // "nextItem" holds the last id given out, so it is raised before use: 7 stored makes this item
    // 8. The id is the key in the bag as well as the "itemId".
    const auto id = numeric(number(_scope.state()["nextItem"]) + 1);
    _scope.state()["nextItem"] = id;
    json::object added = item;
    added["itemId"] = id;
    set({"bag", text(id)}, std::move(added));
}

void Script::set(const std::vector<std::string>& path, json::value value, bool announced)
{
    json::object& state = _scope.state();
    // A top-level member is replaced as a whole; null is stored here, not erased.
    if (path.size() == 1) {
        if (announced && state[path[0]] != value) note(path, "");
        state[path[0]] = std::move(value);
        return;
    }
    json::value* place = &state[path[0]];
    if (place->is_null()) *place = json::object();
    // Stops before the last part. Going through own() keeps writes in the account's state, out of
    // the shared data.
    for (size_t i = 1; i + 1 < path.size(); ++i) place = &own(*place, path[i]);

    // Includes inherited values, so writing the value that was inherited anyway is stored but not
    // noted as a change.
    const auto old = _scope.member(*place, path.back());
    if (announced && old != value) note(path, value.is_null() ? " gone" : old.is_null() ? " new" : "");
    // Once the own member is erased, an inherited one shows again. In a list null is written in
    // place, so the other elements keep their index.
    if (value.is_null() && place->is_object()) {
        place->get_object().erase(path.back());
    } else {
        own(*place, path.back()) = std::move(value);
    }
}

json::value& Script::own(json::value& of, const std::string& key)
{
    // Lists don't grow here: an index past the end throws.
    if (of.is_array()) return of.get_array().at(static_cast<size_t>(number(json::string(key))));
    if (!of.as_object().contains(key)) {
        // With nothing inherited an empty object is made, so that a path can lead through members
        // that don't exist yet.
        auto inherited = _scope.member(of, key);
        of.get_object()[key] = inherited.is_null() ? json::object() : std::move(inherited);
    }
    return of.get_object()[key];
}

void Script::battle(const Words& words)
{
    const auto sides = fill(words).as_object();
    const auto most = [&sides](const char* what, int otherwise) {
        const auto* limit = sides.if_contains(what);
        return limit ? static_cast<int>(number(*limit)) : otherwise;
    };
    constexpr int HEALING = 2;
    std::set<int> cures;
    for (const auto& skill : _library.tables.rows("skills"))
        if (number(skill.at("skillType")) == HEALING) cures.insert(static_cast<int>(number(skill.at("id"))));
    Battle battle(sides.at("a").as_array(), sides.at("b").as_array(), most("rounds", 30), most("moves", 1000), _dice, cures);
    // The shift keeps the number below 2^31 and the lowest bit keeps it from being 0: 8 becomes 4,
    // then 5.
    const auto seed = numeric(_dice() >> 1 | 1);
    const int win = battle.won ? 1 : 2;
    const auto count = battle.rounds.size();
    _scope.bind("battle", {{"win", win}, {"moves", battle.moves}, {"seed", seed}, {"damage", numeric(battle.damageA)}});

    const bool farm = text(sides.at("instance")) == "farm";
    json::object head{{"instanceName", sides.at("instance")}, {"instanceSeed", seed}};
    if (farm) head = {{"farmSeed", seed}};
    const auto report = [&](const char* route, json::object body) {
        body.insert(head.begin(), head.end());
        _outcome.pushes.push_back({route, std::move(body)});
    };
    if (farm) {
        report("onFarmSummary", {{"win", win}, {"roundCount", count}});
        report("onFarmMobs", {{"mobs", battle.b}});
        json::array moves;
        // The farm gets one flat list: rounds [x, y] and [z] become [x, y, z], though "roundCount"
        // still says 2.
        for (const auto& round : battle.rounds) moves.insert(moves.end(), round.as_array().begin(), round.as_array().end());
        report("onFarmRound", {{"rounds", std::move(moves)}});
        return;
    }
    // The empty first element puts side a at index 1 and side b at 2, the numbers that "win" uses.
    const json::array stats{json::object(), {{"damageHp", numeric(battle.damageA)}}, {{"damageHp", numeric(battle.damageB)}}};
    report("onBattleReportSummary", {{"win", win}, {"roundCount", count}, {"campStats", stats}});
    report("onBattleReportALineup", {{"ALineup", battle.a}});
    report("onBattleReportBLineup", {{"BLineup", battle.b}});
    for (size_t i = 0; i < count; ++i) report("onBattleReportRound", {{"roundId", i}, {"rounds", battle.rounds[i]}});
}

json::value Script::sample(const std::string& route)
{
    json::object form = _library.get("pushes/" + route).as_object();
    const auto* example = form.if_contains("example");
    // The example stands in only where no loop or change has bound a real `it`.
    const bool alone = example && !_scope.knows("it");
    if (alone) _scope.bind("it", _scope.fill(*example));
    form.erase("example");
    auto body = fill(form);
    if (alone) _scope.unbind("it");
    return body;
}

void Script::push(const json::value& what)
{
    if (what.is_string()) {
        _outcome.pushes.push_back({text(what), sample(text(what))});
    } else if (what.is_array()) {
        for (const auto& one : what.get_array()) push(one);
    } else {
        for (const auto& [route, body] : what.as_object()) _outcome.pushes.push_back({std::string(route), fill(body)});
    }
}

void Script::note(const std::vector<std::string>& path, const std::string& event)
{
    // {"heroes", "12", "level"} is known as "heroes.12", "heroes.*", "heroes.*.level" and, say, "heroes.*.level new".
    const std::string key = path.size() > 1 ? path[1] : "", any = path[0] + ".*";
    // Without a third part `field` equals `any`: a new bag entry 7 gives "bag.7", "bag.*" and
    // "bag.* new".
    const std::string own = path[0] + "." + key, field = path.size() > 2 ? any + "." + path[2] : any;
    for (const std::string& name : {path.size() > 1 ? own : path[0], any, field, field + event}) {
        const Change change{name, path[0], key};
        // Several changes of one entry under the same name are kept as one, so they are announced
        // once.
        const bool known = std::ranges::find(_changes, change) != _changes.end();
        if (!known && _library.get("data/changes").as_object().contains(name)) _changes.push_back(change);
    }
}

void Script::announceChanges()
{
    // The list is emptied first, because the steps run here may note changes of their own while it
    // is walked.
    for (const auto& [name, of, key] : std::exchange(_changes, {})) {
        _scope.bind("key", numeric(number(json::string(key))));
        _scope.bind("it", _scope.evaluate(of + "['" + key + "']"));
        const json::value& told = _library.get("data/changes").as_object().at(name);
        // An object is run as a step; a text or a list names pushes.
        if (told.is_object())
            step(told);
        else
            push(told);
    }
}

}
