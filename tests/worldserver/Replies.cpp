/*
 * Sends requests to the scripts of the sample world as a client would and checks replies, pushes
 * and the stored role. run() executes a route on the fixture's state, which keeps the changes for
 * the next call, while see() and amount() evaluate expressions on the same state. Tests may
 * prepare a case by writing into the state directly, then send their requests and compare what was
 * told with what is held. Where time matters they replace hooks.now, and running entry again then
 * stands for a return after an absence.
 */
#include "world/server/Battle.h"
#include "world/server/Hooks.h"
#include "world/server/Script.h"
#include "world/server/Values.h"
#include "world/server/World.h"
#include <gtest/gtest.h>

namespace json = boost::json;
using namespace world;

namespace
{

// Holds a world and the role of user 1 on host 24, the lord, whom a test plays unless it assigns
// another role to state.
struct Replies : testing::Test {
    World world{REPLIES, PACKAGE, ""};
    json::object state = world.accounts.state("1", "24");
    // The hooks are global and a test's clock may refer to a local variable of that test, so they
    // must not outlast it.
    ~Replies() override { hooks = {}; }

    Outcome run(const std::string& route, const json::value& request)
    {
        // A new script for each call, but on the same state, so that requests build on one
        // another. names holds the name that is taken, which checkName refuses with 1102.
        Script script(world.library, state, world.dice);
        script.bind("request", request);
        script.bind("names", json::array{"云舟"});
        return script.run(route);
    }
    // Gives JSON text: a string comes back with its quotes, a missing member as null.
    std::string see(const std::string& expression) { return json::serialize(Scope(world.library, state, world.dice).evaluate(expression)); }
    double amount(const std::string& expression) { return number(Scope(world.library, state, world.dice).evaluate(expression)); }
};

// A space follows the last route too, so the expected texts end with one.
std::string routes(const Outcome& outcome)
{
    std::string result;
    for (const auto& push : outcome.pushes) result += push.route + " ";
    return result;
}

/// What is left of a body that went by schema: truth values are numbers there, and empty lists are not written.
json::value plain(const json::value& value)
{
    if (value.is_bool()) return value.get_bool() ? 1 : 0;
    if (value.is_array()) {
        json::array result;
        for (const auto& element : value.get_array()) result.push_back(plain(element));
        return result;
    }
    if (!value.is_object()) return value;
    json::object result;
    // An empty list is left out if it stands under a key; one inside another list stays.
    for (const auto& [key, inner] : value.get_object())
        if (inner != json::array()) result[key] = plain(inner);
    return result;
}

}

TEST_F(Replies, EveryExampleIsGranted)
{
    for (const auto& route : world.library.names("")) {
        SCOPED_TRACE(route);
        // The role is fresh for each route, since an earlier example may have spent what this one
        // needs. createPlayer gets a user without a role.
        state = world.accounts.state(route.ends_with("createPlayer") ? "new" : "1", "24");
        const auto outcome = run(route, world.library.get(route).at("example"));
        EXPECT_EQ(outcome.reply.at("code"), 200) << json::serialize(outcome.reply);
        // Steps that the reply puts off are run at once, without their delay, and must succeed as
        // well.
        for (const auto& later : outcome.later) EXPECT_EQ(run(later.file, nullptr).reply.at("code"), 200);
    }
}

TEST_F(Replies, EveryPushHasABodyThatItsSchemaCarries)
{
    for (const auto& route : world.library.names("pushes")) {
        SCOPED_TRACE(route);
        const auto body = Script(world.library, state, world.dice).sample(route).as_object();
        EXPECT_FALSE(body.empty());
        for (const auto& [key, value] : body) EXPECT_FALSE(value.is_null()) << key;
        if (!world.serverBodies.has(route)) continue;
        // The body goes through the schema and back, and what returns must equal the original
        // after plain(), so a field that the schema lacks or carries as another type is found.
        EXPECT_EQ(json::value(world.serverBodies.read(route, world.serverBodies.write(route, body))), plain(body));
    }
}

TEST_F(Replies, ExpressionsFindWhatTheyName)
{
    // Unknown names give null, which adds as 0, and 1 / 0 gives 0; what throws is broken syntax or
    // an unknown function. slice() counts from 1 and stops at the end: places 4 to 9 of five
    // numbers give 4 and 5.
    const std::pair<const char*, const char*> cases[] = {
        {"(1 + 2 * 3 - 4 / 8) * 2", "13"},
        {"(1 + 2) * 3 % 4", "1"},
        {"-player.level + 70", "0"},
        {"player.nothing", "null"},
        {"nobody.at.all + 1", "1"},
        {"player.maxExp", "140000"},
        {"heroes[20 + 3].heroId + '!'", "\"23!\""},
        {"heroes['23'].runes[1]", "912002"},
        {"not player.vip or player.level >= 43 and player.gold != 0", "true"},
        {"if(held(810205) > 11, 'many', 'few')", "\"many\""},
        {"join(1, nothing, range(2))", "[1,1,2]"},
        {"slice(range(5), 4, 9)", "[4,5]"},
        {"length('云舟') + length(farmHeroes)", "6"},
        {"sum(pick(heroes, farmHeroes), 'heroStar')", "16"},
        {"has(player.headIcons, 8)", "true"},
        {"1 / 0", "0"},
    };
    for (const auto& [expression, value] : cases) EXPECT_EQ(see(expression), value) << expression;
    for (const char* broken : {"", "1 +", "player.", "(1", "'a", "1 2", "what(1)"}) EXPECT_THROW(see(broken), std::runtime_error) << broken;
}

TEST_F(Replies, PricesComeFromTheTables)
{
    // Without the tables the checks below would fail one after another for the same reason, so the
    // test stops here.
    ASSERT_FALSE(world.library.tables.rows("ItemSource").empty()) << "the package is missing";
    EXPECT_EQ(see("row('PropHeroStar', 'heroCardId', 21, 'heroStar', 3).mainProp"), "3");
    EXPECT_EQ(see("row('growupbase', 'growUpId', 401, 'level', 2).growUpId"), "401");
    EXPECT_NE(see("rows('ActiveDetail', 'id', 10102)"), "[]");
    EXPECT_EQ(see("row('ItemSource', 'id', 1)"), "null");
    const auto price = number(json::parse(see("row('PropHeroWonderLevel', 'heroId', 21, 'wonderLevel', 6).costCoin")));
    // The silver has to be read before the request spends it; the difference must be the price in
    // the row, to the coin.
    const auto coin = number(json::parse(see("player.coin")));
    run("areasrv.heroHandler.upgradeWonderLevel", {{"heroId", 21}});
    // A price of 0 would let the next check pass although nothing was paid.
    EXPECT_GT(price, 0);
    EXPECT_EQ(see("player.coin"), std::to_string(static_cast<int>(coin - price)));
}

TEST_F(Replies, SkillsRiseAsFarAsTheSilverGoes)
{
    const std::pair<const char*, json::value> cases[] = {
        {"areasrv.playerHandler.upgradeSkill", {{"profession", 11}, {"skinId", 1101}, {"skillId", 114}, {"upgradeCount", 9}}},
        {"areasrv.heroHandler.upgradeSkill", {{"heroId", 22}, {"skillId", 151}, {"upgradeCount", 9}}}};
    for (const auto& [route, request] : cases) {
        // Nine lessons are asked for, but 20,000 silver must not suffice for them. With all nine,
        // 27 of the 36 points would be left, with none 36, so a number between shows that one to
        // eight were taught.
        state["player"].as_object()["coin"] = 20000;
        state["player"].as_object()["skillPoint"] = 36;
        EXPECT_EQ(run(route, request).reply.at("code"), 200) << route;
        EXPECT_TRUE(amount("player.skillPoint") > 27 && amount("player.skillPoint") < 36 && amount("player.coin") >= 0) << route;
    }
}

TEST_F(Replies, ATrainedSkillNeverFallsBehindAnUntrainedOne)
{
    state = world.accounts.state("new", "24");
    run("connector.entryHandler.createPlayer", {{"name", "明川"}});
    // Levels 1 to 4 take 2,000, 4,000, 6,000 and 8,000, together the 20,000 given here, so
    // data/levels brings the player to level 5 exactly.
    state["player"].as_object()["exp"] = 20000;
    run("data/levels", nullptr);
    run("areasrv.heroHandler.useExpPotion", {{"heroId", 24}, {"expPotionList", {{{"typeId", 890001}, {"itemCount", 10}}}}});
    EXPECT_EQ(see("join(heroes[24].level, player.level)"), "[3,5]");
    EXPECT_EQ(see("join(heroes[24].skillLevelQ, professions[11].skillLevelQ)"), "[1,1]") << "only lessons raise a skill";
}

TEST_F(Replies, NoPotionRaisesAHeroAboveThePlayer)
{
    // The player's level 20 is the ceiling: nine potions take the hero from 18 to 20 and no
    // further, and the next request is refused.
    state["player"].as_object()["level"] = 20;
    state["player"].as_object()["peakLevel"] = 0;
    const auto drink = [&] {
        return run("areasrv.heroHandler.useExpPotion", {{"heroId", 36}, {"expPotionList", {{{"typeId", 890003}, {"itemCount", 9}}}}});
    };
    EXPECT_EQ(drink().reply.at("code"), 200);
    EXPECT_EQ(see("join(heroes.36.level, heroes.36.exp)"), "[20,53000]") << "from level 18";
    EXPECT_EQ(drink().reply.at("code"), 500);
}

TEST_F(Replies, WhatChangesIsAnnounced)
{
    const auto bought = run("areasrv.shopHandler.buyBagCell", {});
    EXPECT_EQ(routes(bought), "onGoldChanged onPlayerBaseInfoChanged ");
    EXPECT_EQ(bought.pushes[0].body, (json::value{{"gold", 12870}}));
    // Taking the piece apart tells of three things, in this order: the material that was
    // recounted, the silver, and the piece that is gone.
    EXPECT_EQ(routes(run("areasrv.itemHandler.departItem", {{"itemList", {{{"itemId", 5036}, {"itemCount", 1}}}}})),
              "onRecountItem onCoinChanged onRemoveItem ");
    EXPECT_EQ(see("bag[5036]"), "null");
    run("areasrv.heroHandler.upgradeWingQuality", {{"heroId", 22}, {"autoBuy", 0}});
    EXPECT_EQ(see("heroes.22.wingPos"), "3") << "the new wings are worn";
}

TEST_F(Replies, EachKindOfGainIsListedOnce)
{
    const json::value pieces{{{"itemId", 5035}, {"itemCount", 1}}, {{"itemId", 5036}, {"itemCount", 1}}};
    // Two pieces are taken apart in one request. Their gains are added up by kind, so there are
    // two rows and not four.
    const auto gains = run("areasrv.itemHandler.departItem", {{"itemList", pieces}}).reply.at("getItems").as_array();
    ASSERT_EQ(gains.size(), 2u);
    EXPECT_EQ(gains[0].at("itemCount"), 6) << "lamp oil, three from each piece";
    EXPECT_EQ(gains[1].at("itemCount"), 600) << "silver";
}

TEST_F(Replies, ARefusalChangesNothing)
{
    // The diamonds would be there, the tickets are not.
    state["bag"] = json::object();
    // A copy, not a reference: the comparison after the refusal covers the whole role, so nothing
    // may stay spent when one condition is not met.
    const auto before = state;
    const auto refused = run("areasrv.shopHandler.buyTreasureBay", {{"treasureBayIdx", 5}, {"openNum", 10}});
    EXPECT_EQ(refused.reply, (json::object{{"code", 500}, {"subCode", 1330}}));
    EXPECT_TRUE(refused.pushes.empty());
    EXPECT_EQ(state, before);
    EXPECT_EQ(run("connector.entryHandler.checkName", {{"name", "云舟"}, {"hostid", "24"}}).reply.at("subCode"), 1102);
    // A negative number could turn the price into a gain, so it must be refused.
    EXPECT_EQ(run("areasrv.shopHandler.buyItem", {{"buyIdx", 890001}, {"buyNum", -5}, {"useCoin", 0}}).reply.at("code"), 500);
}

TEST_F(Replies, AnExchangeHasItsDailyLimit)
{
    const auto exchange = [&](int count) {
        return run("areasrv.itemHandler.exchangeItem", {{"exchangeId", 101}, {"itemCount", count}}).reply.at("code");
    };
    // 5 would make 7 and is refused as a whole, not cut down to 4. The 4 then make the 6 full, so
    // that even 1 is too many.
    EXPECT_EQ(exchange(5), 500) << "2 of 6 are used";
    EXPECT_EQ(exchange(4), 200);
    EXPECT_EQ(exchange(1), 500);
}

TEST_F(Replies, TrainingHasItsLimits)
{
    auto& hero = state["heroes"].at("23").as_object();
    hero["heroStar"] = 9;
    EXPECT_EQ(run("areasrv.heroHandler.upgradeStar", {{"heroId", 23}}).reply,
              (json::object{{"code", 500}, {"subCode", 1628}, {"needTotalExceedStar", 5}}));
    EXPECT_EQ(run("areasrv.heroHandler.upgradeDevilFruit", {{"heroId", 36}, {"fruitId", 5}, {"num", 11}}).reply.at("code"), 500);

    const auto polish = [&] {
        return run("areasrv.playerHandler.rebuiltEquip", {{"itemId", 5400}, {"lockProp", json::array()}}).reply.at("code");
    };
    // One polish is left, so the first request succeeds and the second must fail.
    state["bag"].at("5400").as_object()["info"] = {{"pos", 1}, {"rebuiltCount", 49}, {"addProp", {{"armor", 9}}}}; // of 50
    EXPECT_EQ(polish(), 200);
    EXPECT_EQ(polish(), 500);

    // The second request finds the place taken and must not use up the other piece.
    for (int requests = 0; requests < 2; ++requests) run("areasrv.heroHandler.equipUpByPosList", {{"heroId", 24}, {"posList", {2}}});
    EXPECT_EQ(see("held(heroes.24.equip2)"), "1") << "of two";

    const auto read = [&] { return run("areasrv.itemHandler.useItem", {{"typeId", 810078}, {"itemCount", 5}}).reply.at("code"); };
    // At peak level 200 there is nothing left to gain, so the request is refused and the five
    // items stay. One point of experience short of the last level, it must succeed and end at 200.
    state["player"].as_object()["peakLevel"] = 200;
    EXPECT_EQ(read(), 500);
    EXPECT_EQ(see("held(810078)"), "5");
    state["player"].as_object()["peakLevel"] = 199;
    state["player"].as_object()["peakExp"] = see("row('ExpPeakPlayer', 'id', 199).exp - 1");
    EXPECT_EQ(read(), 200);
    EXPECT_EQ(see("player.peakLevel"), "200");

    state["player"].as_object()["skillPoint"] = 49; // of 50
    // The next run finds the points at their limit of 50 and must add none.
    EXPECT_EQ(routes(run("data/skillPoint", nullptr)), "onRestSPInterval onSkillPointChanged ");
    run("data/skillPoint", nullptr);
    EXPECT_EQ(see("player.skillPoint"), "50");
}

TEST_F(Replies, EachPieceOfEquipmentMakesAHeroStrongerAndSoDoesTheAdvanceThatUsesThemUp)
{
    double power = amount("heroes.24.powerDamage"), penetration = amount("heroes.24.addBreakArmorDamage");
    // Compares the hero that the push tells with the values of the step before, then keeps the new
    // ones for the next step. ASSERT_TRUE leaves this lambda and not the test, so later steps run
    // even if one push is missing.
    const auto expectStronger = [&](const std::string& route, const json::value& request) {
        SCOPED_TRACE(route + json::serialize(request));
        json::value told;
        for (const auto& push : run(route, request).pushes)
            if (push.route == "onHeroFightPropChanged") told = push.body.at("hero");
        ASSERT_TRUE(told.is_object());
        EXPECT_GT(number(told.at("powerDamage")), power);
        // Penetration may stand still in a step, but it must not fall.
        EXPECT_GE(number(told.at("addBreakArmorDamage")), penetration);
        power = number(told.at("powerDamage"));
        penetration = number(told.at("addBreakArmorDamage"));
    };
    for (const int slot : {2, 3, 4}) expectStronger("areasrv.heroHandler.equipUpByPosList", {{"heroId", 24}, {"posList", {slot}}});
    // The advance consumes the pieces that were just put on, so its own gain must outweigh what
    // they gave.
    expectStronger("areasrv.heroHandler.upgradeQuality", {{"heroId", 24}});
}

TEST_F(Replies, EachRuneGivesAHeroWhatItPromises)
{
    const std::pair<int, const char*> runes[] = {{3, "addBreakArmorDamage"},
                                                 {3, "addBreakResistDamage"},
                                                 {4, "decBreakArmorDamage"},
                                                 {4, "decBreakResistDamage"},
                                                 {5, "realDamage"},
                                                 {6, "addPhysics"},
                                                 {6, "addHoly"},
                                                 {7, "bangRate"},
                                                 {8, "bangDamage"}};
    for (const auto& [slot, attribute] : runes) {
        SCOPED_TRACE(attribute);
        // The rune for slot 3 is 913005, the one for slot 8 is 918005.
        const int rune = 910005 + 1000 * slot;
        // Runes are cleared for each attribute so that the one before does not count in the start
        // value. worn refers into the state, so the rune set below is seen by the next amount()
        // without a request.
        auto& worn = state["heroes"].at("24").as_object()["runes"] = json::array{0, 0, 0, 0, 0, 0, 0, 0};
        const double before = amount(std::string("heroes.24.") + attribute);
        worn.as_array()[size_t(slot - 1)] = rune;
        const double promised = amount("row('ItemRune', 'id', " + std::to_string(rune) + ")." + attribute);
        // If the row promised nothing, the comparison below would pass without testing anything.
        EXPECT_GT(promised, 0);
        EXPECT_NEAR(amount(std::string("heroes.24.") + attribute), before + promised, 1e-9);
    }
}

TEST_F(Replies, EachAttributeRisesByWhatIsPromised)
{
    state["heroes"].at("34").as_object()["wonderLevel"] = 19; // 20 levels bring critical damage, and 10 stars take less damage
    state["heroes"].at("34").as_object()["wingStar"] = 9;
    state["growUps"].at("501").as_object()["curVal"] = 10000; // the next blessing brings a level
    // The deeds run in this order on one state: the second takes off the piece that the first put
    // on, hence 0.024 and then -0.024. promised is the difference that the deed makes, not the
    // value reached.
    const struct {
        const char* route;
        json::value request;
        const char* attribute;
        double promised;
    } deeds[] = {
        {"areasrv.playerHandler.equipUp", {{"itemId", 5400}, {"profession", 11}}, "professions.11.bangRate", 0.024},
        {"areasrv.playerHandler.equipDown", {{"pos", 1}, {"profession", 11}}, "professions.11.bangRate", -0.024},
        {"areasrv.heroHandler.upgradeDevilFruit", {{"heroId", 23}, {"fruitId", 5}, {"num", 5}}, "heroes.23.bangRate", 0.005},
        {"areasrv.heroHandler.upgradeDevilFruit", {{"heroId", 23}, {"fruitId", 1}, {"num", 5}}, "heroes.23.propStre", 10},
        {"areasrv.heroHandler.upgradeWonderLevel", {{"heroId", 34}}, "heroes.34.bangDamage", 0.2},
        {"areasrv.heroHandler.upgradeWingStar", {{"heroId", 34}}, "heroes.34.decDamageRate", 0.02},
        {"areasrv.growUpHandler.riseGrowUp", {{"growUpId", 501}, {"autoBuy", 0}}, "professions.13.addBreakArmorDamage", 2},
    };
    for (const auto& [route, request, attribute, promised] : deeds) {
        SCOPED_TRACE(std::string(route) + " " + attribute);
        const double before = amount(attribute);
        EXPECT_EQ(run(route, request).reply.at("code"), 200);
        EXPECT_NEAR(amount(attribute) - before, promised, 1e-9);
    }
    EXPECT_EQ(see("professions.13.addFire"), "0") << "without a number, the client would keep the old one";
    // The client shows what these rows tell.
    EXPECT_EQ(amount("professions.13._blessing.addBreakArmorDamage"),
              amount("player._artifacts * row('growupplayer', 'gi', 501, 'lv', 1).aa"));
    EXPECT_EQ(amount("heroes.36._blessing.addAbsBangDamage"),
              amount("player._artifacts * row('growuphero', 'growUpId', 501, 'level', 1).addAbsBangDamage"));
}

TEST_F(Replies, AStrengthenedPlaceAndANewWeaponShowInANewcomersPower)
{
    state = world.accounts.state("new", "24");
    run("connector.entryHandler.createPlayer", {{"name", "明川"}});
    state["player"].as_object()["level"] = 10;
    const std::pair<const char*, json::value> deeds[] = {{"areasrv.growUpHandler.riseGrowUps", {{"growUps", {401}}, {"autoBuy", 0}}},
                                                         {"areasrv.playerHandler.equipUp", {{"itemId", 5008}, {"profession", 11}}}};
    for (const auto& [route, request] : deeds) {
        // Read anew for each deed, so that the weapon has to add something on top of the
        // strengthened place.
        const double before = amount("professions.11.powerDamage");
        EXPECT_EQ(run(route, request).reply.at("code"), 200);
        EXPECT_GT(amount("professions.11.powerDamage"), before) << route;
    }
}

TEST_F(Replies, TheFarmRaisesANewcomersLevelAndBoxes)
{
    state = world.accounts.state("new", "24");
    run("connector.entryHandler.createPlayer", {{"name", "明川"}});
    // The loop stops after 100 battles, so a farm that gives no experience fails the test instead
    // of running forever.
    for (int battles = 0; battles < 100 && see("player.level") == "1"; ++battles) run("data/farm", nullptr);
    EXPECT_EQ(see("player.level"), "2");
    EXPECT_EQ(run("areasrv.playerHandler.quickFarm", {}).reply.at("subCode"), 1601);
    state["player"].as_object()["vip"] = 1;
    state["farmForm"] = 16 / 9.;                // the farm has beaten every monster of late
    run("areasrv.playerHandler.quickFarm", {}); // brings 164,267 experience; to leave a level takes 2,000 times its number
    // From level 2 on, the levels up to 12 take 2,000 * (2 + ... + 12) = 154,000. The rest stays
    // on level 13, which would take 26,000 to leave.
    EXPECT_EQ(see("join(player.level, activities[990021].curVal, activities[990011].curVal)"), "[13,13,0]");

    // Leaving level 69 takes 138,000 of the million. The other 862,000 count for the peak levels:
    // two are reached and 301,200 stay over.
    for (const auto& [member, value] : {std::pair{"vip", 0}, {"level", 69}, {"exp", 1000000}}) state["player"].as_object()[member] = value;
    run("data/levels", nullptr);
    EXPECT_EQ(see("join(player.level, player.vip, player.peakLevel, player.peakExp)"), "[70,1,2,301200]");
}

TEST_F(Replies, FromLevel70OnTheFarmCountsForThePeakLevel)
{
    const double peak = number(state["player"].at("peakExp"));
    for (int battles = 0; battles < 10; ++battles) run("data/farm", nullptr);
    const double fought = number(state["player"].at("peakExp"));
    EXPECT_GT(fought, peak);
    const double quick = number(run("areasrv.playerHandler.quickFarm", {}).reply.at("rewardQF").at("exp"));
    // At level 70 nothing remains in exp; what the ten battles and the quick one gave stands in
    // peakExp, and as it does not fill the level, the peak level is still 20.
    EXPECT_EQ(see("join(player.exp, player.peakLevel, player.peakExp)"), json::serialize(json::array{0, 20, numeric(fought + quick)}));

    state["player"].as_object()["exp"] = 1e12; // a role may have collected this before it counted for the peak level
    EXPECT_LT(run("data/levels", nullptr).pushes.size(), 10u) << "told once, not for each level";
    EXPECT_EQ(see("join(player.exp, player.peakLevel)"), "[0,200]");
}

TEST_F(Replies, ANewTeamFightsOnceItsSearchIsOver)
{
    int64_t now = 1750000000000;
    // The clock stands still unless the test moves it, so the delays below are exact to the
    // millisecond.
    hooks.now = [&now] { return now; };
    run("data/farm", nullptr);
    const double search = amount("farmSearch");
    // A change of the team puts off one step, the next battle, by a delay in seconds. Anything but
    // one step gives -1, which fits none of the comparisons.
    const auto millisecondsLeft = [&] {
        const auto next = run("areasrv.playerHandler.changeFarmHero", {{"heroIdList", {23, 24, 0, 0}}}).later;
        return next.size() == 1 ? next[0].seconds * 1000 : -1;
    };
    ASSERT_GE(search, 1000);
    EXPECT_EQ(millisecondsLeft(), search) << "the old team's battle has ended";
    now += 600;
    EXPECT_EQ(millisecondsLeft(), search - 600) << "the search goes on";
    // Long after the search the delay is 0 and not negative.
    now += 60000;
    EXPECT_EQ(millisecondsLeft(), 0);
}

TEST_F(Replies, TheFarmHasEquipmentForEveryLevelProfessionAndPlaceWhileTheBagHasRoom)
{
    // The test takes two expressions out of the farm's script, one that decides whether a piece is
    // found and one that makes it, and evaluates them with chosen values instead of waiting for
    // luck in whole battles.
    const auto& finds = world.library.get("data/farm").at("then").at("let");
    Scope scope(world.library, state, world.dice);
    auto& player = state["player"].as_object();
    const auto comes = [&](bool golden, int room) {
        // The bag gets exactly `room` free cells. A find is a matter of chance, so up to 100 tries
        // decide whether it can come at all.
        player["bagNum"] = state["bag"].as_object().size() + room;
        scope.bind("golden", golden);
        for (int i = 0; i < 100; ++i)
            if (truth(scope.fill(finds.at("piece")))) return true;
        return false;
    };
    // Ordinary pieces need more than 20 free cells, golden ones more than 10.
    EXPECT_TRUE(comes(false, 21) && !comes(false, 20) && comes(true, 11) && !comes(true, 10));

    scope.bind("piece", true);
    for (const int level : {1, 9, 10, 69, 70})
        for (const int profession : {11, 12, 13})
            for (int place = 1; place <= 12; ++place) {
                player["level"] = level;
                player["profession"] = profession;
                scope.bind("place", place);
                const auto piece = scope.complete(scope.fill(finds.at("find")));
                SCOPED_TRACE(json::serialize(piece));
                EXPECT_EQ(piece.at("info").at("pos"), place);
                // Whole division rounds down to tens: 69 gives 60, while 1 and 9 give 0, which
                // becomes level 1.
                EXPECT_EQ(piece.at("level"), std::max(1, level / 10 * 10));
                scope.bind("found", piece);
                const auto wearer = number(scope.evaluate("row('ItemPlayer', 'id', found.typeId).needProfession"));
                // Equipment with needProfession 0 fits any wearer.
                EXPECT_TRUE(wearer == 0 || wearer == profession);
            }
}

TEST_F(Replies, TheFarmDecomposesWhatTheSettingsSayAndDropsDarkGoldThatCanBePolished)
{
    for (const char* part : {"heroes", "growUps", "tasks", "worn"}) state[part] = json::object(); // unneeded here, and they take time
    state["player"].as_object()["bagNum"] = 200;
    run("areasrv.playerHandler.setFarmAutoDepart", {{"farmDepartItems", {{{"type", 41}, {"quality", 3}}}}});
    json::value piece;
    bool decomposed = false;
    // Goes on until a piece was taken apart and a piece of type 41 was kept, the latter for the
    // polish at the end. The limit of 2,000 battles ends the search if one of them fails to come.
    for (int battles = 0; battles < 2000 && (!decomposed || piece.is_null()); ++battles) {
        const double coin = number(state["player"].at("coin")), stones = number(json::parse(see("held(800001)")));
        double kind = 0;
        for (const auto& push : run("data/farm", nullptr).pushes) {
            // kind must be known before the reward is judged, so onFarmMobs has to come ahead of
            // onFarmReward among the pushes.
            if (push.route == "onFarmMobs") kind = number(push.body.at("mobs").at(0).at("kindType"));
            if (push.route == "onNewItem" && push.body.at("itemData").at("type") == 41) piece = push.body.at("itemData");
            if (push.route != "onFarmReward") continue;
            const auto& told = push.body.at("reward");
            EXPECT_EQ(number(state["player"].at("coin")), coin + number(told.at("coin")));
            // A fight alone brings less than 2,013 silver for each unit of kindType plus 100; with
            // more, the settings have taken a piece apart, which also adds three stones.
            if (number(told.at("coin")) < 2013 * kind + 100) continue;
            decomposed = true;
            EXPECT_EQ(see("held(800001)"), json::serialize(numeric(stones + 3)));
        }
    }
    ASSERT_TRUE(decomposed && piece.is_object());
    EXPECT_EQ(piece.at("quality"), 6);
    EXPECT_EQ(run("areasrv.playerHandler.rebuiltEquip", {{"itemId", piece.at("itemId")}, {"lockProp", json::array()}}).reply.at("code"),
              200);
}

TEST_F(Replies, ABattleOfTheFarmGivesWhatItTellsWithTheShareOfTheVipLevel)
{
    state["player"].as_object()["level"] = 1;
    json::object fight, told;
    // Battles that tell no experience are passed over, and the first report that has some ends the
    // loop.
    while (told.empty() || told["exp"] == 0)
        for (const auto& push : run("data/farm", nullptr).pushes) {
            if (push.route == "onFarmMobs") fight = push.body.at("mobs").at(0).as_object();
            if (push.route == "onFarmReward") told = push.body.at("reward").as_object();
        }
    // The 15 percent of the VIP level turn 100 for a unit of kindType into 115.
    EXPECT_EQ(number(told["exp"]), 115 * number(fight["kindType"]));
    // 8,650,000 is the silver at the start, so battles that were passed over must have brought
    // none.
    EXPECT_EQ(see("player.coin - 8650000"), json::serialize(told["coin"]));
}

TEST_F(Replies, TheReputationCanBeRaisedToItsTop)
{
    EXPECT_GT(amount("sum(rows('Task'), 'rewardHonor')"), amount("sum(rows('growupbase', 'growUpId', 200), 'param1')"));
    // A task may ask for no more than the world has, counted in rows: 505 for heroes at their
    // first star, the others for floors.
    const std::pair<int, const char*> ends[] = {
        {505, "rows('PropHeroStar', 'heroStar', 1)"},
        {705, "rows('InsEmeraldDream', 'fightMode', 1002)"},
        {805, "rows('InsEmeraldDream', 'fightMode', 1003)"},
        {905, "rows('InsEmeraldDream', 'fightMode', 1004)"},
        {1005, "rows('InsSaviorTower')"},
    };
    for (const auto& [task, there] : ends)
        EXPECT_LE(amount("row('Task', 'id', " + std::to_string(task) + ").targetVal"), amount("length(" + std::string(there) + ")"))
            << task;

    // A rise makes every fighter stronger, and the server pushes the new power of each.
    const auto power = [&] { return std::array{amount("professions.12.powerDamage"), amount("heroes.36.powerDamage")}; };
    const auto before = power();
    state["player"].as_object()["honor"] = 1000;
    std::map<std::string, double> told;
    for (const auto& push : run("areasrv.growUpHandler.riseGrowUp", {{"growUpId", 200}, {"autoBuy", 0}}).pushes)
        if (push.route == "onPlayerFightPropChanged" || push.route == "onHeroFightPropChanged") {
            const auto& fighter = push.body.at(push.route == "onHeroFightPropChanged" ? "hero" : "player");
            // Of several pushes for one fighter the last counts.
            told[text(fighter.at("entityId"))] = number(fighter.at("powerDamage"));
        }
    EXPECT_GT(power(), before);
    EXPECT_EQ((std::array{told["12"], told["36"]}), power());
    // The three professions and all heroes are told, not just the two that are compared.
    EXPECT_EQ(told.size(), 3 + state["heroes"].as_object().size());

    // The last rise, from 199, costs 9,000 - 5,995 = 3,005 honor. The second request is refused at
    // the top and must leave level and honor as they are, so both rounds see the same state.
    state["growUps"].at("200").as_object()["level"] = 199;
    state["player"].as_object()["honor"] = 9000;
    for (const json::object& answer : {json::object{{"code", 200}}, {{"code", 500}, {"subCode", 1325}}}) {
        EXPECT_EQ(run("areasrv.growUpHandler.riseGrowUp", {{"growUpId", 200}, {"autoBuy", 0}}).reply, answer);
        EXPECT_EQ(see("join(growUps.200.level, player.honor)"), "[200,5995]");
    }
}

TEST_F(Replies, WhoeverBeganEarlierGetsWhatHeLacks)
{
    state = world.accounts.state("1", "9");
    // Builds an old role that has just one instance, one skin and two tasks. Entering must add
    // what is missing and leave what is there: the 4 used tickets and the skin level 2 are still
    // found afterwards.
    state["instances"] = {{"1009", {{"like", "instance"}, {"instanceTypeId", 1009}, {"useTickets", 4}}}};
    state["skins"] = {{"1100", {{"skinId", 1100}, {"level", 2}}}};
    state["tasks"] = {{"203", {{"taskId", 203}, {"isGetted", 0}, {"curVal", 4}}},
                      {"305", {{"taskId", 305}, {"isGetted", 0}, {"curVal", 9999}}}};
    state["player"].as_object()["vipMoney"] = 9999;
    const auto enter = [&] { run("connector.entryHandler.entry", {{"uid", "1"}, {"hostid", "9"}, {"platformId", 0}}); };
    enter();
    EXPECT_EQ(see("join(instances.1009.useTickets, instances.1001.totalTickets, instances.1012.totalTickets)"), "[4,3,3]");
    EXPECT_EQ(see("join(skins.1100.level, skins.1103.level, skins.1300.level)"), "[2,0,1]");
    EXPECT_EQ(see("join(activities.10101.curVal, activities.10103.curVal, activities.990021.curVal, length(activities))"), "[1,2,9,5]");
    // join() leaves out what is missing: task 301 gives no number because 305, of the same kind,
    // is already there, so three ids follow the length 10.
    const char* TASKS = "join(length(tasks), tasks.203.taskId, tasks.301.taskId, tasks.801.taskId, tasks.901.taskId)";
    EXPECT_EQ(see(TASKS), "[10,203,801,901]");
    // 305 is the last of its kind. Once its reward is taken, another entry must not start the kind
    // again at 301, and there is no 306 to claim.
    EXPECT_EQ(run("areasrv.taskHandler.getTaskReward", {{"taskId", 305}}).reply.at("code"), 200);
    enter();
    EXPECT_EQ(see(TASKS), "[10,203,801,901]") << "the last task of its kind is done for good";
    EXPECT_EQ(run("areasrv.taskHandler.getTaskReward", {{"taskId", 306}}).reply.at("code"), 500);
}

TEST_F(Replies, TheFarmHasRoomInTheLordsBagAlsoInOneThatWasStoredEarlier)
{
    const auto enter = [&](const char* host, int cells) {
        state = world.accounts.state("1", host);
        // 0 leaves the number of cells as it is stored.
        if (cells) state["player"].as_object()["bagNum"] = cells;
        run("connector.entryHandler.entry", {{"uid", "1"}, {"hostid", host}, {"platformId", 0}});
        return see("player.bagNum");
    };
    EXPECT_EQ(enter("24", 0), "120");
    // 88 is raised to the lord's usual 120, while 128 is more than that and must not be cut.
    EXPECT_EQ(enter("24", 88), "120");
    EXPECT_EQ(enter("24", 128), "128") << "bought";
    EXPECT_EQ(enter("9", 0), "80");
}

TEST_F(Replies, LevelsAndSkinsOpenHeadIcons)
{
    state = world.accounts.state("new", "24");
    run("connector.entryHandler.createPlayer", {{"name", "明川"}});
    EXPECT_EQ(see("player.headIcons"), "[1,2,3,1100,1200,1300]");
    // Leaving level 29 takes 58,000, so 60,000 brings level 30, which opens icon 4.
    state["player"].as_object()["level"] = 29;
    state["player"].as_object()["exp"] = 60000;
    EXPECT_NE(routes(run("data/levels", nullptr)).find("onHeadIconsChanged"), std::string::npos);
    state["bag"].as_object()["1"] = {{"like", "item"}, {"itemId", 1}, {"typeId", 851101}, {"itemCount", 99}};
    // Both calls raise the same skin; icon 1101 opens with the first, and the second must not
    // announce it again.
    const auto upgrade = [&] { return routes(run("areasrv.playerHandler.upgradeSkinLevel", {{"skinId", 1101}})); };
    EXPECT_NE(upgrade().find("onHeadIconsChanged"), std::string::npos);
    EXPECT_EQ(upgrade().find("onHeadIconsChanged"), std::string::npos);
    EXPECT_EQ(see("player.headIcons"), "[1,2,3,1100,1200,1300,4,1101]");
}

TEST_F(Replies, TheTowersFloorsCountForTheRace)
{
    state["player"].as_object()["_divine"] = 10000; // so that the player wins
    EXPECT_NE(routes(run("areasrv.instanceHandler.createInsSaviorTower", {})).find("onActivityChanged"), std::string::npos);
    // The win brings the 18th floor, and both activities follow it.
    EXPECT_EQ(see("join(instances.1009.achiveLevel, activities.20201.curVal, activities.20202.curVal)"), "[18,18,18]");
    // A sweep reaches no new floor, so the activities stand still.
    EXPECT_EQ(routes(run("areasrv.instanceHandler.sweepInsSaviorTower", {})).find("onActivityChanged"), std::string::npos);
    // The entry must lift an activity that lags behind the stored floor, here from 18 to 25.
    state["instances"].at("1009").as_object()["achiveLevel"] = 25; // as it was before the floors counted
    run("connector.entryHandler.entry", {{"uid", "1"}, {"hostid", "24"}, {"platformId", 0}});
    EXPECT_EQ(see("activities.20202.curVal"), "25");
}

TEST_F(Replies, AVipLevelGivesWhatItsTextSays)
{
    // before and after are the words around a number in the VIP level's text. An allowance is used
    // until it is refused, and the number reached must stand between them. Three tickets are there
    // without buying, hence the - 3.
    const struct {
        const char *route, *reached, *before, *after;
    } limits[] = {
        {"areasrv.playerHandler.quickFarm", "counts.useCount_QF", "每日快速战斗", "次"},
        {"areasrv.shopHandler.chestMidas", "counts.useCount_Midas", "每日购买银币", "次"},
        {"areasrv.shopHandler.buyBagCell", "player.bagNum", "背包上限", "格"},
        {"areasrv.shopHandler.buySP", "counts.useCount_BuySP", "每日购买技能点", "次"},
        {"areasrv.shopHandler.buyInsTemporaryTickets", "instances.1001.totalTickets - 3", "信仰神殿每日可购买", "次挑战"},
    };
    for (const int vip : {1, 3, 20}) {
        state = world.accounts.state("1", "24");
        state["player"].as_object()["vip"] = vip;
        // Enough gold that the limit ends the purchases and not an empty purse.
        state["player"].as_object()["gold"] = 1000000;
        const std::string words = see("row('VipDetail', 'id', player.vip).desc");
        for (const auto& [route, reached, before, after] : limits) {
            while (run(route, {{"instanceName", "InsFaithTemple"}}).reply.at("code") == 200) {}
            EXPECT_NE(words.find(before + see(reached) + after), words.npos) << before << see(reached) << after << " of " << words;
        }
    }
}

TEST_F(Replies, AHigherVipLevelBringsNoSecondGiftOnTheSameDay)
{
    EXPECT_EQ(run("areasrv.activityHandler.getGift", {{"giftId", 43}}).reply.at("code"), 200);
    // The payment lifts the role to VIP level 4 within the day, and the gift of the new level must
    // not come on top of the one already taken.
    run("data/payment", {{"productId", 4}});
    EXPECT_EQ(see("player.vip"), "4");
    EXPECT_EQ(run("areasrv.activityHandler.getGift", {{"giftId", 44}}).reply.at("code"), 500);
}

TEST_F(Replies, TheFarmGoesOnWhileTheRoleIsAway)
{
    int64_t now = 1750000000000;
    hooks.now = [&now] { return now; };
    // Enters again and returns the silver that the farm earned since the last entry, or 0 if no
    // report came.
    const auto reported = [&] { // silver coins, by the report
        const auto outcome = run("connector.entryHandler.entry", {{"uid", "1"}, {"hostid", "24"}, {"platformId", 0}});
        for (const auto& push : outcome.pushes)
            if (push.route == "onOfflineAllReward") return number(push.body.at("offlineReward").at("coin"));
        return 0.;
    };
    reported();
    const double before = number(state["player"].at("coin"));
    now += 60 * 1000;
    // A minute away is too short for a report.
    EXPECT_EQ(reported(), 0);
    now += 60 * 60 * 1000;
    // The hour counts from the last entry, and the silver held must grow by exactly what is
    // reported.
    const double earned = reported();
    EXPECT_EQ(earned, 787111) << "with the VIP level's 15%";
    EXPECT_EQ(number(state["player"].at("coin")), before + earned);
    EXPECT_EQ(see("now - player.logoutTime"), "3600000");
    // 16/9 is a farm that beats everything, so 8/9 must bring half the silver.
    state["farmForm"] = 8 / 9.; // of late it has beaten half of what it could
    now += 60 * 60 * 1000;
    EXPECT_NEAR(reported(), earned / 2, 1);

    // 2.5 lies above 16/9, yet an hour must not bring more than `earned`.
    state["farmForm"] = 2.5; // of late it has met none but elites and chiefs
    state["kills"] = json::array{0, 0, 0, 0};
    run("areasrv.itemHandler.exchangeItem", {{"exchangeId", 305}, {"itemCount", 2}});
    run("areasrv.itemHandler.useItem", {{"typeId", 800024}, {"itemCount", 2}});
    // Seventeen hours are paid in full: 16 as usual and one through the bread, of which 3,600,000
    // ms are left. The next day uses that hour too, and the third day is back to 16 of its 24. The
    // tolerance is one coin an hour, for rounding.
    now += 17 * 60 * 60 * 1000;
    EXPECT_NEAR(reported(), 17 * earned, 17);
    EXPECT_LE(number(json::parse(see("sum(kills)"))), 17 * 220);
    EXPECT_EQ(see("buffs.2.leftTime"), "3600000");
    now += 24 * 60 * 60 * 1000;
    EXPECT_NEAR(reported(), 17 * earned, 17);
    now += 24 * 60 * 60 * 1000;
    EXPECT_NEAR(reported(), 16 * earned, 16) << "the bread is eaten up";
}

TEST_F(Replies, SkillPointsComeBackWhileTheRoleIsAway)
{
    int64_t now = 1750000000000;
    hooks.now = [&now] { return now; };
    const double limit = amount("row('VipDetail', 'id', player.vip).skillPointLimit");
    // A minute brings a point, and a started one does not count: 3.9 minutes turn 5 into 8. Eight
    // hours stop at the limit, and points above the limit are neither added to nor cut.
    const struct {
        double before, minutes, after;
    } cases[] = {{5, 0, 5}, {5, 3.9, 8}, {5, 8 * 60, limit}, {limit + 90, 3, limit + 90}}; // the last ones are bought
    for (const auto& c : cases) {
        // seen is the time from which the absence is counted, so it is set before the clock moves.
        state["seen"] = now;
        state["player"].as_object()["skillPoint"] = c.before;
        now += static_cast<int64_t>(c.minutes * 60000);
        run("connector.entryHandler.entry", {{"uid", "1"}, {"hostid", "24"}, {"platformId", 0}});
        EXPECT_EQ(amount("player.skillPoint"), c.after) << c.minutes;
    }
}

TEST_F(Replies, ARoleHoldsWhatItsFirstReportTells)
{
    int reports = 0;
    // Goes through all stored roles. The report must not tell of more than the role holds
    // afterwards; the role may hold more, since it can have had something before.
    for (const auto& [user, hosts] : world.library.get("data/accounts").as_object())
        for (const auto& [host, role] : hosts.as_object()) {
            SCOPED_TRACE(role);
            state = world.accounts.state(user, host);
            for (const auto& push : run("connector.entryHandler.entry", {{"uid", user}, {"hostid", host}, {"platformId", 0}}).pushes) {
                if (push.route != "onOfflineAllReward") continue;
                ++reports;
                const auto& told = push.body.at("offlineReward");
                EXPECT_LE(number(told.at("coin")), amount("player.coin"));
                for (const auto& item : told.at("items").as_array())
                    EXPECT_LE(number(item.at("itemCount")), amount("held(" + text(item.at("typeId")) + ")"));
                for (int kind = 1; kind < 4; ++kind)
                    EXPECT_LE(number(told.at("killNums").at(kind)), amount("kills[" + std::to_string(kind) + "]"));
            }
        }
    EXPECT_EQ(reports, 1) << "only the lord has played before";
}

TEST_F(Replies, ALevelThatCameWhileAwayCountsForTheTasks)
{
    int64_t now = 1750000000000;
    hooks.now = [&now] { return now; };
    state = world.accounts.state("new", "24");
    run("connector.entryHandler.createPlayer", {{"name", "明川"}});
    now += 60 * 60 * 1000;
    double told = 0;
    // Keeps the last value that a task push tells for 401 and compares it with the stored one, so
    // a level gained during the absence must reach the client with this entry.
    for (const auto& push : run("connector.entryHandler.entry", {{"uid", "new"}, {"hostid", "24"}, {"platformId", 0}}).pushes)
        if (push.route.starts_with("onTask"))
            for (const auto& task : push.body.at("tasks").as_array())
                if (task.at("taskId") == 401) told = number(task.at("curVal"));
    EXPECT_GT(number(json::parse(see("player.level"))), 1);
    EXPECT_EQ(told, number(json::parse(see("tasks.401.curVal"))));
}

TEST_F(Replies, TheOpeningOffersEndWithTheirMonth)
{
    int64_t now = 1750000000000;
    hooks.now = [&now] { return now; };
    const auto offers = [&](int days) {
        now += int64_t{days} * 24 * 60 * 60 * 1000;
        run("connector.entryHandler.entry", {{"uid", "1"}, {"hostid", "24"}, {"platformId", 0}});
        const auto body = run("areasrv.infoHandler.askActivityGroups", {}).pushes.at(0).body;
        return json::serialize(json::array(body.at("activityGroups").as_array().begin(), body.at("activityGroups").as_array().begin() + 6));
    };
    EXPECT_EQ(offers(0), "[101,102,201,202,203,204]");
    // The role starts on day 21, so 9 more days reach day 30, still with the opening offers, and
    // the next is day 31, when 101, 102, 201 and 202 are gone. By day 41, 204 has ended too.
    EXPECT_EQ(see("floor((now - player.srvOpenTime) / 86400000) + 1"), "21");
    EXPECT_EQ(offers(9), "[101,102,201,202,203,204]");
    EXPECT_EQ(offers(1), "[203,204,301,302,303,304]");
    EXPECT_EQ(offers(10), "[203,301,302,303,304,305]");
}

TEST_F(Replies, AnItemComesFromWhereItsSourcesSay)
{
    const struct {
        int way;
        const char* from;
        std::vector<const char*> columns;
    } places[] = {
        {9, "join(row('Gift', 'id', 41), row('ActiveDetail', 'id', 301))", {"itemId1", "itemId2", "itemId3", "itemId4", "i1", "i2"}},
        {13, "rows('InsHeartDevil')", {"itemId1", "itemId2"}},
        {14, "rows('InsSaviorTower')", {"fdId0", "farmId1", "farmId2", "farmId3", "farmId4"}},
        {16, "join(row('ActiveDetail', 'id', 20301), row('ActiveDetail', 'id', 20302))", {"i1", "i2", "i3"}}, // the others end
        {17, "rows('GridAdventure')", {"itemId1", "itemId2"}},
        {101, "rows('ItemCompose', 'tabs', 1)", {"showItemId"}},
        {102, "rows('ItemCompose', 'tabs', 2)", {"showItemId"}},
        {103, "rows('ItemCompose', 'tabs', 3)", {"showItemId"}},
        {104, "rows('ItemCompose', 'tabs', 4)", {"showItemId"}},
        {105, "rows('ItemCompose', 'tabs', 5)", {"showItemId"}},
        {201, "rows('ItemExchange', 'exchangeType', 1)", {"destItemId"}},
        {202, "rows('ItemExchange', 'exchangeType', 2)", {"destItemId"}},
        {203, "rows('ItemExchange', 'exchangeType', 3)", {"destItemId"}},
    };
    // Collects, by the number of a way, the items that really come from it. Item 102 is entered
    // beforehand for the ways 1 and 2.
    std::map<double, std::set<double>> brings{{1, {102}}, {2, {102}}};
    const Scope scope(world.library, state, world.dice);
    for (const auto& [way, from, columns] : places) {
        const auto rows = scope.evaluate(from);
        for (const auto& row : rows.as_array())
            for (const char* column : columns) brings[way].insert(number(scope.member(row, column)));
    }
    // The text of the drops starts with a mark that is not part of the expression, so it is
    // skipped. Drops are random, and 200 rolls make it likely that whatever can drop appears at
    // least once.
    const auto& finds = world.library.get("data/farm").at("then").at("let").at("drops").as_string();
    for (int i = 0; i < 200; ++i) {
        const auto found = scope.evaluate(finds.subview(1));
        for (const auto& item : found.as_array()) brings[1].insert(number(item));
    }
    const auto haul = run("areasrv.playerHandler.quickFarm", {}).reply;
    for (const auto& item : haul.at("rewardQF").at("items").as_array()) brings[2].insert(number(item.at("typeId")));

    // 0 is counted as listed because a recipe may leave an ingredient empty.
    std::set<double> listed{0};
    for (const auto& row : world.library.tables.rows("ItemSource")) {
        const double item = number(row.at("id"));
        listed.insert(item);
        // The first way must be there; the other three may be empty, but a way that is given must
        // bring the item.
        EXPECT_TRUE(truth(row.at("otherWay1"))) << item << " comes from nowhere";
        for (const char* column : {"otherWay1", "otherWay2", "otherWay3", "otherWay4"})
            EXPECT_TRUE(!truth(row.at(column)) || brings[number(row.at(column))].contains(item)) << item << " by " << row.at(column);
    }
    const auto gear = scope.evaluate("rows('ItemCompose', 'tabs', 1)"); // equipment of heroes
    for (const auto& recipe : gear.as_array())
        for (const char* column : {"itemId1", "itemId2"})
            EXPECT_TRUE(listed.contains(number(recipe.at(column)))) << "the plus beside " << recipe.at(column) << " leads nowhere";
}

TEST_F(Replies, TheSweepOfADreamBringsWhatItsFloorsTell)
{
    double sum = 0;
    for (const auto& row : world.library.tables.rows("InsEmeraldDream")) {
        // The sum starts anew at the first level of a mode, so the rows must stand in the order of
        // their levels.
        sum = (row.at("fightLevel") == 1 ? 0 : sum) + number(row.at("farmNum0"));
        EXPECT_EQ(number(row.at("totalPrizeNum0")), sum) << json::serialize(row.at("id"));
    }
    EXPECT_GT(sum, 0);
}

TEST_F(Replies, EveryPresentIsOpenedAndTold)
{
    run("areasrv.activityHandler.getGift", {{"giftId", 24}});
    const auto reply = run("areasrv.itemHandler.useItem", {{"typeId", 800023}, {"itemCount", 2}}).reply;
    // Two presents are opened at once, and their potions are told as one row of 4 and not as two.
    EXPECT_EQ(json::serialize(reply), R"({"code":200,"gold":100,"items":[{"itemName":"高级经验药水","itemCount":4}]})");
}

TEST_F(Replies, ABattleAddsUp)
{
    // The pushes come in a fixed order: 0 is the summary, 1 and 2 are the lineups of the sides,
    // and from 3 on there is one for each round.
    const auto outcome = run("areasrv.instanceHandler.createInsHero5v5", {{"matcherId", "p20"}});
    const auto& summary = outcome.pushes[0].body;
    const auto count = summary.at("roundCount").to_number<size_t>();
    ASSERT_EQ(outcome.pushes[3 + count - 1].route, "onBattleReportRound");

    std::map<int64_t, double> health;
    double dealt[2] = {};
    for (int side : {0, 1})
        for (const auto& fighter : outcome.pushes[1 + side].body.at(side ? "BLineup" : "ALineup").as_array()) {
            // emplace() fails if an id occurs twice, which would mix up the health of two
            // fighters, so ids must differ across the sides as well.
            EXPECT_TRUE(health.emplace(fighter.at("entityId").as_int64(), number(fighter.at("maxHp"))).second);
            dealt[side] += number(fighter.at("statDamage"));
        }
    for (size_t round = 0; round < count; ++round) {
        const auto& body = outcome.pushes[3 + round].body;
        EXPECT_EQ(body.at("roundId"), round);
        EXPECT_EQ(body.at("instanceSeed"), summary.at("instanceSeed"));
        for (const auto& move : body.at("rounds").as_array()) {
            // Replays the battle: a fighter that acts must still be alive at that moment, and
            // addHp, negative for damage, is added to its target.
            EXPECT_GT(health[move.at("srcId").as_int64()], 0);
            EXPECT_GT(number(move.at("skillLevel")), 0) << "this skill is still locked";
            for (const auto& chip : move.at("chips").as_array()) health[chip.at("destId").as_int64()] += number(chip.at("addHp"));
        }
    }
    for (const auto& [id, left] : health) EXPECT_GE(left, 0) << id;
    // A side's total in the summary must be the sum of what its fighters dealt.
    for (int side : {0, 1}) EXPECT_EQ(number(summary.at("campStats").at(1 + side).at("damageHp")), dealt[side]);
}

TEST_F(Replies, ADreamIsLostOnlyWhenItsClockStandsAtZero)
{
    auto& lord = state["professions"].as_object()["12"].as_object();
    lord["maxHp"] = 1000000000; // he neither falls nor wins
    lord["powerDamage"] = 1;
    const auto outcome = run("areasrv.instanceHandler.createInsEmeraldDream",
                             {{"fightMode", 1002}, {"fightLevel", 1}, {"playerSkin", 1200}, {"fightHeroes", json::array{0, 0, 0, 0}}});
    size_t moves = 0;
    for (const auto& push : outcome.pushes)
        if (push.route == "onBattleReportRound") moves += push.body.at("rounds").as_array().size();
    // The clock is counted in moves: with neither side beaten, as many are made as fightChip
    // allows.
    EXPECT_EQ(moves, amount("row('InsEmeraldDream', 'fightMode', 1002, 'fightLevel', 1).fightChip"));
}

TEST_F(Replies, TheChosenSkinFights)
{
    const auto fighter = [&](const char* route, const json::value& request) {
        // Push 1 is the attackers' lineup, and the player stands first in it.
        return run(route, request).pushes[1].body.at("ALineup").at(0).at("skinId");
    };
    const json::value dream{{"fightMode", 1002}, {"fightLevel", 1}, {"playerSkin", 1200}, {"fightHeroes", json::array{23, 0, 0, 0}}};
    EXPECT_EQ(fighter("areasrv.instanceHandler.createInsEmeraldDream", dream), 1200) << "the paladin wears 1201";
    state["lineups"].as_object()["skinAtk"] = 1100;
    EXPECT_EQ(fighter("areasrv.instanceHandler.createInsPlayer1v1", {{"matcherId", "p20"}}), 1100) << "the hunter wears 1101";
}

TEST_F(Replies, AnArenaTakesTicketsFirstAndThenCertificates)
{
    const auto challenge = [&](const char* whom) {
        return run("areasrv.instanceHandler.createInsHero15v15", {{"matcherId", whom}}).reply.at("code");
    };
    // An unknown opponent costs no ticket, since three are still there afterwards.
    EXPECT_EQ(challenge("nobody"), 500);
    for (int ticket = 0; ticket < 3; ++ticket) EXPECT_EQ(challenge("ArenaRobot59"), 200);
    // The tickets are used up, so each fight takes one of the four certificates until none is
    // left.
    for (int left = 4; left > 0; --left) {
        EXPECT_EQ(see("held(810209)"), std::to_string(left));
        EXPECT_EQ(challenge("p60"), 200);
    }
    EXPECT_EQ(challenge("p60"), 500);
}

TEST_F(Replies, EachRankListHasItsOwnRowsAndAWinSwapsPlaces)
{
    const auto list = [&](const char* name, int from, int to) {
        return run("areasrv.rankHandler.queryRank", {{"rankName", name}, {"fromIdx", from}, {"toIdx", to}}).reply.at("rankListData");
    };
    const auto tower = list("InsSaviorTower", 1, 100);
    // Ranks count from 1, so the lord's own row is at place - 1 and the one behind him at place.
    // That one is p followed by the lord's rank: he has moved down by one.
    const auto place = size_t(number(tower.at("playerRank").at("rankId")));
    ASSERT_GT(place, 1u);
    EXPECT_EQ(json::serialize(tower.at("rankList").at(place - 1).at("reserve_int1")), see("instances.1009.achiveLevel"));
    EXPECT_GE(number(tower.at("rankList").at(place - 2).at("score")), number(tower.at("rankList").at(place - 1).at("score")));
    EXPECT_EQ(text(tower.at("rankList").at(place).at("playerId")), "p" + std::to_string(place)) << "the lord pushes him down, not out";

    const auto before = list("InsPlayer1v1", 15, 21).at("rankList").as_array();
    // The script that follows a won battle is run directly, because run() would not bind the two
    // names that it needs.
    Script win(world.library, state, world.dice);
    win.bind("rankName", "InsPlayer1v1");
    win.bind("matcherId", before.front().at("playerId"));
    win.run("data/overtake");
    const auto after = list("InsPlayer1v1", 15, 21);
    EXPECT_EQ(after.at("playerRank").at("rankId"), 15);
    EXPECT_EQ(after.at("rankList").at(0).at("playerName"), "云舟");
    // Row 6 of a list from 15 on is rank 21, the lord's old place, where the beaten one now
    // stands.
    EXPECT_EQ(after.at("rankList").at(6).at("playerId"), before.front().at("playerId"));
    EXPECT_EQ(list("InsHero5v5", 1, 1).at("playerRank").at("rankId"), 34);
    EXPECT_EQ(list("Unknown", 1, 5).at("rankList"), json::array());

    run("connector.entryHandler.entry", {{"uid", "1"}, {"hostid", "24"}, {"platformId", -1}});
    const auto cross = list("CrossInsFaithTemple", 1, 100);
    EXPECT_EQ(cross.at("playerRank").at("rankItem").at("platformId"), -1);
    EXPECT_EQ(cross.at("rankList").at(0).at("platformId"), -1);
    EXPECT_NE(cross.at("rankList").at(2).at("platformId"), -1);

    state = world.accounts.state("new", "24");
    run("connector.entryHandler.createPlayer", {{"name", "明川"}});
    state["player"].as_object()["level"] = 70;
    EXPECT_EQ(list("InsHero5v5", 1, 1).at("playerRank").at("rankId"), 0) << "before the first fight";
    // This end of the day lies in the year 3000, so that no change of day comes between and takes
    // the score away.
    state["dayEnds"] = 32503680000000;
    const auto noon = int64_t(amount("midnight(now)")) - 12 * 60 * 60 * 1000;
    hooks.now = [noon] { return noon; }; // the list is full in the evening
    state["instances"].at("1001").as_object()["achiveScore"] = 1;
    const auto temple = list("InsFaithTemple", 1, 100);
    EXPECT_EQ(temple.at("playerRank").at("rankId"), temple.at("rankItemCount")) << "the last of those who fought today";
}

TEST_F(Replies, TheLordsMailForRank21BringsWhatThatRankBringsEachDay)
{
    int64_t now = 1750000000000;
    hooks.now = [&now] { return now; };
    const auto items = [&](const std::string& mail) {
        const std::string list = mail + ".items";
        return see("join(" + list + "[0].typeId, " + list + "[0].itemCount, " + list + "[1].typeId, " + list + "[1].itemCount)");
    };
    EXPECT_EQ(see("places.InsPlayer1v1"), "21");
    const auto enter = [&] { run("connector.entryHandler.entry", {{"uid", "1"}, {"hostid", "24"}, {"platformId", 0}}); };
    enter();
    // One midnight passes, so the second entry brings the reward for the rank. A new mail's number
    // is 7100 plus the mails that were there before it, hence the newest is 7100 + length - 1.
    now += 24 * 60 * 60 * 1000;
    enter();
    EXPECT_EQ(items("mails.7002"), items("mails[7100 + length(mails) - 1]"));
}

TEST_F(Replies, ANewDayGivesBackWhatADayLimits)
{
    int64_t now = 1750000000000;
    hooks.now = [&now] { return now; };
    const auto enter = [&] { return run("connector.entryHandler.entry", {{"uid", "1"}, {"hostid", "24"}, {"platformId", 0}}); };
    // Uses what LIMITS lists, so that a limit which is not given back shows as a difference from
    // FRESH.
    const auto play = [&] {
        run("areasrv.shopHandler.buyInsTemporaryTickets", {{"instanceName", "InsFaithTemple"}});
        run("areasrv.instanceHandler.createInsFaithTemple", {});
        run("areasrv.instanceHandler.sweepInsSaviorTower", {});
        run("areasrv.itemHandler.exchangeItem", {{"exchangeId", 101}, {"itemCount", 1}});
        run("areasrv.shopHandler.buySP", {});
        run("areasrv.activityHandler.getGift", {{"giftId", 43}});
        run("areasrv.activityHandler.getRewardActivity", {{"activityId", 20101}});
        run("areasrv.activityHandler.moveStepGridAdventure", {{"moveNum", 5}});
    };
    const char* LIMITS =
        "join(instances.1001.useTickets, instances.1001.totalTickets, instances.1001.achiveScore, instances.1009.reserve_val1, "
        "length(dailyExchanges), counts.useCount_BuySP, gifts.43.isGetted, activities.20101.isGetted, grid.curVal)";
    // On a fresh day all these values are 0 but the three tickets for the temple.
    const std::string FRESH = "[0,3,0,0,0,0,0,0,0]";

    enter();
    play();
    const std::string used = see(LIMITS);
    enter();
    EXPECT_EQ(see(LIMITS), used) << "the same day";
    // Two ways lead to a new day: entering after an absence, and data/midnight for a role that is
    // still there. Both must give back the same limits.
    now += 24 * 60 * 60 * 1000;
    enter();
    EXPECT_EQ(see(LIMITS), FRESH) << "away over midnight";
    EXPECT_EQ(see("join(player.loginDays, activities.10102.curVal, gifts.11.isGetted, instances.1002.reserve_val1)"), "[22,22,1,20]");
    EXPECT_EQ(see("mails[7100 + length(mails) - 1].title"), "\"昨日排名奖励\"");

    play();
    EXPECT_NE(see(LIMITS), FRESH);
    // The clock moves to the moment that the state itself keeps as the end of the day.
    now = int64_t(number(json::parse(see("dayEnds"))));
    const auto midnight = run("data/midnight", nullptr);
    EXPECT_EQ(see(LIMITS), FRESH) << "there at midnight";
    EXPECT_NE(routes(midnight).find("onInitDailyExchanges"), std::string::npos);
    EXPECT_EQ(see("tasks.101.curVal"), "23");
    // Midnight puts off its own successor; the tolerance of an hour leaves room for a day of 23 or
    // 25 hours.
    ASSERT_EQ(midnight.later.size(), 1u);
    EXPECT_NEAR(midnight.later[0].seconds, 24 * 60 * 60, 60 * 60 + 1);
}
