/*
 * Checks whom the arenas offer as opponents: which places are drawn, what the cards show while
 * rows or lineups are missing, and what is asked again after a refusal or a lost connection. An
 * own place leads to three ranges, these to rows of the ranking, and the rows to lineups. Beyond
 * the first two tests the whole client runs: `set` rules what the played server answers, refuses
 * or drops, `act` presses a control, and then the screen or the requests in `served` are read. The
 * fixture's dice start alike at each run, so the draws repeat.
 */
#include "InArena.h"
#include "game/mirror/heroes/HeroVO.h"

using namespace engine;
using namespace game::arena;

TEST(Matchmaker, DrawsFromThePlacesAboveTheOwn)
{
    using Ranges = std::array<Matchmaker::Range, 3>;
    // The ranges adjoin and end just above the own place: 21 gives 12 to 14, 15 to 17 and 18 to
    // 20. The first has nobody above and gets 2 to 10 instead. Place 0, or one beyond the list,
    // counts as the place after the last row: 0 of 250 ends at 250, and 999 of 19 equals place 20.
    // Near the top a range may hold 0 or less, as for place 2, so whoever uses the ranges has to
    // reckon with places that do not exist.
    const struct {
        int place, listSize;
        Ranges ranges;
    } cases[] = {
        {1, 250, {{{2, 3}, {4, 5}, {6, 10}}}},        {2, 250, {{{-1, -1}, {0, 0}, {1, 1}}}},
        {4, 250, {{{1, 1}, {2, 2}, {3, 3}}}},         {6, 250, {{{0, 1}, {2, 3}, {4, 5}}}},
        {20, 250, {{{14, 15}, {16, 17}, {18, 19}}}},  {21, 250, {{{12, 14}, {15, 17}, {18, 20}}}},
        {100, 250, {{{70, 79}, {80, 89}, {90, 99}}}}, {0, 250, {{{173, 198}, {199, 224}, {225, 250}}}},
        {999, 19, {{{14, 15}, {16, 17}, {18, 19}}}},  {INT_MAX, -5, {{{2, 3}, {4, 5}, {6, 10}}}},
    };
    for (const auto& c : cases) EXPECT_TRUE(Matchmaker::ranges(c.place, c.listSize) == c.ranges) << c.place;
    // The place after the last row would be INT_MAX + 1 here, which an int cannot hold; an
    // overflow would show as a negative start.
    EXPECT_GT(Matchmaker::ranges(0, INT_MAX)[0].from, 0);
}

struct OpponentsTest : InArena {
};

TEST_F(OpponentsTest, RobotsBecomeCardsByThePlace)
{
    OpponentVO opponent;
    game::ranks::RankItemVO row;
    row.rankId = 17;
    opponent.setRank(&row);
    // Six entries for ten slots: those of type 20 become the cards 43, 44 and 45 in turn, the one
    // of type 30 keeps its own card 21, and 0, null and the slots after the last entry stay empty.
    opponent.setLineupInfo(*Record::parse(R"([{"entityType":20,"name":"a"},0,{"entityType":30,"heroCardId":21,"name":"b"},
                                              {"entityType":20,"name":"b"},null,{"entityType":20,"name":"c"}])"));
    std::string cards;
    for (int team : {0, 1})
        for (const auto* hero : opponent.team(team)) cards += hero ? text(hero->heroCardId(), " ") : "- ";
    EXPECT_EQ(cards, "43 - 21 44 - 45 - - - - ");
    EXPECT_EQ(opponent.team(0)[0]->heroQuality(), 3);
    // Two entries are named "b"; the earlier one is found, card 21 and not 44.
    EXPECT_EQ(opponent.heroNamed("b")->heroCardId(), 21);
    EXPECT_FALSE(opponent.heroNamed("d"));
    OpponentVO challenged;
    challenged.copy(opponent);
    EXPECT_EQ(challenged.team(0)[2]->heroCardId(), 21);

    opponent.setLineupInfo(*Record::parse(R"([{"powerCure":100.7,"powerDamage":250}])"));
    // The sum of 350.7 is cut, not rounded.
    EXPECT_EQ(opponent.getPower(), 350);
    EXPECT_FALSE(opponent.team(0)[2]);
    challenged.copy(opponent);
    EXPECT_FALSE(challenged.team(0)[2]) << "the next opponent has other heroes";
}

TEST_F(OpponentsTest, TheFirstCommandStartsAllThreeArenas)
{
    EXPECT_FALSE(injector.built<Arena5v5Model>());
    enter(Command::TYPE_SHOW_ARENA_5V5);
    for (const char* lineup : {"askPVPPlayer1v1Lineup", "askPVPHero5v5Lineup", "askPVPHero15v15Lineup"})
        EXPECT_EQ(asked(lineup).size(), 1u);
    EXPECT_EQ(asked("queryRank").size(), 12u) << served; // for each arena the player's own row and three others
    // One for each opponent of the arena that was opened, though rows were asked for on behalf of
    // all three arenas.
    EXPECT_EQ(asked("queryHero5v5Info").size(), 3u);
    EXPECT_GT(served.find("queryHero5v5Info"), served.rfind(R"("InsHero5v5")")) << "the lineups are asked for after the last row";
    EXPECT_EQ(served.find("ChangeLineup"), served.npos);
}

TEST_F(OpponentsTest, ANewPickShowsNothingOfTheFormerOpponent)
{
    enter(Command::TYPE_SHOW_ARENA_5V5);
    Matchmaker& matchmaker = get<Arena5v5Model>().matchmaker;
    troubleExpected = true;

    // Without its rows the matchmaker has to ask the server again, and so meets the refusal.
    matchmaker.clearRank();
    set(R"({"refuse":{"areasrv.rankHandler.queryRank":1}})");
    act("selfInfo.btnChange");
    for (const char* cell : {"enemy001", "enemy002", "enemy003"}) {
        EXPECT_FALSE(find(text(cell, ".btnOK")));
        EXPECT_EQ(heads(cell) + place(cell) + shown(text(cell, ".name")), "");
    }
    look("no rows");

    set(R"({"refuse":{}})");
    act("selfInfo.btnChange");
    EXPECT_TRUE(find("enemy001.btnOK"));
    EXPECT_NE(heads("enemy001"), "");

    // Another pick is made while the lineups of this one are on their way.
    get<game::network::GatewayReqSignal>().send(game::network::GatewayReqSignal::TYPE_REQUEST_RANK, {"InsHero5v5", 1, 40});
    sync();
    served.clear();
    // The 40 rows just fetched let this pick ask for its three lineups at once. The next pick has
    // lost the rows and its requests for new ones are dropped, so the only lineups that can arrive
    // belong to the pick before it. They must not fill the cards.
    matchmaker.updateTarget();
    matchmaker.clearRank();
    set(R"({"drop":{"data/*":true,"areasrv.rankHandler.queryRank":true}})");
    matchmaker.updateTarget();
    sync();
    ASSERT_EQ(asked("queryHero5v5Info").size(), 3u);
    EXPECT_EQ(heads("enemy001") + heads("enemy002") + heads("enemy003"), "");
}

TEST_F(OpponentsTest, ADuelShowsOfEachOpponentWhatIsKnown)
{
    enter(Command::TYPE_SHOW_ARENA_1V1);
    OpponentVO& opponent = get<Arena1v1Model>().matchmaker.opponents()[0];
    // Sums up the card in one line: name, place, number of the big picture, and whether power and
    // button are there. An unknown part leaves its blank, hence the two blanks before "button"
    // while there is no picture.
    const auto card = [&] {
        return text(shown("player1.playerName"), " ", place("player1"), " ", pictures("player1", "bigFiles/skin_"),
                    find("player1.power") ? " power" : "", find("player1.btnOK") ? " button" : "");
    };
    game::ranks::RankItemVO robot;
    robot.rankId = 17;
    robot.playerId = "ArenaRobot12";
    robot.playerName = "木人";
    opponent.setRank(&robot);
    EXPECT_EQ(card(), "木人 17  button");
    opponent.setLineupInfo(*Record::parse(R"([{"entityType":20,"powerDamage":5}])"));
    EXPECT_EQ(card(), "木人 17 1100 power button") << "its profession follows from its id";
    opponent.setRank(nullptr);
    EXPECT_EQ(card(), "  ");
}

TEST_F(OpponentsTest, TheSecondAndTheThirdHaveThreeOpponentsToo)
{
    // For place 2 the ranges are -1, 0 and 1, of which only 1 exists, and yet all three cards need
    // an opponent. Leaving the arena at the end of a round lets the next `enter` open it with the
    // other place.
    for (const int own : {2, 3}) {
        set(text(R"({"answer":{"areasrv.rankHandler.queryRank":{"code":200,"rankListData":{"rankName":"InsHero5v5","fromIdx":1,
            "rankItemCount":60,"rankList":[{"playerId":"p1","playerName":"甲"},{"playerId":"p2","playerName":"乙"}],"playerRank":{"rankId":)",
                 own, "}}}}}")
                .c_str());
        enter(Command::TYPE_SHOW_ARENA_5V5);
        for (const char* cell : {"enemy001", "enemy002", "enemy003"}) EXPECT_TRUE(find(text(cell, ".btnOK"))) << own << cell;
        act("btnReturn");
    }
}

TEST_F(OpponentsTest, ATabForgetsTheFormerOpponent)
{
    troubleExpected = true;
    enter(Command::TYPE_SHOW_ARENA_15V15);
    act("tab3");
    get<Arena15v15Model>().matchmaker.clearRank();
    set(R"({"refuse":{"areasrv.rankHandler.queryRank":1}})");
    // The drawn opponents outlive the rows they came from. This makes sure that the tabs are
    // filled, so that the emptiness below is the work of the button.
    for (const char* tab : {"btnPos1", "btnPos2", "btnPos3"}) EXPECT_NE(shown(text(tab, ".name")), "");
    act("targetInfo.btnChange");
    for (const char* tab : {"btnPos1", "btnPos2", "btnPos3"}) EXPECT_EQ(place(tab) + shown(text(tab, ".name")), "");
}

TEST_F(OpponentsTest, APlaceBeyondTheListHoldsNobodyUp)
{
    set(R"({"answer":{"areasrv.rankHandler.queryRank":{"code":200,"rankListData":{"rankName":"InsHero5v5","fromIdx":2,"rankItemCount":3,
        "rankList":[{"playerId":"p2","playerName":"乙"},{"playerId":"p4","playerName":"丙"}],"playerRank":{"rankId":1}}}}})");
    enter(Command::TYPE_SHOW_ARENA_5V5);
    // The own place 1 draws from 2 to 3, 4 to 5 and 6 to 10, but the list ends at 3: the first
    // card is filled, the second stays empty.
    EXPECT_NE(heads("enemy001"), "");
    EXPECT_FALSE(find("enemy002.btnOK"));
    bool drawn = false;
    get<Arena5v5Model>().matchmaker.updateTarget({this, [&] { drawn = true; }});
    // The callback must not run within the call, and must still run once the answers are in,
    // although two of the places hold nobody.
    EXPECT_FALSE(drawn);
    sync();
    EXPECT_TRUE(drawn) << "the tutorial waits for this callback";
}

TEST_F(OpponentsTest, TheOwnFormerRowIsAskedForAnew)
{
    // Answers with a list in which places 2 and 3 have the same holder. The own place 1 draws the
    // first opponent from just these two, so the result does not hang on the dice.
    const auto listHas = [&](const char* holder) {
        set(text(R"({"answer":{"areasrv.rankHandler.queryRank":{"code":200,"rankListData":{"rankName":"InsHero5v5","fromIdx":2,
            "rankItemCount":3,"rankList":[)",
                 holder, ",", holder, R"(],"playerRank":{"rankItem":{"playerId":"me"},"rankId":1}}}}})")
                .c_str());
    };
    listHas(R"({"playerId":"me","playerName":"我"})");
    enter(Command::TYPE_SHOW_ARENA_5V5);
    // The row bears the player's own id, and nobody is offered himself.
    EXPECT_FALSE(find("enemy001.btnOK"));
    listHas(R"({"playerId":"p2","playerName":"乙"})");
    act("selfInfo.btnChange");
    EXPECT_EQ(shown("enemy001.name"), "乙");
}

TEST_F(OpponentsTest, ARefusedPlaceIsAskedForAgain)
{
    troubleExpected = true;
    set(R"({"refuse":{"areasrv.rankHandler.queryRank":1}})");
    enter(Command::TYPE_SHOW_ARENA_5V5);
    EXPECT_TRUE(find("norank"));
    EXPECT_EQ(shown("itemNum"), "×0");
    set(R"({"refuse":{}})");
    // The own place is still unknown, so the button has to ask for it before it can draw
    // opponents.
    act("selfInfo.btnChange");
    EXPECT_EQ(place("selfInfo"), "34");
    EXPECT_TRUE(find("enemy003.btnOK"));
}

// Hours later others stand above the player, whose rank is still the same.
TEST_F(OpponentsTest, AnArenaThatIsOpenedHoursLaterOffersWhoeverStandsThereNow)
{
    const struct {
        Command::Code arena;
        ArenaModel& model;
    } cases[] = {{Command::TYPE_SHOW_ARENA_1V1, get<Arena1v1Model>()},
                 {Command::TYPE_SHOW_ARENA_5V5, get<Arena5v5Model>()},
                 {Command::TYPE_SHOW_ARENA_15V15, get<Arena15v15Model>()}};
    // Takes back the canned answer of the previous round, which names another arena, so that the
    // first visit draws from the server's usual list.
    for (const auto& c : cases) {
        set(R"({"answer":{}})");
        enter(c.arena);
        act("btnReturn");
        std::string rows;
        // All sixty places get the same name, so whichever are drawn, a row kept from the first
        // visit gives itself away.
        for (int i = 0; i < 60; ++i) rows += text(i ? "," : "", R"({"playerId":"new)", i, R"(","playerName":"新来的"})");
        set(text(R"({"answer":{"areasrv.rankHandler.queryRank":{"code":200,"rankListData":{"rankName":")", c.model.arena.rankName,
                 R"(","fromIdx":1,"rankItemCount":60,"rankList":[)", rows, R"(],"playerRank":{"rankId":)",
                 c.model.matchmaker.playerRank().rankId(), "}}}}}")
                .c_str());
        enter(c.arena);
        for (const OpponentVO& opponent : c.model.matchmaker.opponents())
            EXPECT_TRUE(opponent.rankVO() && opponent.rankVO()->playerName == "新来的") << c.model.arena.rankName;
        act("btnReturn");
    }
}

TEST_F(OpponentsTest, WhatALostConnectionLeftUnansweredIsAskedAgain)
{
    // Cuts the connection, confirms the alert and runs `meanwhile` as soon as the client asks for
    // the gate, thus before the game is back. A failed ASSERT in here leaves only this lambda, not
    // the test.
    const auto reconnect = [this](const std::function<void()>& meanwhile) {
        set(R"({"drop":{"data/*":true},"cut":"now"})");
        served.clear();
        touch("alert.ok");
        ASSERT_TRUE(until([&] { return served.find("gate") != served.npos; })) << state();
        meanwhile();
        ASSERT_TRUE(until([&] { return inGame(); })) << state();
        pass(1.5);
    };
    const auto expectAll = [this](const char* when) {
        for (const char* team : {"enemy001", "enemy002", "enemy003", "defTeam"}) EXPECT_NE(heads(team), "") << team << " " << when;
    };
    // Not `enter`, whose 1.5 seconds would give the connection time to stand.
    reconnect([this] { get<Command>().doSignal(Command::TYPE_SHOW_ARENA_5V5); });
    expectAll("opened before the connection stood");

    set(R"({"drop":{"data/*":true,"areasrv.infoHandler.queryHero5v5Info":true}})");
    act("selfInfo.btnChange");
    EXPECT_EQ(heads("enemy001"), "");
    // The new "drop" takes the place of the former one, so the lineups are answered again from
    // here on.
    reconnect([] {});
    enter(Command::TYPE_SHOW_ARENA_5V5);
    expectAll("opened again");
}
