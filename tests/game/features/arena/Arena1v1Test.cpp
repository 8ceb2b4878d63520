/*
 * Plays the one-against-one arena through its screens and checks what the player sees, what the
 * client asks of the server and what the model keeps. The fixture enters the arena first, so a
 * test begins on the preparation screen; from there a challenge leads to the battle, the result
 * and back, while time is moved on by hand. Some tests let the server fight the battle, others
 * hand in a report of their own to fix the damage, the skins or the blows. Rules given to the
 * server make it refuse, stay silent or merely confirm.
 */
#include "InArena.h"
#include "engine/controls/ProgressBar.h"
#include "game/mirror/heroes/HeroVO.h"
#include "game/mirror/heroes/HerosModel.h"
#include "game/mirror/player/DailyRecords.h"
#include "game/mirror/ranks/RankingListModel.h"
#include "game/mirror/state/BagVO.h"
#include "game/services/core/QuickBuySignal.h"
#include "game/toolkit/cells/RisingNumber.h"
#include "support/loseControl.h"

using namespace engine;
using namespace game::arena;

static const char* CREATE = "createInsPlayer1v1";

struct Arena1v1Test : InArena {
    Arena1v1Test() { enter(Command::TYPE_SHOW_ARENA_1V1); }
    // Hands a rank reply straight to the ranking model, so that a test chooses the moment at which
    // the place changes.
    void takeRank(int rank)
    {
        get<game::ranks::RankingListModel>().setRequstRankData(
            *Record::parse(text(R"({"rankName":"InsPlayer1v1","playerRank":{"rankId":)", rank, R"(,"rankItem":{}}})")));
    }
    // Needs the battle screen to be showing, since the bar is looked up by its path there. The
    // value is a share of the full bar: 70 of 100 hit points give 0.7.
    double life(const char* player) { return static_cast<ProgressBar*>(find(text("arena_fight_1V1.", player, ".hp")))->value(); }
    // The cards over which damage numbers rise at the moment, with "?" for a number beside both.
    std::set<std::string> hitCards()
    {
        std::set<std::string> cards;
        const auto& fight = static_cast<Container&>(*find("arena_fight_1V1"));
        for (size_t i = 0; i < fight.count(); ++i) {
            const auto* number = dynamic_cast<game::cells::RisingNumber*>(fight.child(i));
            if (!number) continue;
            const auto holds = [&](const char* card) {
                // The number's own origin is turned into stage coordinates because the card's area
                // is measured on the stage too.
                return find(text("arena_fight_1V1.", card))->areaIn(stage).contains(number->toStage({}));
            };
            cards.insert(holds("player1") ? "player1" : holds("player2") ? "player2" : "?");
        }
        return cards;
    }
    Arena1v1Model& model = get<Arena1v1Model>();
};

TEST_F(Arena1v1Test, ShowsWhereThePlayerStands)
{
    EXPECT_EQ(place("selfInfo"), "21");
    EXPECT_EQ(shown("itemCount"), "×134");
    EXPECT_EQ(amount("count"), "5");
    // 1101 belongs to the lineup shown on entry; the attack lineup behind tab_att has 1201.
    EXPECT_EQ(pictures("selfInfo", "bigFiles/skin_"), "1101");
    look("prepare");
}

TEST_F(Arena1v1Test, AWinTakesTheOpponentsPlace)
{
    // A copy, because the win puts another opponent into this slot while the checks below still
    // need the old name, id and rank.
    const game::ranks::RankItemVO rival = *model.matchmaker.opponents()[2].rankVO();
    const std::string rivalSkin = pictures("player3", "bigFiles/skin_");
    EXPECT_EQ(shown("player3.playerName"), rival.playerName);

    act("player3.btnOK");
    EXPECT_EQ(asked(CREATE), Texts{R"({"matcherId":")" + rival.playerId + "\"}"});
    pass(2.2);
    EXPECT_NE(model.matchmaker.opponents()[2].rankVO()->playerId, rival.playerId);
    EXPECT_EQ(pictures("arena_fight_1V1.player2", "bigFiles/skin_"), rivalSkin) << "the battle shows the opponent who was challenged";
    EXPECT_LT(life("player2"), 1);
    look("fight");

    act("btnFinish");
    pass(4.2);
    EXPECT_EQ(pictures("scrResult", "bigFiles/"), "win");
    EXPECT_EQ(shown("enemyName"), rival.playerName);
    look("result");

    act("arena_result_1V1.btnOK");
    EXPECT_EQ(place("selfInfo"), text(rival.rankId));
    EXPECT_EQ(amount("count"), "4");
}

TEST_F(Arena1v1Test, TheNextChallengeWaitsForTheCooldown)
{
    act("player3.btnOK");
    pass(1.25);
    act("btnFinish");
    act("arena_result_1V1.btnOK");
    EXPECT_EQ(shown("coolDown"), text("(", model.cooldown(), "秒后可挑战)"));
    // During the cooldown the button cannot be found at all, so a challenge has nothing to start
    // from.
    EXPECT_FALSE(find("player1.btnOK"));
    look("cooldown");
    // Leaves five seconds on the clock, which also shows that the label pads to two digits.
    pass(model.cooldown() - 5);
    EXPECT_EQ(shown("coolDown"), "(05秒后可挑战)");
    pass(5);
    act("player1.btnOK");
    EXPECT_EQ(asked(CREATE).size(), 2u);
}

TEST_F(Arena1v1Test, TheCooldownRunsFrom29AndTheSharesAddUp)
{
    std::vector<int> ticks;
    get<ArenaSignal>().add(this, [&](int code, const Payload& left) {
        if (code == ArenaSignal::TYPE_MODEL_COOLDOWN_1V1) ticks.push_back(left.integer());
    });
    set(R"({"answer":{"areasrv.instanceHandler.createInsPlayer1v1":{"code":200}}})");
    // The server now answers with a bare code 200, so the challenge stays open until the test
    // hands in a report.
    act("player1.btnOK");
    const auto screen = [this] { return shown("arena_prepare_1v1") + " " + place("arena_prepare_1v1") + " " + amount("count"); };
    const std::string before = screen();
    // A ticket count and a rank that arrive while the battle is still to be shown would give away
    // its outcome, so the preparation screen has to hold its old values.
    setTickets(1010, 1);
    takeRank(7);
    EXPECT_EQ(screen(), before) << "nothing tells the result before the battle";
    sync();
    served.clear();
    report("InsPlayer1v1", 7, false, R"({"entityType":10,"entityId":1,"name":"甲","maxHp":100,"statDamage":2})",
           R"({"entityType":10,"entityId":2,"name":"乙","maxHp":100,"statDamage":1})");
    EXPECT_EQ(asked("queryRank"), Texts{}) << "a defeat changes no place";
    pass(33);
    EXPECT_EQ(pictures("scrResult", "bigFiles/"), "fail");
    // Two of three points of damage are 66.666 percent, cut to 66.66 and not rounded up. The other
    // side gets the rest, 33.34, so that both add up to 100.
    EXPECT_EQ(shown("value1") + shown("value2"), "2(66.66%)1(33.34%)");
    EXPECT_DOUBLE_EQ(life("player2"), 0.2);
    // Counting from 29 down to 0 gives thirty signals, and the closing -1, the value of a model
    // without a cooldown, makes 31.
    ASSERT_EQ(ticks.size(), 31u);
    EXPECT_EQ(std::pair(ticks.front(), ticks.back()), std::pair(29, -1));

    report("InsPlayer1v1", 8, false, "", "");
    EXPECT_EQ(model.cooldown(), 30);
    // One long turn takes about 20 from the 30, so the cooldown has to follow the clock and not
    // the number of turns. The bound of 11 leaves a second to spare.
    loop.turn(20); // the phone slept
    EXPECT_LE(model.cooldown(), 11);
}

TEST_F(Arena1v1Test, AReportThatComesTwiceIsPlayedOnce)
{
    // The same report arrives again 1.5 seconds later, while its battle is on the screen.
    for (int i = 0; i < 2; ++i) {
        report("InsPlayer1v1", 7, true, R"({"entityType":10,"entityId":1,"skinId":1301,"maxHp":100})",
               R"({"entityType":10,"entityId":2,"profession":12,"skinId":1201,"maxHp":100})");
        pass(1.5);
    }
    EXPECT_FALSE(find("arena_prepare_1v1")) << "nothing is drawn beneath the battle";
    pass(4);
    EXPECT_TRUE(find("arena_result_1V1"));
    EXPECT_DOUBLE_EQ(life("player2"), 0.2);
}

TEST_F(Arena1v1Test, TheReportTellsTheSkinsWhileNoLineupIsKnown)
{
    set(R"({"drop":{"data/*":true,"areasrv.infoHandler.askPVPPlayer1v1Lineup":true}})");
    // With the model emptied and the lineup replies dropped, the skinId in the report is the one
    // source left for both cards.
    model.clearForLogout();
    report("InsPlayer1v1", 7, true, R"({"entityType":10,"entityId":1,"skinId":1301,"maxHp":100})",
           R"({"entityType":10,"entityId":2,"profession":12,"skinId":1201,"maxHp":100})");
    pass(1.25);
    EXPECT_EQ(pictures("arena_fight_1V1.player1", "bigFiles/skin_"), "1301");
    EXPECT_EQ(pictures("arena_fight_1V1.player2", "bigFiles/skin_"), "1201");
}

TEST_F(Arena1v1Test, TheResultFollowsTheLastBlow)
{
    const std::string strike = R"({"srcId":1,"chips":[{"destId":2,"addHp":-50}]})";
    report("InsPlayer1v1", 7, true, R"({"entityType":10,"entityId":1,"skinId":1301,"maxHp":100})",
           R"({"entityType":10,"entityId":2,"profession":12,"skinId":1201,"maxHp":100})", strike + "," + strike);
    pass(1.25); // until the screen shows
    // Small frames stop the loop right when the second blow of 50 takes the last of the 100 hit
    // points. The limit of 100 frames ends it after two seconds if the blows never land.
    for (int frame = 0; frame < 100 && life("player2") > 0; ++frame) play(0.02, 0.02);
    EXPECT_EQ(life("player2"), 0);
    EXPECT_EQ(hitCards(), std::set<std::string>{"player2"});
    // The result has to open between 0.4 and 0.6 seconds after the last blow.
    play(0.4);
    EXPECT_FALSE(find("arena_result_1V1"));
    play(0.2);
    EXPECT_TRUE(find("arena_result_1V1"));
}

TEST_F(Arena1v1Test, WhoeverMakesAMoveHopsAndMayHealHimself)
{
    // The trailing comma lets the blows be strung together in front of the healing move.
    const std::string strike = R"({"srcId":2,"chips":[{"destId":1,"addHp":-20}]},)";
    report("InsPlayer1v1", 7, true, R"({"entityType":10,"entityId":1,"skinId":1101,"maxHp":100})",
           R"({"entityType":10,"entityId":2,"profession":12,"skinId":1201,"maxHp":100})",
           strike + strike + strike + R"({"srcId":1,"chips":[{"destId":1,"addHp":30}]})");
    pass(1.25); // until the screen shows
    const DisplayObject* cards[] = {find("arena_fight_1V1.player1"), find("arena_fight_1V1.player2")};
    ASSERT_TRUE(cards[0] && cards[1]);
    EXPECT_EQ(life("player1"), 1) << "nobody strikes before that";
    // Both cards are measured against this height, so they have to stand level before the first
    // move.
    const float ground = cards[0]->y();
    std::string hops;
    std::set<std::string> hit;
    for (int frame = 0; frame < 100; ++frame) {
        play(0.02, 0.02);
        // A name is added when a card is off the ground and was not the last one noted. Three hops
        // of player2 in a row thus count once, and the expected text shows the order of the sides.
        for (const int side : {0, 1})
            if (cards[side]->y() != ground && !hops.ends_with(cards[side]->name())) hops += cards[side]->name();
        hit.merge(hitCards());
    }
    EXPECT_EQ(hit, std::set<std::string>{"player1"});
    EXPECT_EQ(hops, "player2player1");
    // Three blows of 20 leave 40 of 100, and the healing of 30 brings it to 70.
    EXPECT_DOUBLE_EQ(life("player1"), 0.7);
}

TEST_F(Arena1v1Test, AnEmptyReportEndsAtOnce)
{
    report("InsPlayer1v1", 7, true, "", "0", 0);
    pass(1.5);
    EXPECT_DOUBLE_EQ(life("player1"), 1);
    pass(4);
    // With no damage on either side the first share is 0, and the second is still the rest of 100.
    EXPECT_EQ(shown("value1") + shown("value2"), "0(0.00%)0(100.00%)");
    act("arena_result_1V1.btnOK");
    EXPECT_FALSE(find("arena_fight_1V1"));
}

TEST_F(Arena1v1Test, ARefusedChallengeCanBeSentAgain)
{
    troubleExpected = true;
    set(R"({"refuse":{"areasrv.instanceHandler.createInsPlayer1v1":1701}})");
    act("player1.btnOK");
    EXPECT_TRUE(sees("网络异常，请稍后再试！"));
    // An open challenge freezes the counter, so the change to 2 proves that the refusal has ended
    // the waiting.
    setTickets(1010, 2);
    EXPECT_EQ(amount("count"), "2") << "the screen follows the tickets again";
    set(R"({"refuse":{}})");
    act("player1.btnOK");
    pass(1.5);
    EXPECT_TRUE(find("arena_fight_1V1"));
}

TEST_F(Arena1v1Test, CertificatesStandInForTickets)
{
    // Tells the picture beside the counter together with its number: image016 goes with
    // certificates, image015 with tickets.
    const auto hold = [&](int count) {
        model.itemCertificate()->setItemCount(count);
        return pictures("count", "panels/arena/") + " " + amount("count");
    };
    EXPECT_FALSE(find("btnBuy"));
    setTickets(1010, 0);
    // Above 99 the counter shows "99plus"; 99 itself is still written out.
    EXPECT_EQ(hold(150), "image016 99plus");
    look("certificates");
    EXPECT_EQ(hold(99), "image016 99");
    EXPECT_EQ(hold(0), "image016 0");
    act("player1.btnOK");
    EXPECT_TRUE(sees("剩余次数不足，无法挑战！"));
    EXPECT_EQ(asked(CREATE), Texts{});
    act("alert.ok");

    setTickets(1010, 3);
    // While tickets are left they are shown, and the seven certificates do not matter.
    EXPECT_EQ(hold(7), "image015 3");
    EXPECT_FALSE(find("btnBuy"));
    setTickets(1010, 0);
    // No ticket is left, but the seven certificates still allow a challenge.
    EXPECT_TRUE(model.checkTickets());
    int offered = 0;
    auto& quickBuy = get<game::QuickBuySignal>();
    quickBuy.add(this, [&] { offered = quickBuy.obj.integer(); });
    act("btnBuy");
    EXPECT_EQ(offered, 810209);
}

TEST_F(Arena1v1Test, ThePickerSendsTheSkinOfTheLineupThatShows)
{
    const char* ROUTE = "InsPlayer1v1_ChangeLineup";
    const auto card = [&] { return pictures("selfInfo", "bigFiles/skin_"); };
    act("tab_att");
    EXPECT_EQ(card(), "1201");
    act("selfInfo.btnChange");
    EXPECT_EQ(card(), "1201");
    // The skin already worn is not offered again.
    EXPECT_EQ(pictures("blank", "panels/playerSkin/skin_").find("1201"), std::string::npos);
    look("picker");
    const Rect grid = static_cast<Container*>(find("targetInfo.blank"))->child(0)->areaIn(stage);
    EXPECT_LE(grid.x + grid.width, 1280) << "the grid has the size that its document gives";

    act("tab4");
    act("blank.teamComponent");
    EXPECT_EQ(card().substr(0, 2), "13");
    act("tab_def");
    act("tab_att");
    EXPECT_EQ(card(), "1201") << "a change of the lineup drops the pick";
    // The same button opens the picker and leaves it. Without a pick standing, leaving sends
    // nothing.
    act("selfInfo.btnChange");
    EXPECT_EQ(asked(ROUTE), Texts{});

    act("selfInfo.btnChange");
    act("tab4");
    act("blank.teamComponent");
    const std::string picked = card();
    act("selfInfo.btnChange");
    EXPECT_EQ(asked(ROUTE), Texts{R"({"changeProfession":13,"skinId":)" + picked + R"(,"isAtk":1})"});
    EXPECT_TRUE(find("arena_prepare_1v1"));
    EXPECT_EQ(card(), picked);

    // Opening the picker and returning from it has to work without a skin to show.
    model.clearForLogout(); // now no skin is known
    act("tab_att");
    loseControl("changeTeam_1V1", "norank");
    loseControl("arena_prepare_1v1", "norank");
    loseControl("arena_prepare_1v1", "noReward");
    act("selfInfo.btnChange");
    act("changeTeam_1V1.btnReturn");
    EXPECT_TRUE(find("arena_prepare_1v1"));
}

TEST_F(Arena1v1Test, TheNextAccountBeginsAnew)
{
    // The account changes while this challenge and its cooldown are still under way, so leftovers
    // would show up in the next account.
    act("player3.btnOK");
    pass(1.5);
    changeAccount("2");
    enters();
    dismissEvents();
    EXPECT_EQ(model.cooldown(), -1);
    EXPECT_EQ(model.skin(DEFENCE), 0);
    EXPECT_FALSE(get<Arena5v5Model>().matchmaker.opponents()[0].rankVO());

    served.clear();
    enter(Command::TYPE_SHOW_ARENA_1V1);
    // An account without a skin gets a first attack lineup, which the client saves by itself.
    EXPECT_EQ(asked("InsPlayer1v1_ChangeLineup"), Texts{R"({"changeProfession":11,"skinId":1100,"isAtk":1})"});
    EXPECT_EQ(asked("InsHero5v5_ChangeLineup"), Texts{}) << "too few heroes";
    EXPECT_EQ(pictures("selfInfo", "bigFiles/skin_"), "1100");
    EXPECT_TRUE(find("norank"));
    EXPECT_FALSE(find("itemCount"));
    look("unranked");
    takeRank(7);
    EXPECT_EQ(place("selfInfo"), "7");
    EXPECT_TRUE(find("itemCount") && !find("norank"));
    act("btnReturn");

    for (const auto& [arena, refusal] : {std::pair{Command::TYPE_SHOW_ARENA_5V5, "已召唤佣兵数量小于5名,无法进入5V5竞技场!"},
                                         {Command::TYPE_SHOW_ARENA_15V15, "已召唤佣兵数量小于15名,无法进入15V15竞技场!"}}) {
        enter(arena);
        EXPECT_TRUE(sees(refusal));
        EXPECT_FALSE(find("btnReturn"));
        act("alert.ok");
    }
    auto& heroes = get<game::heroes::HerosModel>();
    // The count is taken anew for each hero, so marking stops once five are summoned, and the |=
    // keeps those who already were.
    for (const auto& [card, hero] : heroes.dicAllHeros) hero->summoned |= heroes.summonedHerosCount() < 5;
    enter(Command::TYPE_SHOW_ARENA_5V5);
    EXPECT_EQ(asked("InsHero5v5_ChangeLineup").size(), 2u) << "five are enough";
    act("btnReturn");
    get<game::player::InstInfoListVO>().clearForLogout(); // as if none had come yet
    open(game::ui::UILayerSignal::TYPE_SHOW_AREAN_5V5_PREPARE);
    // Without instance data there are no tickets to count, so the certificates show with 0 until
    // the push brings five tickets.
    EXPECT_EQ(pictures("count", "panels/arena/") + amount("count"), "image0160");
    push("onInitInstanceInfos", R"({"instanceInfos":[{"instanceTypeId":1011,"totalTickets":5,"useTickets":0}]})");
    EXPECT_EQ(pictures("count", "panels/arena/") + amount("count"), "image0155");
}
