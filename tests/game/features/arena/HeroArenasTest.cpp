/*
 * Covers the arenas in which teams of heroes fight, five against five and a series of three
 * battles with fifteen a side. The tests edit lineups on the screens, challenge an opponent and
 * follow the battle to its result, comparing the heads on display with the heroes sent to the
 * server. Much of it is about order: lineups, opponents' data, save replies and battle reports may
 * come late, twice or in reverse, and the screens and models have to end up right all the same.
 */
#include "InArena.h"
#include "game/mirror/battle/BattleReceiver.h"
#include "game/mirror/heroes/HeroVO.h"
#include "game/mirror/state/BagVO.h"
#include "game/services/core/QuickBuySignal.h"
#include "game/toolkit/cells/HeadCell.h"
#include "support/LateAnswers.h"
#include "support/loseControl.h"

using namespace engine;
using namespace game::arena;

struct HeroArenasTest : InArena {
    // Touches the head of a card: among those who fight ("blank2"), or those who could ("fill").
    void touchHero(std::string_view box, int card)
    {
        // A touch moves a hero between the two boxes, so the cells are brought up to date before
        // the search.
        settle();
        DisplayObject* found = nullptr;
        const std::function<void(DisplayObject*)> search = [&](DisplayObject* in) {
            if (!in || !in->visible()) return;
            std::string head;
            collect(in, "heros/head/", " ", head);
            // Both conditions are needed: a container around a single head collects the same text,
            // but the cell itself is what takes the touch.
            if (dynamic_cast<game::cells::HeadCell*>(in) && head == text(card)) found = in;
            if (auto* children = dynamic_cast<Container*>(in))
                for (size_t i = 0; i < children->count(); ++i) search(children->child(i));
        };
        search(find(box));
        // A failed assertion leaves this helper but not the test that called it.
        ASSERT_TRUE(found) << card;
        press(*found);
    }
    // The server confirms a challenge without fighting it, so the test decides when the reports
    // come and what they say.
    void holdChallenges() { set(R"({"answer":{"areasrv.instanceHandler.createIns*":{"code":200}}})"); }
    // Writes one fighter for a report. The name goes into the JSON as it is, so it must not
    // contain quotes or backslashes.
    static std::string hero(int id, int card, const std::string& name, int damage = 40)
    {
        return text(R"({"entityType":30,"maxHp":100,"entityId":)", id, R"(,"heroCardId":)", card, R"(,"name":")", name,
                    R"(","statDamage":)", damage, "}");
    }
};

static const char *SAVE_5 = "InsHero5v5_ChangeLineup", *SAVE_15 = "InsHero15v15_ChangeLineup";

TEST_F(HeroArenasTest, MissingLineupsBecomeTheStrongestHeroes)
{
    set(R"({"drop":{"data/*":true,"areasrv.instanceHandler.*":true}})");
    set(R"({"answer":{"areasrv.infoHandler.askPVPHero5v5Lineup":{"code":200,"hero5v5DefLineup":[22,777,30]},
                      "areasrv.infoHandler.askPVPHero15v15Lineup":{"code":200,"hero15v15AtkLineup":[0,21,0,22,0,23,24,25,26,28,0,0,0,0,0]}}})");
    enter(Command::TYPE_SHOW_ARENA_5V5);
    // No hero has the id 777, so it is left out and the other two stay.
    EXPECT_EQ(heads("defTeam"), "22 30");
    // Each reply held one lineup of its arena: the defence of five and the attack of fifteen.
    // Exactly the two absent ones are filled and saved, once each, led by hero 34.
    for (const auto& [route, count, isAtk] : {std::tuple{SAVE_5, 5u, 1}, {SAVE_15, 15u, 0}}) {
        ASSERT_EQ(asked(route).size(), 1u);
        const Record sent = *Record::parse(asked(route)[0]);
        EXPECT_EQ(sent["heroes"].size(), count);
        EXPECT_EQ(sent["heroes"][0].integer(), 34);
        EXPECT_EQ(sent["isAtk"].integer(), isAtk);
    }
}

TEST_F(HeroArenasTest, TheDefenceIsSavedWhenItHasOtherHeroes)
{
    enter(Command::TYPE_SHOW_ARENA_5V5);
    EXPECT_EQ(heads("defTeam"), "23 21 22 28 26");
    look("prepare");
    act("defTeam.btnChange");
    touchHero("fill", 34);
    EXPECT_TRUE(sees("出战阵容已满"));
    // Taking 23 out and putting it back changes the order at most, not the set of heroes.
    touchHero("blank2", 23);
    touchHero("fill", 23);
    act("btnStart");
    EXPECT_EQ(asked(SAVE_5), Texts{}) << "the order does not count";

    act("defTeam.btnChange");
    for (const int card : {23, 21, 22, 28, 26}) touchHero("blank2", card);
    act("btnStart");
    EXPECT_TRUE(sees("当前阵容为空,请选择至少1名佣兵!"));
    act("alert.ok");
    // Both lineups add up to 120, so comparing sums would take them for the same and skip the
    // save.
    for (const int card : {24, 21, 22, 28, 25}) touchHero("fill", card); // other heroes, whose ids have the same sum
    pass(3);
    look("editor");
    act("btnStart");
    EXPECT_EQ(asked(SAVE_5), Texts{R"({"heroes":[24,21,22,28,25],"isAtk":0})"});
    EXPECT_EQ(heads("defTeam"), "24 21 22 28 25");

    act("arena_prepare_5v5.btnReturn");
    // Emptied lineups look like missing ones. Filling them now would overwrite what the server is
    // about to send.
    get<Arena5v5Model>().clearForLogout();
    served.clear();
    enter(Command::TYPE_SHOW_ARENA_5V5);
    EXPECT_EQ(asked(SAVE_5), Texts{}) << "the next player's lineups are only on their way";
}

TEST_F(HeroArenasTest, WithoutTicketsNoTeamCanBeSentToAttack)
{
    enter(Command::TYPE_SHOW_ARENA_5V5);
    setTickets(1011, 0);
    get<Arena5v5Model>().itemCertificate()->setItemCount(0);
    act("enemy001.btnOK");
    EXPECT_TRUE(sees("剩余次数不足，无法挑战！"));
    // The check comes before the editor opens, so no lineup is picked for a battle that cannot
    // start.
    EXPECT_FALSE(find("btnStart"));
    act("alert.ok");

    std::vector<int> offered;
    auto& quickBuy = get<game::QuickBuySignal>();
    quickBuy.add(this, [&] { offered.push_back(quickBuy.obj.integer()); });
    const auto buy = [this](const char* counter) {
        act(text(counter, ".btnBuy"));
        pass(0.5);
        act("access1.btnClose");
    };
    buy("selfInfo.count");
    setTickets(1012, 0);
    enter(Command::TYPE_SHOW_ARENA_15V15);
    buy("blank1.count");
    act("tab3");
    buy("blank2.count");
    // Parentheses make a vector of three equal values, one for each counter; braces would make one
    // of the two numbers.
    EXPECT_EQ(offered, std::vector(3, 810209));
}

TEST_F(HeroArenasTest, TheEditorTakesLineupsThatComeAfterItWasOpened)
{
    set(R"({"drop":{"data/*":true,"areasrv.infoHandler.askPVPHero5v5Lineup":true}})");
    enter(Command::TYPE_SHOW_ARENA_5V5);
    Arena5v5Model& model = get<Arena5v5Model>();
    for (const auto& [editor, lineup] :
         {std::pair{ArenaSignal::TYPE_SHOW_CHANGE_TEAM_5V5, "22 30"}, {ArenaSignal::TYPE_SHOW_CHALLENGE_5V5, "21 25"}}) {
        model.clearForLogout();
        // The editor opens on an empty model, and the reply comes while it is showing. The change
        // editor has to take the defence from it, the challenge editor the attack.
        get<ArenaSignal>().dispatch(editor);
        settle();
        EXPECT_EQ(heads("blank2"), "");
        model.lineupReturn(*Record::parse(R"({"hero5v5DefLineup":[22,30],"hero5v5AtkLineup":[21,25]})"));
        EXPECT_EQ(heads("blank2"), lineup) << "an empty editor would lose the lineup when it saves";
    }
    auto& series = get<Arena15v15Model>();
    series.clearForLogout();
    // Swapping teams that are not known yet would send fifteen empty places and wipe the lineup on
    // the server.
    series.swapLineup(12, DEFENCE);
    sync();
    EXPECT_EQ(asked(SAVE_15), Texts{}) << "so would a swap";
}

TEST_F(HeroArenasTest, FiveFightRobotsAsTheCardsThatWereShown)
{
    enter(Command::TYPE_SHOW_ARENA_5V5);
    Arena5v5Model& model = get<Arena5v5Model>();
    // Asks for other opponents until the third is a robot, with a limit so that the test ends in
    // any case.
    for (int i = 0; i < 60 && !model.matchmaker.opponents()[2].rankVO()->playerId.starts_with("ArenaRobot"); ++i) act("selfInfo.btnChange");
    const std::string robots = heads("enemy003"), rank = place("enemy003");
    // A robot's first card follows from its rank: rank 21 gives 41 + 21 % 15 = 47. The results run
    // from 41 to 55, so two characters hold the whole number.
    EXPECT_EQ(robots.substr(0, 2), text(41 + std::stoi(rank) % 15));
    look("robots");

    act("enemy003.btnOK");
    for (const int card : {23, 24, 21, 22, 25}) touchHero("blank2", card);
    act("btnStart");
    EXPECT_TRUE(sees("当前阵容为空"));
    EXPECT_EQ(asked("createInsHero5v5"), Texts{});
    act("alert.ok");
    for (const int card : {23, 24, 21, 22, 34}) touchHero("fill", card);
    act("btnStart");
    EXPECT_EQ(asked(SAVE_5), Texts{R"({"heroes":[23,24,21,22,34],"isAtk":1})"});
    // The lineup has to reach the server before the challenge, or the battle would be fought with
    // the old team.
    EXPECT_LT(served.find(SAVE_5), served.find("createInsHero5v5"));
    pass(4.2);
    EXPECT_EQ(heads("team1"), "23 24 21 22 34");
    // The battle shows the same cards as the opponent list did.
    EXPECT_EQ(heads("team2"), robots);
    look("fight");

    act("btnClose");
    pass(4.5);
    EXPECT_EQ(pictures("scrResult", "bigFiles/"), "win");
    EXPECT_NE(robots.find(heads("progress1")), std::string::npos);
    look("result");
    act("arena_result_5V5.btnReturn");
    EXPECT_EQ(place("selfInfo"), rank);
    EXPECT_FALSE(find("enemy001.btnOK"));
    look("cooldown");

    // The editor checks the cooldown as well, but only after it has saved the lineup.
    served.clear();
    get<ArenaSignal>().dispatch(ArenaSignal::TYPE_SHOW_CHALLENGE_5V5);
    touchHero("blank2", 22);
    pass(1.25); // a second of the cooldown changes nothing in the editor
    act("btnStart");
    EXPECT_TRUE(sees("冷却时间未到,不能发起挑战!"));
    EXPECT_EQ(asked(SAVE_5).size(), 1u);
    EXPECT_EQ(asked("createInsHero5v5"), Texts{});
}

TEST_F(HeroArenasTest, AFighterWhomTheOpponentDidNotShowKeepsItsOwnCard)
{
    enter(Command::TYPE_SHOW_ARENA_5V5);
    holdChallenges();
    const auto* known = get<Arena5v5Model>().matchmaker.opponents()[0].team(0)[1];
    act("enemy001.btnOK");
    act("btnStart");
    // The 0 stands for an empty place in the player's team. On the other side the first fighter
    // brings card 42, which was not on show, and the second has card 0 but the name of a hero who
    // was.
    report("InsHero5v5", 7, false, hero(1, 23, "甲") + ",0", hero(2, 42, "新来的") + "," + hero(3, 0, known->entity.name));
    pass(1.5);
    EXPECT_EQ(get<Arena5v5Model>().playing().soldiersA.aliveTotal, 1) << "nobody stands in an empty place";
    EXPECT_EQ(heads("team2"), text("42 ", known->heroCardId()));
    const auto* fighter = get<Arena5v5Model>().playing().soldiersB.arrSoldiers[1]->hero();
    // For the hero known by name the star and quality come from the lineup shown before, as the
    // report holds neither.
    EXPECT_EQ(std::pair(fighter->heroStar(), fighter->heroQuality()), std::pair(known->heroStar(), known->heroQuality()));
    act("btnClose");
    EXPECT_EQ(shown("progress6.damage"), "40(50.00%)");
    // The opponents' rows start at progress1 and the player's at progress6. Two opponents and one
    // hero thus fill progress1, progress2 and progress6.
    EXPECT_FALSE(find("progress7"));
    EXPECT_FALSE(find("progress3"));
}

TEST_F(HeroArenasTest, TheLineupMayComeAfterTheChoice)
{
    set(R"({"drop":{"data/*":true,"areasrv.infoHandler.queryHero5v5Info":true,"areasrv.infoHandler.queryHero15v15Info":true}})");
    holdChallenges();
    const struct {
        Command::Code arena;
        const char *name, *choice, *start;
        ArenaModel& model;
    } cases[] = {{Command::TYPE_SHOW_ARENA_5V5, "InsHero5v5", "enemy001.btnOK", "btnStart", get<Arena5v5Model>()},
                 {Command::TYPE_SHOW_ARENA_15V15, "InsHero15v15", "tab3", "targetInfo.btnOK", get<Arena15v15Model>()}};
    for (const auto& c : cases) {
        enter(c.arena);
        // An unknown power must not be shown as zero, which would read as a very weak opponent.
        EXPECT_FALSE(sees("战力：0")) << "nobody knows the power yet";
        act(c.choice);
        EXPECT_FALSE(sees("战力：0"));
        // With several teams the challenge goes out before the lineup arrives; with one team the
        // editor comes in between, and the lineup arrives while it is open.
        if (c.model.arena.teams > 1) act(c.start);
        OpponentVO& opponent = c.model.matchmaker.opponents()[0];
        opponent.setLineupInfo(*Record::parse(R"([{"entityType":20,"name":"木人"}])"));
        c.model.matchmaker.opponents()[1].setLineupInfo(*Record::parse(R"([{"entityType":20,"name":"石人"}])")); // not the chosen one
        if (c.model.arena.teams == 1) act(c.start);
        report(c.name, 7, false, R"({"entityType":20,"entityId":1,"heroCardId":23,"name":"甲","maxHp":100})",
               R"({"entityType":20,"entityId":2,"name":"木人","maxHp":100})");
        pass(1.5);
        EXPECT_EQ(heads("team1"), "23") << "whatever the report calls the player's fighters, they are heroes";
        // The fighter has no card in the report or in the late lineup, so it is derived from the
        // rank of the opponent who was challenged.
        EXPECT_EQ(heads("team2"), text(41 + opponent.rankVO()->rankId % 15)) << c.name;
        get<game::ui::UILayerSignal>().close(c.model.arena.battlePanel);
    }
}

TEST_F(HeroArenasTest, TeamsAreSwappedAndEdited)
{
    enter(Command::TYPE_SHOW_ARENA_15V15);
    EXPECT_EQ(heads("team2"), "24 26 30 33");
    look("defence");
    act("btnTeam2Up");
    act("btnTeam2Down");
    // A request carries fifteen places, five for each team, with 0 for an empty one. The first
    // swap trades the first two teams and the second the last two.
    EXPECT_EQ(asked(SAVE_15), (Texts{R"({"heroes":[24,26,30,33,0,34,23,25,22,31,21,28,35,41,0],"isAtk":0})",
                                     R"({"heroes":[24,26,30,33,0,21,28,35,41,0,34,23,25,22,31],"isAtk":0})"}));
    EXPECT_EQ(heads("team3"), "34 23 25 22 31");

    served.clear();
    act("tab2");
    const std::string first = heads("team1");
    act("team3.btnOK");
    act("changeTeam_15V15.tab1");
    EXPECT_EQ(heads("blank2"), first);
    act("changeTeam_15V15.tab3");
    EXPECT_EQ(heads("blank2"), "35 31 33 41 36");
    for (const int card : {35, 31, 33, 41, 36}) touchHero("blank2", card);
    look("editor");
    act("btnStart");
    // One empty team among the three is enough to stop the save, even though the others are full.
    EXPECT_TRUE(sees("有阵容为空,请选择至少1名佣兵!"));
    act("alert.ok");
    const std::string all = heads("fill");
    act("tabGroup2.tab2");
    settle();
    EXPECT_LT(heads("fill").size(), all.size()) << "only those of one attribute";
    act("tabGroup2.tab1");
    // Hero 33 was taken out of the third team above, so it is free to be chosen again.
    touchHero("fill", 33);
    act("btnStart");
    // The third team is filled up with zeros to five places, which keeps the teams apart in the
    // flat list.
    EXPECT_EQ(asked(SAVE_15), Texts{R"({"heroes":[34,23,24,21,25,22,26,28,30,32,33,0,0,0,0],"isAtk":1})"});
    // The editor returns to the attack tab, and a tab that is open cannot be pressed.
    EXPECT_FALSE(enabled("tab2"));
    EXPECT_EQ(heads("team3"), "33");
}

// The server may send both lineups in each reply, or only the one that was saved.
TEST_F(HeroArenasTest, LineupsStayAsTheServerHasThemWhereAnEarlierAnswerComesLast)
{
    enter(Command::TYPE_SHOW_ARENA_15V15);
    auto& arena = get<Arena15v15Model>();
    auto& skins = get<Arena1v1Model>();
    const auto kept = [&](const char* name) { return serialize(world.accounts.state("1", "24")["lineups"].at(name)); };
    const auto client = [&](Stance stance) {
        std::vector<int> cards;
        // Padding each team to five gives the same flat list of fifteen that the server keeps, so
        // the two can be compared as text.
        for (const game::lineup::Lineup& team : arena.teams(stance)) std::ranges::copy(team.padded(5), std::back_inserter(cards));
        return Record::list({cards.begin(), cards.end()}).json();
    };
    LateAnswers late;
    set(R"({"delay":{"areasrv.instanceHandler.*":1}})");
    for (const bool tellsBoth : {true, false})
        for (const auto& [first, second] : {std::pair{DEFENCE, DEFENCE}, {DEFENCE, ATTACK}, {ATTACK, DEFENCE}, {ATTACK, ATTACK}}) {
            arena.swapLineup(12, first);
            arena.swapLineup(23, second);
            sync();
            // Works as a stack: the replies are let go in reverse, so the stance of the second
            // save is at the back when the first reply leaves.
            std::vector<Stance> answered{first, second};
            world::hooks.outgoing = [&](const std::string& route, boost::json::value& body) {
                if (tellsBoth || !route.ends_with(SAVE_15)) return;
                // Leaves the reply with the lineup that was saved and takes the other one out.
                body.as_object().erase(answered.back() == ATTACK ? "hero15v15DefLineup" : "hero15v15AtkLineup");
                answered.pop_back();
            };
            late.come({1, 0});
            sync();
            // The hook refers to variables of this round, so it has to be gone before the round
            // ends.
            world::hooks.outgoing = {};
            EXPECT_EQ(client(ATTACK), kept("atk15")) << first << second << tellsBoth;
            EXPECT_EQ(client(DEFENCE), kept("def15")) << first << second << tellsBoth;
        }
    for (const Stance stance : {DEFENCE, ATTACK}) skins.saveSkin(stance, 13, 1301);
    sync();
    late.come({1, 0});
    sync();
    // Both stances must hold 1301 after their replies came in reverse, which makes 2602.
    EXPECT_EQ(skins.skin(ATTACK) + skins.skin(DEFENCE), 2602);
}

TEST_F(HeroArenasTest, ASeriesIsPlayedSkippedAndFinished)
{
    enter(Command::TYPE_SHOW_ARENA_15V15);
    act("tab3");
    act("btnPos3");
    look("opponents");
    const std::string rank = place("btnPos3"), name = shown("btnPos3.name");
    const Texts teams{heads("team1"), heads("team2"), heads("team3")};
    act("targetInfo.btnOK");
    pass(3);
    look("fight");
    for (size_t battle = 0; battle < 3; ++battle) {
        EXPECT_EQ(heads("arena_fight_15V15.team2"), teams[battle]);
        // The second battle is left to play to its end, while the other two are skipped, so both
        // ways to a result are covered.
        if (battle == 1)
            for (int i = 0; i < 200 && !find("scrResult"); ++i) pass(1);
        else
            act("arena_fight_15V15.btnNext");
        EXPECT_NE(heads("arena_fight_15V15.team1").find(heads("progress6")), std::string::npos) << "the result of this battle";
        EXPECT_EQ(enabled("arena_result_15V15_1.btnNext"), battle < 2);
        if (battle < 2) act("arena_result_15V15_1.btnNext");
    }
    pass(4.5);
    look("third result");
    act("btnFinish");
    EXPECT_EQ(shown("enemyName"), name);
    EXPECT_EQ(pictures("scrResult", "bigFiles/"), "win");
    look("series");
    act("arena_result_15V15_2.btnReturn");
    EXPECT_EQ(amount("count"), "2");
    act("tab1");
    EXPECT_EQ(place("selfInfo"), rank);
}

TEST_F(HeroArenasTest, TheNextBattleWaitsForItsOwnReport)
{
    enter(Command::TYPE_SHOW_ARENA_15V15);
    act("tab3");
    act("btnPos3");
    served.clear();
    act("targetInfo.btnChange");
    EXPECT_EQ(asked("queryHero15v15Info").size(), 3u) << "others are on offer";
    // Asking for others moves the choice from the third opponent back to the first, as the
    // challenge below shows.
    const std::string first = get<Arena15v15Model>().matchmaker.opponents()[0].rankVO()->playerId;
    act("targetInfo.btnOK"); // brings the reports of three battles, which the next challenge must not play
    EXPECT_EQ(asked("createInsHero15v15"), Texts{R"({"matcherId":")" + first + "\"}"});
    pass(1.5);
    act("btnClose");
    // btnClose on the battle screen leaves no further battle to go to, unlike btnNext there.
    EXPECT_FALSE(enabled("arena_result_15V15_1.btnNext"));
    act("btnFinish");
    act("arena_result_15V15_2.btnReturn");
    // Outlasts the cooldown of 30 seconds, so that the next challenge is allowed.
    pass(31);

    holdChallenges();
    act("targetInfo.btnOK");
    for (int sent = 0; sent < 2; ++sent)
        report("InsHero15v15", 1, true, hero(1, 21, "甲") + "," + hero(3, 25, "戊"), hero(2, 22, "乙")); // counts once
    pass(1.5);
    act("arena_fight_15V15.btnNext");
    // One report has been counted, so there is no second battle to go on to until its own report
    // arrives.
    EXPECT_FALSE(enabled("arena_result_15V15_1.btnNext"));
    report("InsHero15v15", 2, false, hero(1, 23, "丙"), hero(2, 24, "丁") + "," + hero(4, 26, "己"));
    EXPECT_EQ(get<Arena15v15Model>().cooldown(), 30);
    act("arena_result_15V15_1.btnNext");
    EXPECT_EQ(heads("arena_fight_15V15.team1"), "23");
    EXPECT_EQ(heads("arena_fight_15V15.team2"), "24 26");
    act("btnClose");
    EXPECT_EQ(shown("progress6.name"), "丙");
    EXPECT_TRUE(find("progress2") && !find("progress3") && !find("progress7")) << "a row for each fighter of this battle";
    served.clear();
    act("btnFinish");
    // One win and one defeat were reported, yet the score is 1 to 2: a battle without a report
    // counts for the opponent.
    EXPECT_EQ(shown("value1") + shown("value2") + pictures("scrResult", "bigFiles/"), "12fail");
    EXPECT_EQ(asked("queryRank"), Texts{});
}

TEST_F(HeroArenasTest, ReportsOfOneSeedAreCountedEach)
{
    loseControl("arena_fight_15V15", "number");
    enter(Command::TYPE_SHOW_ARENA_15V15);
    act("tab3");
    holdChallenges();
    act("targetInfo.btnOK");
    // The first two reports differ in their outcome alone, the last two in the rival's name alone.
    // Telling repeats by the seed would drop two of them, and the score could not become 2 to 1.
    for (const auto& [won, rival] : {std::pair(false, "乙"), {true, "乙"}, {true, "丙"}})
        report("InsHero15v15", 7, won, hero(1, 21, "甲"), hero(2, 22, rival));
    pass(1.5);
    act("btnClose");
    act("btnFinish");
    EXPECT_EQ(shown("value1") + shown("value2") + pictures("scrResult", "bigFiles/"), "21win");
}
