// The whole client under ill treatment. A few rounds are part of the suite; docs/testing.md says how to play many.
#include "game/stress/Stress.h"

#include "engine/controls/ToggleButton.h"
#include "game/app/login/MobileLoginVO.h"
#include "game/mirror/player/PlayerVO.h"
#include "game/stress/scenes.h"
#include "game/toolkit/guide/GuideRewardModel.h"
#include "game/toolkit/ui/AsyncImage.h"
#include "world/server/Script.h"

#include <regex>

using namespace engine;
namespace json = boost::json;

namespace
{

struct StressTest : stress::Stress {
    // Logs in the lord with a fresh account. Without tickets, a draw of the lottery costs diamonds.
    void logInLord(bool tickets)
    {
        json::object& bag = renew("1").at("bag").as_object();
        if (!tickets)
            for (const char* item : {"5019", "5020", "5021"}) bag.erase(item);
        world.accounts.entered("1", "24"); // earlier touches may have chosen another server, which the client would remember
        get<game::login::MobileLoginVO>().lastLoginHostId = 24;
        logIn("1");
    }

    void misbehave()
    {
        static const std::vector<std::string> routes = world.library.names("");
        static constexpr const char* GROUPS[] = {"*", "areasrv.*", "areasrv.*", "areasrv.infoHandler.*", "areasrv.instanceHandler.*"};
        static constexpr int REFUSALS[] = {0, 500, 1104, 1325, 1329, 1330, 1620, 1628, 2303, 2304};
        static constexpr const char* CUTS[] = {"", "half ", "after "};
        std::vector<std::string> recent = {dice.among(routes)}; // the routes of earlier requests, since those are likely to be sent again
        for (const std::string& route : routes)
            if (served.find(route + " ") != served.npos) recent.push_back(route);
        const std::string some = dice.among(GROUPS), cut = dice.among(CUTS);
        behave();
        switch (dice.below(8)) {
        case 0:
        case 1: return order({{"refuse", json::object{{some, dice.among(REFUSALS)}}}});
        case 2:
        case 3: return order({{"delay", json::object{{some, 250 << dice.below(8)}}}});
        case 4: return order({{"drop", json::object{{some, true}}}});
        case 5: return order({{"cut", dice.oneIn(2) ? json::value("now") : json::array{cut + dice.among(recent)}}});
        }
        note("the servers behave");
    }

    // Walks a scene, and calls `trouble` before one of the last three touches or after them, so that it meets the opening of a screen or
    // the start of a fight.
    void walkInto(const std::string& scene, const std::function<void()>& trouble)
    {
        size_t split = scene.size();
        for (size_t back = dice.below(4); back > 0 && split > 0; --back) split = std::max<int>(0, int(scene.rfind(' ', split - 1)));
        EXPECT_TRUE(walk(scene.substr(0, split))) << story();
        served.clear();
        trouble();
        walk(scene.substr(split));
    }

    // What the stage shows: a line for each object that has a name, a text, an image or a selection. Clocks all read 0:00.
    std::multiset<std::string> sight()
    {
        static const std::regex CLOCK(R"(\d+:\d\d(:\d\d)?)");
        std::multiset<std::string> lines;
        for (DisplayObject* o : visible(stage)) {
            const auto* box = dynamic_cast<Container*>(o);
            std::string what = box && box->count() ? "" : o->shownText();
            if (what.find(':') != what.npos) what = std::regex_replace(what, CLOCK, "0:00");
            if (const auto* image = dynamic_cast<game::ui::AsyncImage*>(o)) what += image->index();
            if (const auto* toggle = dynamic_cast<ToggleButton*>(o); toggle && toggle->selected()) what += " selected";
            if (what.empty() && o->name().empty()) continue;
            for (const DisplayObject* up = o; up; up = up->parent())
                if (!up->name().empty()) what = up->name() + " " + what;
            lines.insert(what);
        }
        return lines;
    }

    // What is seen on the main screen, at each question and at the end of a scene.
    std::multiset<std::string> visit(const std::string& scene)
    {
        luck.reset(); // the music ends in real time and then takes a random number too, which would change the opponents
        world.dice.seed(1);
        std::multiset<std::string> seen = sight();
        walk(scene, [&] { seen.merge(sight()); });
        step(12); // the light of the lottery starts where it last stopped, but ends on the prizes
        seen.merge(sight());
        behave();
        return seen;
    }

    // Visits a scene as the squire, who gets the lord's level and diamonds so that every screen opens.
    std::multiset<std::string> visitAsOther(const std::string& scene)
    {
        json::object &lord = renew("1"), &other = renew("2");
        for (const char* key : {"level", "gold"}) other["player"].as_object()[key] = lord["player"].at(key);
        other["activityGroups"] = lord["activityGroups"];
        set(R"({"drop":{"data/*":true}})");
        dice = stress::Dice();
        logIn("2");
        return visit(scene);
    }

    // Does one to four things in one place, sometimes with the last touch of one repeated, and leaves without waiting for replies.
    void actIn(const stress::Place& place)
    {
        if (walk(place.way))
            for (size_t left = 1 + dice.below(4); left > 0; --left) {
                const std::string& deed = dice.among(place.deeds);
                if (!walk(deed)) break;
                if (dice.oneIn(3)) walk(deed.substr(deed.rfind(' ') + 1));
            }
        leave();
    }

    // What each place shows.
    std::vector<std::multiset<std::string>> tour()
    {
        luck.reset();
        world.dice.seed(1);
        get<game::player::PlayerVO>().setStrengthenEquip(nullptr); // the one choice that outlives its panel
        for (const char* news : {"btnSys09", "reputation", "btnBuilding3", "btnBuilding3", "activityInfo.btnActivity1",
                                 "activityInfo.btnActivity2", "activityInfo.btnActivity3"}) {
            walk(news); // looking at these puts red dots out, or lights them
            leave();
        }
        std::vector<std::multiset<std::string>> seen;
        for (const stress::Place& place : stress::places()) {
            walk(place.way);
            step(2);
            seen.push_back(sight());
            leave();
        }
        return seen;
    }

    // Somebody plays the lord on another device: one request of each kind.
    void playElsewhere()
    {
        json::object& role = world.accounts.state("1", "24");
        for (const std::string& route : world.library.names("")) {
            world::Script script(world.library, role, world.dice);
            script.bind("request", world.library.get(route).at("example"));
            script.bind("names", json::array());
            script.run(route);
        }
        for (const char* list : {"mails", "tasks", "bag", "activities"}) {
            json::object& all = role[list].as_object();
            if (!all.empty()) all.erase(all.begin());
        }
    }
};

std::string without(const std::multiset<std::string>& all, const std::multiset<std::string>& others)
{
    std::ostringstream lines;
    std::ranges::set_difference(all, others, std::ostream_iterator<std::string>(lines, "\n"));
    return lines.str();
}

void expectSame(const std::multiset<std::string>& seen, const std::multiset<std::string>& expected, const std::string& story)
{
    EXPECT_TRUE(seen == expected) << "seen:\n" << without(seen, expected) << "expected:\n" << without(expected, seen) << story;
}

}

TEST_F(StressTest, RandomTouchesWhileTheServersFail)
{
    for (const Round& round : rounds(2)) {
        start(round);
        logInLord(dice.oneIn(2));
        walkInto(round.scene, [this] { misbehave(); });
        for (int i = 0; i < 50; ++i) {
            if (dice.oneIn(8)) misbehave();
            touchAnything();
        }
        expectWayOn();
    }
}

// A new account from the creation of its role on. The player mostly follows the tutorial.
TEST_F(StressTest, LessonsWhileTheServersFail)
{
    for (const Round& round : rounds(1)) {
        start({round.number, "a newcomer"});
        renew("newcomer");
        switchTo("newcomer");
        bool skips = !dice.oneIn(3); // to a later reward of the tutorial, for which the role is not ready
        for (int i = 0; i < 100; ++i) {
            if (dice.oneIn(20)) misbehave();
            if (dice.oneIn(5)) {
                touchAnything();
            } else if (find("btnGo") && !find("alert")) {
                if (std::exchange(skips, false)) get<game::guide::GuideRewardModel>().setShow(1 + int(dice.below(2)));
                walk("btnGo");
            } else if (find("guide") && !game::Core::startGuide && !find("alert") && dice.oneIn(2)) {
                walk("guide");
            } else {
                touchOnward();
                step(0.75);
            }
        }
        expectWayOn();
    }
}

TEST_F(StressTest, SpoiledRepliesAndPushes)
{
    for (const Round& round : rounds(1)) {
        start(round);
        if (dice.oneIn(3)) spoils = [this](const std::string& route) { return route.starts_with("areasrv.") && dice.oneIn(6); };
        logInLord(true);
        const auto spoilSome = [this] { spoils = [this](const std::string&) { return dice.oneIn(2); }; };
        if (std::exchange(spoils, {}))
            walk(round.scene); // as far as a spoiled entry allows
        else
            walkInto(round.scene, spoilSome);

        const auto touches = [&] {
            spoilSome();
            for (int i = 0; i < 12; ++i) touchAnything();
        };
        if (dice.oneIn(3)) touches();
        std::vector<std::string> pushes = world.library.names("pushes");
        dice.shuffle(pushes);
        spoils = [](const std::string&) { return true; };
        for (const std::string& route : pushes) {
            servers.control({{"push", route}});
            step(dice.oneIn(8) ? 0.25 : 0);
            stage.layOut();
            if (dice.oneIn(25)) draw();
        }
        touches();
        expectWayOn();
        for (int i = 0; i < 3; ++i) { // other screens open on what the client believes now
            walk(dice.among(stress::scenes()));
            for (int touch = 0; touch < 4; ++touch) touchAnything();
            expectWayOn();
        }
    }
}

// The squire first visits the scenes of all rounds, while nobody else has used the client. After the lord has played, the squire must see
// just the same.
TEST_F(StressTest, NothingOfOneAccountShowsForTheNext)
{
    const std::vector<Round> all = rounds(2);
    std::map<std::string, std::multiset<std::string>> alone;
    for (const Round& round : all) {
        start(round);
        if (!alone.contains(round.scene)) alone[round.scene] = visitAsOther(round.scene);
    }
    for (const Round& round : all) {
        start(round);
        set(R"({"drop":{"data/chat":true,"areasrv.chatHandler.send":true}})"); // the public chat stays for the next account
        logInLord(false);
        const auto neverAskAgain = [this] {
            if (auto* alert = dynamic_cast<Container*>(find("alert")))
                for (DisplayObject* o : visible(*alert))
                    if (auto* check = dynamic_cast<ToggleButton*>(o)) check->setSelected(true);
        };
        EXPECT_TRUE(walk(round.scene, neverAskAgain)) << story();
        for (size_t left = dice.oneIn(2) ? dice.below(8) : 0; left > 0; --left) touchAnything();
        expectSame(visitAsOther(round.scene), alone[round.scene], story());
    }
}

// The connection is lost in the middle of a scene. It comes back the next day, when the role has been played on another device.
TEST_F(StressTest, AReconnectShowsWhatAFreshLoginDoes)
{
    for (const Round& round : rounds(2)) {
        start(round);
        set(R"({"drop":{"data/*":true}})");
        logInLord(false);
        luck.reset();
        walkInto(round.scene, [this] {
            if (dice.oneIn(2)) order({{"drop", json::object{{"data/*", true}, {"areasrv.*", true}}}});
        });
        for (size_t left = dice.oneIn(2) ? dice.below(8) : 0; left > 0; --left) touchAnything();
        order({{"cut", "now"}, {"drop", json::object{{"data/*", true}}}});
        playElsewhere();
        const json::object changed = world.accounts.state("1", "24");
        dice = stress::Dice();
        reconnect(1);
        const auto seen = visit(round.scene);

        set(R"({"drop":{"data/*":true}})");
        dice = stress::Dice();
        world.accounts.state("1", "24") = changed;
        logIn("1", 1);
        expectSame(seen, visit(round.scene), story());
    }
}

// A screen stands open while the day ends, with its limits used up. It must show the new day as a fresh login does.
TEST_F(StressTest, AScreenOpenOverMidnightShowsTheNewDay)
{
    constexpr double MINUTE = 1. / (24 * 60), EVENING = (11 * 60 + 59) * MINUTE; // 23:59, in days from the noon at which logins begin
    static const std::regex CHANGES(R"(areasrv\.(?!infoHandler|rankHandler|noteHandler|hostAchiveHandler|sysHandler))");
    // The temple keeps its boss, and a rank list its ranks, until they are opened again. Opening an activity panel puts its dot out.
    static const std::regex KEPT("xinyangshendian scr193455 (bossPic|profLimit|prop\\d)|paihangbang|activityInfo .* dot");
    const auto renewed = [](std::multiset<std::string> lines) {
        std::erase_if(lines, [](const std::string& line) { return std::regex_search(line, KEPT); });
        return lines;
    };
    for (const Round& round : rounds(2)) {
        start(round);
        set(R"({"drop":{"data/farm":true,"data/chat":true,"data/post":true,"data/skillPoint":true}})");
        renew("1");
        playElsewhere();
        dice = stress::Dice();
        logIn("1", EVENING);
        luck.reset();
        served.clear();
        walk(round.scene);
        if (std::regex_search(served, CHANGES)) continue; // the walk would do it again
        step(90);
        const auto seen = sight();

        dice = stress::Dice();
        logIn("1", EVENING + 2 * MINUTE);
        luck.reset();
        served.clear();
        walk(round.scene);
        if (std::regex_search(served, CHANGES)) continue; // a limit kept the first walk from it
        step(20);                                         // a notice goes by itself
        expectSame(renewed(seen), renewed(sight()), story());
    }
}

// Replies take up to 3 s, pushes up to 1.5 s, and some overtake others. Once all is calm the player must see what a fresh login shows.
TEST_F(StressTest, DeedsAtThePaceOfAPhone)
{
    for (const Round& round : rounds(1)) {
        start(round);
        set(R"({"drop":{"data/*":true}})");
        logInLord(true);
        order({{"pace",
                {{"replies", {80, 3000}}, {"pushes", {20, 1500}}, {"order", dice.oneIn(2) ? "pushes" : "route"}, {"seed", round.number}}}});
        for (int i = 0; i < 10; ++i) actIn(dice.among(stress::places()));
        step(30); // the lines about what the player has taken off rise one after the other
        order({{"pace", json::object()}});
        leave();

        const json::object played = world.accounts.state("1", "24");
        const auto seen = tour();
        world.accounts.state("1", "24") = played;
        logIn("1");
        const auto expected = tour();
        for (size_t i = 0; i < seen.size(); ++i) expectSame(seen[i], expected[i], stress::places()[i].way);
        if (seen != expected) std::cout << story();
    }
}

// A quick player opens a place as soon as the main screen shows. It must show the same when it is opened again later.
TEST_F(StressTest, PlacesRightAfterALogin)
{
    for (const Round& round : rounds(1))
        for (const int pace : {300, 600, 1500}) {
            const std::string& way = stress::places()[round.number % stress::places().size()].way;
            start({round.number, way});
            set(R"({"drop":{"data/*":true}})");
            renew("1");
            order({{"pace", {{"replies", {pace, pace}}, {"pushes", {pace, pace}}}}});
            switchTo("1");
            walk("btnStart");
            const std::string button = way.substr(0, way.find(' ')); // one may show only once the player's data have come
            for (int i = 0; i < 240 && !(root->activeId().empty() && find(button)); ++i) step(0.125);
            const auto visit = [&] {
                luck.reset();
                world.dice.seed(1);
                EXPECT_TRUE(walk(way)) << story();
                step(10);
                auto seen = sight();
                std::erase_if(seen, [](const std::string& line) { // dots, which a touch puts out and a late list lights
                    return line.starts_with("stage main ") && line.ends_with(" dot ");
                });
                leave();
                return seen;
            };
            const auto early = visit();
            step(10);
            expectSame(early, visit(), story());
            order({{"pace", json::object()}});
        }
}

TEST_F(StressTest, AQuickNewcomerIsLedToTheFirstReward)
{
    start({0, "a newcomer"});
    renew("newcomer");
    order({{"pace", {{"replies", {600, 600}}, {"pushes", {600, 600}}}}});
    switchTo("newcomer");
    for (int i = 0; i < 240 && !find("btn204435"); ++i) { // the button of the welcome panel
        if (!touchOnward()) step(0.25);
        step(0.25);
    }
    EXPECT_TRUE(walk("btn204435 btnGo")) << story();
    order({{"pace", json::object()}});
}
