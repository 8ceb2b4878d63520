#include "game/stress/Stress.h"

#include "engine/controls/Button.h"
#include "engine/display/TapFilter.h"
#include "game/mirror/heroes/HeroVO.h"
#include "game/mirror/heroes/HerosModel.h"
#include "game/stress/scenes.h"
#include "game/stress/spoil.h"
#include "game/toolkit/ui/UILayerView.h"
#include "support/followArrow.h"
#include "world/server/Hooks.h"

#include <sstream>

namespace stress
{

using namespace engine;
using game::ui::UILayerView;
namespace json = boost::json;

static constexpr double TICK = 0.125; // seconds; a power of two, so that sums of it are exact

static unsigned setting(const char* name, unsigned usually)
{
    const char* value = std::getenv(name);
    return value ? unsigned(std::stoul(value)) : usually;
}

static Point middle(const DisplayObject& control)
{
    const Rect area = control.area();
    return control.toStage({area.x + area.width / 2, area.y + area.height / 2});
}

static std::string pathOf(const DisplayObject& control)
{
    std::string path;
    for (const DisplayObject* o = &control; o->parent(); o = o->parent())
        if (!o->name().empty()) path = o->name() + (path.empty() ? "" : ".") + path;
    return path;
}

static bool leadsOut(const DisplayObject& control)
{
    static const std::set<std::string> NAMES = {"btnClose",  "btnclose",  "close",     "btnReturn", "back",
                                                "btnCancel", "btnquxiao", "btnFinish", "cancel",    "btn155514"};
    return NAMES.contains(control.name());
}

SteppedWorld::SteppedWorld()
{
    const double date = Clock::fromLocal({2025, 6, 11, 3, 12, 0, 0});
    const auto now = [this, date] { return date + (elapsed - noon) * 1000; };
    _before = Clock::replace({now, {}, [this] { return luck ? luck->fraction() : 0.5; }});
    world::hooks.now = [now] { return int64_t(now()); };
    world::hooks.after = [this](double seconds, std::function<void()> action) { due.emplace(elapsed + seconds, std::move(action)); };
}

SteppedWorld::~SteppedWorld()
{
    world::hooks = {};
    Clock::replace(std::move(_before));
}

Stress::Stress() : InGame("2") // the squire: the lord must be new to the client when a test logs him in
{
    troubleExpected = true;
    game::Mobile::exit = [] {};
    loop.uncaught.add(this, [this](const std::string& message) { ADD_FAILURE() << "uncaught: " << message << story(); });
    world::hooks.outgoing = [this](const std::string& route, json::value& body) {
        ++_messages;
        if (!spoils || !spoils(route)) return;
        const auto* onShow = get<game::heroes::HerosModel>().heroCurrShow.get();
        if (onShow && route.starts_with("onHero") && body.as_object().contains("heroId")) body.at("heroId") = onShow->heroCardId();
        note("spoiled " + route + spoil(body, dice));
    };
}

Stress::~Stress()
{
    world::hooks.outgoing = {};
    game::Mobile::exit = {};
}

// As many rounds in a row as there are scenes play each of them once.
std::vector<Stress::Round> Stress::rounds(unsigned usually)
{
    static const std::vector<std::string> shuffled = [] {
        std::vector<std::string> all = scenes();
        Dice().shuffle(all);
        return all;
    }();
    std::vector<Round> all;
    for (unsigned number = setting("STRESS_SEED", 311), left = setting("STRESS_ROUNDS", usually); left > 0; --left, ++number)
        all.push_back({number, shuffled[number % shuffled.size()]});
    return all;
}

void Stress::start(const Round& round)
{
    _story.clear();
    note(text("round ", round.number, ": ", round.scene));
    dice = Dice(round.number);
}

void Stress::note(const std::string& line)
{
    _story += line + "\n";
    if (setting("STRESS_TRACE", 0)) std::cout << line << std::endl; // a sanitizer ends the process before the story is printed
}

std::string Stress::story()
{
    return "\n" + _story + "on the stage:\n" + stage.shownText();
}

json::object& Stress::renew(const std::string& id)
{
    return world.accounts.state(id, "24") = world::Accounts(world.library, "").state(id, "24");
}

// Sets the time to `day` days after the first noon, at a whole second. The client's random numbers start anew, and the servers' from a seed
// that `dice` gives.
void Stress::beginDay(double day)
{
    step(2 - std::fmod(elapsed, 1));
    noon = elapsed - std::round(day * 24 * 60 * 60);
    luck = Dice();
    world.dice.seed(unsigned(dice.below(1000000)));
}

void Stress::switchTo(const std::string& id, double day)
{
    note("login of " + id);
    changeAccount(id);
    game::login::LocalChannel::settings.set("account", account(id).set("platID", "-1")); // the platform that has members
    beginDay(day);
}

void Stress::logIn(const std::string& id, double day)
{
    switchTo(id, day);
    if (!findWayHome()) ADD_FAILURE() << "no way into the game" << story();
}

void Stress::reconnect(double day)
{
    note("the connection comes back");
    step(40); // by then the rising texts have gone, and the arenas' cooldown is over
    beginDay(day);
    if (!findWayHome()) ADD_FAILURE() << "no way back" << story();
}

void Stress::order(json::object switches)
{
    note(json::serialize(switches));
    servers.control(std::move(switches));
}

void Stress::behave()
{
    spoils = {};
    set(R"({"refuse":{},"delay":{},"drop":{},"cut":[]})");
}

// The servers run in this thread, and what is written to the loopback can be read at once. So four iterations without a message mean that
// nothing is on its way.
void Stress::drain()
{
    for (int quiet = 0; quiet < 4;) {
        const size_t before = _messages + served.size();
        const bool loading = game::resources::ResMgr::inst().loading();
        if (!loading)
            loop.turn(0);
        else if (!settle())
            return;
        quiet = !loading && before == _messages + served.size() ? quiet + 1 : 0;
    }
}

void Stress::step(double seconds)
{
    drain();
    for (; seconds > 0; seconds -= 2 * TICK) {
        const double part = std::min(seconds, 2 * TICK);
        elapsed += part;
        while (!due.empty() && due.begin()->first <= elapsed) due.extract(due.begin()).mapped()();
        loop.turn(part);
        drain();
    }
}

void Stress::draw()
{
    settle();
    window.draw();
}

bool Stress::walk(const std::string& way, const std::function<void()>& atQuestion)
{
    const auto await = [this](const std::string& name) {
        const auto there = [&] { return !find("uiPreload") && (name.empty() || find(name)); };
        for (int i = 0; !there() && i < (find("uiPreload") ? 240 : 24); ++i) step(0.25); // a slow server keeps the preload overlay up
        return there();
    };
    std::istringstream words(way);
    for (std::string word; words >> word;) {
        note("walk " + word);
        const size_t comma = word.find(',');
        if (word[0] == '~') {
            step(std::stod(word.substr(1)));
        } else if (word[0] == '"') {
            stage.typed(word.substr(1, word.size() - 2));
        } else if (word == "?") {
            if (atQuestion) atQuestion();
            if (DisplayObject* yes = find("alert.ok")) tapOn(*yes);
        } else if (comma != word.npos) {
            tapOn({std::stof(word), std::stof(word.substr(comma + 1))});
        } else {
            if (!await(word)) return false;
            stage.layOut();
            tapOn(middle(*find(word)));
        }
        step(0.5);
        if (!await("")) return false;
        stage.layOut();
    }
    return true;
}

std::vector<DisplayObject*> Stress::visible(Container& in)
{
    std::vector<DisplayObject*> all;
    const auto gather = [&all](const auto& self, Container& box) -> void {
        for (size_t i = 0; i < box.count(); ++i) {
            if (!box.child(i)->visible()) continue;
            all.push_back(box.child(i));
            if (auto* inner = dynamic_cast<Container*>(box.child(i))) self(self, *inner);
        }
    };
    stage.layOut();
    gather(gather, in);
    return all;
}

bool Stress::reaches(DisplayObject& control)
{
    const Point at = middle(control);
    if (!stage.area().contains(at)) return false;
    for (const DisplayObject* o = stage.hit(at); o; o = o->parent())
        if (o == &control) return true;
    return false;
}

// A random one of the wanted controls that listen to touches and that a finger can reach, or null.
DisplayObject* Stress::anyControl(const std::function<bool(const DisplayObject&)>& wanted)
{
    std::vector<DisplayObject*> all = visible(stage);
    std::erase_if(all, [&](DisplayObject* o) { return !o->touched.hasListeners() || !wanted(*o); });
    dice.shuffle(all);
    const auto found = std::ranges::find_if(all, [this](DisplayObject* o) { return reaches(*o); });
    return found == all.end() ? nullptr : *found;
}

void Stress::tapOn(DisplayObject& control)
{
    note("touch " + (&control == holeIn(stage) ? "the hole" : pathOf(control)));
    stage.layOut();
    tapOn(middle(control));
}

// Gives the tap filter 0.75 s to let the tap through: a player who aims at a point has seen what is there.
void Stress::tapOn(Point at)
{
    for (int i = 0; i < 3 && dropsTap(stage, at); ++i) step(0.25);
    tap(at);
}

// Buttons more often than the rest, and the way out less often, or few touches would be spent within a panel.
void Stress::touchAnything()
{
    const auto anywhere = [this] { return Point{float(dice.below(1280)), float(dice.below(720))}; };
    const bool anyKind = dice.oneIn(3), mayLeave = dice.oneIn(3);
    DisplayObject* control =
        anyControl([&](const DisplayObject& o) { return (anyKind || dynamic_cast<const Button*>(&o)) && (mayLeave || !leadsOut(o)); });
    const Point at = control && !dice.oneIn(20) ? middle(*control) : anywhere();
    const size_t chance = dice.below(16);
    const bool drag = chance == 0, hold = chance == 1, twice = chance == 2, burst = chance == 3 || chance == 4;
    const char* gesture = drag ? "drag " : hold ? "hold " : burst ? "burst " : "touch ";
    note(text(gesture, int(at.x), ",", int(at.y), " ", control ? pathOf(*control) : ""));
    stage.touch(Touch::BEGAN, at);
    const Point end = drag ? anywhere() : at;
    if (drag) stage.touch(Touch::MOVED, end);
    if (drag || hold) step(hold ? 1 : TICK);
    stage.touch(Touch::ENDED, end);
    if (twice) tap(at); // before any reply
    for (size_t left = burst ? 2 + dice.below(8) : 0; left > 0; --left) {
        step(TICK);
        tap(at + Point{float(dice.below(9)), float(dice.below(9))});
    }

    static constexpr const char* TYPED[] = {"7", "99999999999", "-1", "流萤", "<b>&"};
    if (stage.focus()) stage.typed(dice.among(TYPED));
    static constexpr double PAUSES[] = {0, TICK, TICK, 0.25, 0.5, 1.5};
    step(dice.among(PAUSES));
    if (dice.oneIn(8)) draw();
}

bool Stress::atHome()
{
    const auto* host = dynamic_cast<UILayerView*>(root->child(0));
    const auto bare = [host](int navigator) { return host->navigator(navigator).activeId().empty(); };
    DisplayObject* button = find("btnSys08");
    return root->activeId().empty() && host && std::ranges::all_of(UILayerView::NAVIGATORS, bare) && button && reaches(*button);
}

// Answers a question with yes, else follows the tutorial's arrow, else closes a panel.
bool Stress::touchOnward()
{
    stage.layOut();
    DisplayObject* next = atHome() ? find("btnSys08") : nullptr; // needs the server, so a client without a connection offers to reconnect
    const auto named = [this](const char* path) {
        DisplayObject* control = find(path);
        return control && reaches(*control) ? control : nullptr;
    };
    for (const char* path : {"alert.ok", "heroSummon", "btnRetry", "btn203739"})
        if (!next) next = named(path);
    if (!next && !root->activeId().empty()) next = named("btnStart"); // the login's, not a panel's
    if (!next) next = holeIn(stage);
    if (!next) next = anyControl(leadsOut);
    if (next) tapOn(*next);
    return next;
}

void Stress::leave()
{
    for (int tries = 0; tries < 40 && !atHome(); ++tries, step(0.5)) // quicker taps on one point count as a burst
        if (DisplayObject* no = find("alert.cancel"))
            tapOn(*no);
        else
            touchOnward();
}

// Touches what a player would, and after a while anything else too. Gives up after two minutes; up to 200 steps of a lesson do not count.
bool Stress::findWayHome()
{
    int calm = 0, lesson = 200;
    for (int tries = 0; tries < 240; ++tries, step(0.5)) {
        stage.layOut();
        for (const char* unfold : {"btnSysOut", "btnActiveOut"})
            if (DisplayObject* arrow = find(unfold); arrow && reaches(*arrow)) tapOn(*arrow), step(2);
        if (atHome() && get<game::network::Pomelo>().connected()) {
            if (++calm == 4) return true; // the events of an entry take their time
            continue;
        }
        calm = 0;
        if (holeIn(stage) && --lesson > 0) --tries;
        touchOnward();
        if (tries > 16 && tries % 3 == 0) touchAnything();
    }
    return false;
}

void Stress::expectWayOn()
{
    note("the way home");
    behave();
    if (findWayHome()) return;
    ADD_FAILURE() << "no way on" << story();
    look("stuck");
}

}
