/*
 * Drives the automatic battles by pushing made-up server messages and letting time pass, then
 * checks the model, the battle chat, the farm screen and the requests sent. A battle arrives as
 * summary, monster and moves, and its reward follows separately under the same seed; tests
 * withhold, repeat or reorder these parts to probe the queue. Moves play at two a second, after
 * which a countdown leads into the search for the next monster. Further tests cover the sale of
 * quick runs, the team editor, changes of connection or account, and the tutorial arrow.
 */
#include "engine/controls/ProgressBar.h"
#include "game/app/login/LoginService.h"
#include "game/features/chat/ChatSignal.h"
#include "game/features/farm/BattleFarmModel.h"
#include "game/features/farm/FarmModel.h"
#include "game/features/farm/FarmSignal.h"
#include "game/features/farm/QuickRun.h"
#include "game/mirror/heroes/HeroVO.h"
#include "game/mirror/heroes/HerosModel.h"
#include "game/mirror/player/PlayerVO.h"
#include "game/mirror/state/MoneyVO.h"
#include "game/services/core/ShowNewSignal.h"
#include "game/services/network/GatewayService.h"
#include "game/services/network/SessionSignal.h"
#include "game/services/tables/InstanceTables.h"
#include "game/services/tables/PlayerTables.h"
#include "game/toolkit/cells/HeadCell.h"
#include "game/toolkit/ui/AsyncImage.h"
#include "game/toolkit/ui/EffectMovieClip.h"
#include "game/toolkit/ui/GreyBox.h"
#include "game/toolkit/widgets/HeadGrid.h"
#include "support/GameState.h"
#include "support/LateAnswers.h"
#include "support/followArrow.h"
#include "support/heard.h"
#include "world/server/Script.h"

#include <regex>

using namespace engine;
using namespace game;
using namespace game::farm;
using network::SessionSignal;
using S = ui::UILayerSignal;
using Texts = std::vector<std::string>;

namespace
{

// The ends of the indexes of all digit images in an object: "1207", "m" for a minus, "p" for a plus.
std::string digits(const DisplayObject* in)
{
    // An image from any other folder yields nothing. For digits, the part after the last
    // underscore is the character itself.
    if (const auto* image = dynamic_cast<const ui::AsyncImage*>(in))
        return image->index().starts_with("commons/numbers/") ? image->index().substr(image->index().rfind('_') + 1) : "";
    std::string all;
    // Children are read in their order in the container, so the result reads like the number as
    // long as the digits were added from left to right.
    if (const auto* box = dynamic_cast<const Container*>(in))
        for (size_t i = 0; i < box->count(); ++i) all += digits(box->child(i));
    return all;
}

// Whether a skill's effect plays in an object.
bool isStruck(const DisplayObject* in)
{
    // An effect that is still in the tree but hidden counts as not playing.
    if (dynamic_cast<const ui::SkillAttackEffect*>(in)) return in->visible();
    const auto* box = dynamic_cast<const Container*>(in);
    for (size_t i = 0; box && i < box->count(); ++i)
        if (isStruck(box->child(i))) return true;
    return false;
}

struct FarmTest : InGame {
    FarmModel& farm = get<FarmModel>();
    player::PlayerVO& lord = get<player::PlayerVO>();
    Heard heard{get<FarmSignal>()};
    std::string told; // the battle channel, without markup

    FarmTest()
    {
        // The first two seconds pass before the chat is listened to, so their lines do not get
        // into told. The signal codes in heard are recorded from earlier on, since that member is
        // built before this body runs.
        pass(2);
        get<chat::ChatSignal>().add(this, [this](int code, const Payload& line) {
            if (code == chat::ChatSignal::TYPE_UPDATE_BATTLE) told += std::regex_replace(line.text(), std::regex("<[^>]*>"), "") + "\n";
        });
    }

    // Wraps the members in an object with the seed, which ties the separate messages of one battle
    // together, and hands it to the gateway as if the server had pushed it.
    void send(const char* route, int seed, const std::string& members)
    {
        get<network::GatewayService>().onPush(route, *Record::parse(text(R"({"farmSeed":)", seed, ",", members, "}")));
    }
    // The moves alternate: the player takes 100 of the monster's 1000, then the monster hits the hero 23, who gets a little back.
    void announce(int seed, int moves, int win = 1, int mobType = 1)
    {
        std::string all;
        for (int i = 0; i < moves; ++i)
            all += text(i ? "," : "", R"({"skillId":114,"skillLevel":3,"roundId":)", i / 2,
                        i % 2 ? R"(,"srcId":9001,"chips":[{"destId":23,"addHp":-1234},{"destId":23,"addHp":56}]})"
                              : R"(,"srcId":11,"chips":[{"destId":9001,"addHp":-100}]})");
        send("onFarmSummary", seed, text(R"("win":)", win, R"(,"roundCount":)", (moves + 1) / 2));
        send("onFarmMobs", seed, text(R"("mobs":[{"entityId":9001,"name":"怪)", seed, R"(","maxHp":1000,"mobType":)", mobType, "}]"));
        send("onFarmRound", seed, R"("rounds":[)" + all + "]");
    }
    // The amounts are the base of the expected incomes: 500 silver in a battle counted as 10
    // seconds makes 180000 an hour, and 20 experience in 20 seconds makes 3600.
    void reward(int seed) { send("onFarmReward", seed, R"("reward":{"exp":20,"coin":500,"itemList":[{"type":43,"name":"灯油"}]})"); }
    void battle(int seed, int moves, int win = 1, int mobType = 1)
    {
        announce(seed, moves, win, mobType);
        reward(seed);
    }
    size_t times(int code, const Codes& codes) { return size_t(std::ranges::count(codes, code)); }
    bool tells(const std::string& words) const { return told.find(words) != told.npos; }
    // Returns the filled share of a health bar, from 0 to 1. The progress bar is the first child
    // of the control's fill.
    double life(const std::string& bar)
    {
        return static_cast<ProgressBar*>(static_cast<Container*>(find(bar + ".fill"))->child(0))->value();
    }

    // Whether it moves within a second. Lets the time until then pass.
    bool jumps(const char* control)
    {
        // Advances in steps of a 32nd of a second and stops at the first one in which the control
        // is being tweened. Calls in a row therefore check an order in time, each going on from
        // where the last one stopped.
        for (int i = 0; i < 32 && !loop.tweens().isTweening(*find(control)); ++i) play(1. / 32, 1. / 32);
        return loop.tweens().isTweening(*find(control));
    }

    void choose(size_t place)
    {
        settle();
        press(*static_cast<widgets::HeadGrid*>(static_cast<Container*>(find("blank1.fill"))->child(0))->row(place));
    }
    // What the cell holds depends on the slot: a HeroVO for a hero, a plain number for the
    // player's skin.
    Payload chosen(const char* slot) { return static_cast<cells::HeadCell*>(static_cast<Container*>(find(slot))->child(0))->subject(); }
};

TEST_F(FarmTest, EachBattleCountsItsTimeAndIncome)
{
    battle(1, 10);
    const FightEfficiencyVO& income = farm.loop->efficiencyVO;
    EXPECT_EQ(farm.loop->getBattleTimeVO().second(), 30);
    EXPECT_EQ(farm.loop->getBattleTimeVO().countDownTime, 5); // (20 - 10) / 2 seconds: the map's battles take at least 20 moves
    // Ten moves last five seconds, but the battle is counted as 20 moves and so as ten seconds.
    // That gives 500 * 360 = 180000 silver an hour.
    EXPECT_EQ(income.timeLong, 10);
    EXPECT_EQ(income.perCoin, 180000);
    EXPECT_EQ(income.power, lord.calcPower());
}

TEST_F(FarmTest, HitsWoundWhoeverStandsInTheSlots)
{
    battle(1, 10);
    EXPECT_EQ(Texts({farm.team[0].eName(), farm.team[1].eName(), farm.team[2].eName(), farm.team[3].eName()}),
              Texts({"暗夜公爵", "剑客青岚", "月弓伊林", "花语仙子"}));
    // Just over one second covers the two moves that end at 0.5 and 1.0 seconds, and not the
    // third. The hit and the small healing of hero 23 are both applied to slot 1.
    pass(1.1);
    EXPECT_EQ(farm.monster.hpVO()->value(), 900);
    EXPECT_EQ(farm.team[1].hpVO()->maxValue() - farm.team[1].hpVO()->value(), 1234 - 56);
}

TEST_F(FarmTest, TheChatTellsABattleFromTheSearchToTheReward)
{
    battle(1, 10);
    pass(5.6);
    // The dot stays within a line while [^]* also crosses line ends, so the expression fixes the
    // order of the lines but leaves room for further moves between round 2 and the defeat.
    EXPECT_TRUE(std::regex_search(told, std::regex("云舟 遭遇了 怪1！\n.*云舟 对 怪1使用Lv.3.*造成100伤害.*\n"
                                                   ".*怪1 对 剑客青岚使用Lv.3.*造成1234伤害.*\n.*开始第2回合[^]*怪1 被击败了.\n"
                                                   ".*500银币.*20经验.*灯油.*\n.*正在寻怪中")))
        << told;
    EXPECT_FALSE(tells("第1回合")) << told;
    told.clear();
    pass(3);
    EXPECT_TRUE(tells("正在寻怪中")) << "the search is told again and again";
    EXPECT_FALSE(farm.monster.iEntity());
    // Any result other than 1 is told as a defeat of the player, here both 0 and 2.
    for (const int lost : {0, 2}) {
        told.clear();
        battle(2, 1, lost);
        pass(1.2);
        EXPECT_TRUE(tells("云舟 被击败了.")) << told;
        // The first and the last place are the same only if the item is named no more than once.
        EXPECT_EQ(told.find("灯油"), told.rfind("灯油")) << "each battle tells only its own reward";
    }
}

TEST_F(FarmTest, ABattleLeadsToTheMapThatSuitsTheTeam)
{
    battle(1, 1);
    pass(1.1);
    // The expected map is taken from the tables by the team's power, so the test does not depend
    // on a fixed map id.
    const int best = get<tables::StcAreaDataModel>().getAreaDataByPower(double(lord.calcPower()))->id;
    EXPECT_EQ(asked("changeMap"), Texts{text(R"({"mapId":)", best, "}")});
    EXPECT_GT(farm.loop->efficiencyVO.powerNext, double(lord.calcPower()));
    battle(2, 1);
    pass(1.1);
    EXPECT_EQ(asked("changeMap").size(), 1u) << "the team is there already";
}

TEST_F(FarmTest, TheNextBattleWaitsForItsRewardAndCountsOnce)
{
    battle(1, 2);
    announce(2, 2);
    announce(3, 2); // takes the place of the second
    // This reward belongs to a battle that is no longer waiting. It must neither start the third
    // battle nor add to the income.
    reward(2);
    pass(3);
    // After three seconds the first battle is long over, and still there has been one start: the
    // third has its moves but lacks its reward.
    EXPECT_EQ(times(FarmSignal::TYPE_BATTLE_START, heard.take()), 1u);
    reward(3);
    battle(4, 30);
    pass(1.7);
    EXPECT_EQ(farm.monster.eName(), "怪4");
    EXPECT_FALSE(tells("怪2")) << told;
    // Three rewards of 500 count, those of battles 1, 3 and 4. The fourth is included although it
    // has only just begun.
    EXPECT_EQ(farm.loop->efficiencyVO.totalCoin, 1500);
    EXPECT_EQ(farm.loop->efficiencyVO.timeLong, 10 + 10 + 15) << "a move takes half a second, and a battle at least 20 moves";
    // Thirty moves are more than the 20 that are counted at least, yet five seconds of countdown
    // remain.
    EXPECT_EQ(farm.loop->getBattleTimeVO().countDownTime, 5);
}

TEST_F(FarmTest, DamagedBattlesHoldNothingUp)
{
    get<network::GatewayService>().onPush("onFarmSummary", Record::map());
    // A battle without moves has nothing to play, but its reward must still be given once.
    battle(1, 0);
    EXPECT_EQ(times(FarmSignal::TYPE_BATTLE_REWARD, heard.take()), 1u);
    open(S::TYPE_SHOW_FARM);
    send("onFarmSummary", 2, R"("win":1,"roundCount":1)"); // without a monster, and with strangers
    // Covers ids that belong to nobody, a loss far beyond any health and a move that hits no one.
    // The reward is then sent twice for the same seed.
    send("onFarmRound", 2, R"("rounds":[{"srcId":0,"chips":[{"destId":0,"addHp":-1e300}]},{"srcId":7,"chips":[]}])");
    reward(2);
    reward(2);
    pass(1);
    battle(3, 2, 1, 999);
    EXPECT_EQ(farm.monster.eName(), "怪3");
    // Plays the battle with the unknown monster type to its end on the open screen; nothing is
    // checked after it but that it gets there.
    pass(2);
}

TEST_F(FarmTest, ALateQuickResultIsNotAddedToTheNext)
{
    const Record result = *Record::parse(R"({"exp":5,"coin":7,"items":[{"type":43,"typeId":890001,"itemCount":3}]})");
    farm.quickFarmReturn(result);
    farm.quickFarmReturn(result);
    // The second result replaces the items of the first; adding them would leave two entries.
    EXPECT_EQ(farm.quickFarmVO.arrItem.size(), 1u);
}

TEST_F(FarmTest, AbandoningTellsOnlyOfABattleThatWasThere)
{
    battle(1, 10);
    battle(2, 10);
    // One battle is playing and one is waiting when the connection starts anew. The first is told
    // with its announced result although most of its moves have not been played.
    get<SessionSignal>().dispatch(SessionSignal::TYPE_CONNECTING);
    EXPECT_TRUE(tells("怪1 被击败了.")) << told;
    told.clear();
    heard.take();
    // With nothing left to finish, the call must stay silent in the chat and on the signal. This
    // also shows that the waiting battle was dropped.
    farm.loop->finishBattle();
    EXPECT_EQ(told, "");
    EXPECT_EQ(heard.take(), Codes{});
}

TEST_F(FarmTest, ANewConnectionBeginsWithoutTheBattlesOfTheLast)
{
    for (const bool confirmed : {true, false}) {
        announce(1, 10); // its reward is lost, or comes just in time
        if (confirmed) reward(1);
        set(R"({"cut":"now"})");
        ASSERT_TRUE(until([&] { return sees("是否重试?"); }));
        served.clear();
        heard.take();
        Listener early; // the next battle comes before the heroes do
        get<SessionSignal>().add(&early, [&](int code, const Payload&) {
            if (code == SessionSignal::TYPE_QUERY_STARTED) battle(2, 40);
        });
        // Confirming reconnects by itself, while after cancelling the test has to log in again.
        touch(confirmed ? "alert.ok" : "alert.cancel");
        if (!confirmed) get<login::LoginService>().login();
        ASSERT_TRUE(until([&] { return inGame(); })) << state();
        sync();
        EXPECT_EQ(farm.monster.eName(), "怪2");
        // A single start since the cut means that the battle of the old connection was not taken
        // up again, not even where its reward had arrived.
        EXPECT_EQ(times(FarmSignal::TYPE_BATTLE_START, heard.take()), 1u);
        farm.loop->finishBattle();
    }
}

TEST_F(FarmTest, ALogoutEndsItAllAndTheNextPlayersFarmStarts)
{
    battle(1, 10);
    told.clear();
    changeAccount("2");
    ASSERT_TRUE(until([&] { return find("btnStart"); })) << state();
    // Eight seconds are more than the five that the abandoned battle would still have needed, so a
    // loop that kept running would have spoken or asked for a map by now.
    play(8, 0.1);
    EXPECT_EQ(told, "");
    EXPECT_EQ(asked("changeMap"), Texts{});
    const FightEfficiencyVO& income = farm.loop->efficiencyVO;
    EXPECT_EQ(income.totalCoin + income.perCoin + income.perExp + double(income.power) + income.powerNext, 0);
    EXPECT_EQ(farm.loop->getBattleTimeVO().second() + farm.loop->getBattleTimeVO().countDownTime, 0);

    Listener early; // the battle comes before the heroes do, and so before the skins
    get<SessionSignal>().add(&early, [&](int code, const Payload&) {
        if (code == SessionSignal::TYPE_QUERY_STARTED) battle(2, 40);
    });
    enters();
    EXPECT_EQ(farm.monster.eName(), "怪2");
    // 40 moves make 20 seconds, and 20 experience in that time are 3600 an hour. Income left over
    // from the last account would shift the figure.
    EXPECT_EQ(farm.loop->efficiencyVO.perExp, 3600) << "20 in 20 seconds, without those of the last player";
    dismissEvents();
    EXPECT_GT(farm.loop->efficiencyVO.power, lord.useProf()->power.power()); // with the heroes
    open(S::TYPE_SHOW_FARM);
    EXPECT_TRUE(farm.lord.skin());
    look("squire");
}

TEST_F(FarmTest, EachHitShowsOnWhoeverDealsAndTakesIt)
{
    open(S::TYPE_SHOW_FARM);
    battle(1, 4);
    EXPECT_TRUE(jumps("selfInfo.pos1")) << "whoever attacks";
    // Checked at the moment the attacker starts to move: the effect is on the monster and not yet
    // on the hero, whose turn comes half a second later.
    EXPECT_TRUE(isStruck(find("monsterInfo")) && !isStruck(find("pos3")));
    EXPECT_TRUE(jumps("monsterInfo.picture"));
    EXPECT_TRUE(isStruck(find("pos3")) && !isStruck(find("pos2")));
    pass(0.25);
    // Three numbers in the order of the hits: 100 off the monster, 1234 off the hero, then 56
    // back.
    EXPECT_EQ(digits(find("fly")), "m100m1234p56");
    for (const auto& [hit, fighter] : {std::pair{0, "monsterInfo"}, {1, "pos3"}}) {
        // Child 0 belongs to the hit on the monster and child 1 to the one on the hero. Each
        // number must lie within the width of its fighter and below the upper edge.
        const Rect wounded = find(fighter)->areaIn(stage), number = static_cast<Container*>(find("fly"))->child(size_t(hit))->areaIn(stage);
        EXPECT_TRUE(number.x > wounded.x && number.x < wounded.right() && number.y > wounded.y) << "the number rises from " << fighter;
    }
    EXPECT_NEAR(life("hp1"), 0.9, 1e-6);
    EXPECT_LT(life("pos3"), 1);
    EXPECT_EQ(life("pos2"), 1);
    look("battle");
}

TEST_F(FarmTest, ALookAtTheBattleHealsNobody)
{
    battle(1, 40);
    pass(5);
    const double before = farm.monster.hpVO()->value();
    open(S::TYPE_SHOW_FARM);
    // Five hits have landed before the screen opens, and the battle runs on meanwhile. If opening
    // it restored the monster's health, the value would be higher than before instead of lower.
    EXPECT_LT(farm.monster.hpVO()->value(), before);
}

TEST_F(FarmTest, WhoeverHasGrownBetweenBattlesShowsFullHealth)
{
    // Doubling the maximum without touching the value would leave the bar half full, unless the
    // value follows while no battle is on.
    farm.lord.hpVO()->maxValue = 2 * farm.lord.hpVO()->maxValue();
    open(S::TYPE_SHOW_FARM);
    EXPECT_EQ(life("pos1"), 1);
}

TEST_F(FarmTest, EachBattleBeginsWithItsMonsterAndInFullHealth)
{
    open(S::TYPE_SHOW_FARM);
    battle(1, 4, 1, 15);
    EXPECT_TRUE(find("hp3") && !find("hp1")) << "the bar of a chief";
    pass(2.6);
    battle(2, 4, 1, 2);
    EXPECT_TRUE(find("hp1") && !find("hp3"));
    const auto* picture = static_cast<Control*>(find("monsterInfo.picture"));
    // Checked before any time passes: the old picture must be gone at once and not stay until the
    // new one has loaded.
    EXPECT_FALSE(static_cast<ui::AsyncImage*>(picture->background())->image().texture()) << "the beaten monster has gone";
    pass(0.3);
    // 0.3 seconds are too short for the first move, so both bars must be full, 1 + 1, although the
    // last battle wounded both fighters.
    EXPECT_EQ(life("hp1") + life("pos3"), 2);
}

TEST_F(FarmTest, AMonsterTurnsGreyOnceItIsBeaten)
{
    open(S::TYPE_SHOW_FARM);
    const auto isGrey = [&] { return static_cast<ui::GreyBox*>(find("monsterInfo.picture"))->grey(); };
    battle(1, 20); // the last of ten hits takes the last of its life
    // The tenth hit is the 19th move and lands at 9.5 seconds, so 9.4 is just before it and 9.7
    // just after.
    pass(9.4);
    EXPECT_FALSE(isGrey());
    pass(0.3);
    EXPECT_TRUE(isGrey());
    pass(1);
    EXPECT_TRUE(find("search") && isGrey());
    // The next monster starts in colour, and since this battle is lost it must keep it when the
    // search begins.
    battle(2, 4, 2);
    EXPECT_FALSE(isGrey());
    pass(2.6);
    EXPECT_TRUE(find("search") && !isGrey()) << "it has won";
}

TEST_F(FarmTest, TheScreenCountsDownBattlesAndSearches)
{
    act("btnFarm");
    pass(2.5);
    EXPECT_TRUE(find("search"));
    EXPECT_EQ(shown("countDownString"), "");
    EXPECT_EQ(digits(find("countDown")), "000");
    look("search");

    for (const int seed : {1, 2}) {
        // The second battle arrives while the countdown of the first still shows five seconds, and
        // it begins at once.
        battle(seed, 4);
        EXPECT_FALSE(find("search"));
        EXPECT_EQ(digits(find("countDown")), "030");
        pass(2.6);
        const std::string frozen = digits(find("countDown"));
        pass(1);
        // Four moves leave (20 - 4) / 2 = 8 seconds from the end of the battle at 2.0. At 3.6
        // seconds 6.4 remain, which is shown rounded up as 7; two seconds later 4.4 remain, shown
        // as 5.
        EXPECT_EQ(shown("countDownString"), "(7)");
        pass(2);
        EXPECT_EQ(shown("countDownString"), "(5)");
        // The battle clock stands still during the countdown and keeps the value it had when the
        // fight ended.
        EXPECT_EQ(digits(find("countDown")), frozen);
    }
    look("after");
    pass(7);
    EXPECT_TRUE(find("search"));
    EXPECT_EQ(shown("countDownString"), "") << "the server takes longer than expected";
    act("btnReturn");
    play(30, 0.25); // the clock runs below zero
    open(S::TYPE_SHOW_FARM);
    EXPECT_EQ(digits(find("countDown")), "000");
}

TEST_F(FarmTest, TheWorldsNextBattleComesWhenTheSearchHasBeenCounted)
{
    for (int i = 0; i < 20; ++i) {
        // Runs the test world's own farm script instead of the hand-made messages, so that its
        // delay and the client's countdown are held against each other. Twenty runs cover
        // different numbers of moves.
        const auto sent = world::Script(world.library, world.accounts.state("1", "24"), world.dice).run("data/farm");
        size_t moves = 0;
        for (const auto& [route, body] : sent.pushes) {
            if (route == "onFarmRound") moves += body.at("rounds").as_array().size();
            get<network::GatewayService>().onPush(route, *Record::parse(boost::json::serialize(body)));
        }
        // Half a second for each move and half a second more. The countdown is added below, and
        // the world's delay may differ from the sum by up to one second.
        const double played = double(moves + 1) / 2;
        EXPECT_NEAR(sent.later.at(0).seconds, played + farm.loop->getBattleTimeVO().countDownTime, 1) << moves << " moves";
        farm.loop->finishBattle();
    }
}

TEST_F(FarmTest, AnArrowPullsTheStatisticsIn)
{
    open(S::TYPE_SHOW_FARM);
    battle(1, 4);
    const float outside = find("detail")->x();
    // The second press follows at once and must not send the panel back or further: it ends
    // exactly one width from where it began.
    for (int taps = 0; taps < 2; ++taps) press(*find("btnGoLeft"));
    pass(0.25);
    EXPECT_EQ(find("detail")->x(), outside - find("detail")->width());
    EXPECT_EQ(shown("detail3"), "银币：18万/小时");
    // Ten more seconds without income halve the rate: 500 silver in 20 seconds are 90000 an hour,
    // shown as 9万.
    farm.loop->efficiencyVO.count(10, 0, 0, 7);
    EXPECT_EQ(shown("detail3") + shown("detail5"), "银币：9万/小时队伍战力：7");
    push("onKillNumsChanged", R"({"killNums":[0,7,8,9]})");
    // The first of the four numbers is shown nowhere; the three labels take the ones after it.
    EXPECT_EQ(shown("record1") + shown("record2") + shown("record3"), "普通：7精英：8首领：9");
    pass(4);
    EXPECT_EQ(shown("detail1"), text("地图：", get<tables::StcAreaDataModel>().getAreaDataVO(lord.mapId())->mapName))
        << "after the battle, the team has gone to another map";
}

TEST_F(FarmTest, ItsChatButtonTellsOfNewLines)
{
    open(S::TYPE_SHOW_FARM);
    // News of another kind must not light the dot on the chat button.
    get<ShowNewSignal>().dispatch(ShowNewSignal::TYPE_NEW_MAIL);
    EXPECT_FALSE(find("btn161043.dot"));
    push("onChat", R"({"chatType":0,"content":"好","fromPlayerName":"青岚"})");
    EXPECT_TRUE(find("btn161043.dot"));
    act("btn161043");
    EXPECT_FALSE(find("btn161043.dot"));
}

TEST_F(FarmTest, QuickRunsAreSoldOneAfterAnother)
{
    open(S::TYPE_SHOW_FARM);
    const double diamonds = lord.money->diamonds();
    const int left = lord.vip->tbl->quickFarmTickets;
    act("btnQF");
    EXPECT_TRUE(sees("快速战斗2小时,需要消耗20钻石,是否继续?") && sees(text("(今日剩余:", left, "次)"))) << state();
    look("question");
    act("alert.ok");
    EXPECT_TRUE(sees("击杀统计: 普通怪×195") && sees("银币 × 1574222 (VIP")) << state();
    look("result");
    act("btnOk");
    act("alert.cancel");
    EXPECT_TRUE(sees("普通怪×195") && !sees("等待快速战斗结束...")) << "no other run has been asked for";

    set(R"({"refuse":{"areasrv.playerHandler.quickFarm":1601}})");
    // This run is agreed to and then refused by the server. It clears the old result from the
    // window but costs nothing and does not raise the price, as the sum of 20 + 40 below shows.
    act("btnOk");
    act("alert.ok");
    EXPECT_TRUE(sees("等待快速战斗结束...") && !sees("普通怪×"));
    look("waiting");
    set(R"({"refuse":{}})");
    act("btnOk");
    act("alert.ok");
    EXPECT_EQ(farm.quickFarmVO.arrItem.size(), 1u);
    EXPECT_EQ(lord.money->diamonds(), diamonds - 20 - 40);
    act("btnClose");

    served.clear();
    // The third run costs 60, so 59 is one too few, and exactly 60 is enough further down.
    lord.money->diamonds = 59;
    act("btnQF");
    EXPECT_TRUE(sees("当前拥有的钻石不足60,无法进行快速战斗.") && sees("是否前往充值?"));
    act("alert.cancel");
    lord.money->diamonds = 60;
    lord.vip->setVip(lord.vip->vip() + 1);
    act("btnQF");
    // Two runs are used and the new level grants one more: left - 2 + 1.
    EXPECT_TRUE(sees("需要消耗60钻石") && sees(text("(今日剩余:", left - 1, "次)"))) << "the new level brings one more, at the same price";
    act("alert.cancel");
    lord.counts->usedQuickFarm = left + 1;
    act("btnQF");
    EXPECT_TRUE(sees("今日使用次数已满,提高VIP等级可获得更多使用次数"));
    act("alert.cancel");
    lord.vip->setVip(0);
    act("btnQF");
    EXPECT_TRUE(sees("<注:等级达到70级自动升至VIP1>"));
    // Every question since served was cleared has been cancelled or led nowhere, so no run may
    // have been asked for.
    EXPECT_EQ(asked("quickFarm"), Texts{});
}

TEST_F(FarmTest, AQuickRunCostsWhatWasToldWhileOthersAreUnanswered)
{
    open(S::TYPE_SHOW_FARM);
    const double diamonds = lord.money->diamonds();
    LateAnswers late;
    set(R"({"delay":{"areasrv.playerHandler.quickFarm":1}})");
    // No answer has arrived yet, so the price must count the runs that are still on their way: 20,
    // 40 and 60. Without them each question would name 20.
    for (int price = 0; const char* button : {"btnQF", "btnOk", "btnOk"}) {
        act(button);
        EXPECT_TRUE(sees(text("需要消耗", price += 20, "钻石,是否继续?"))) << state();
        act("alert.ok");
        EXPECT_TRUE(sees("等待快速战斗结束..."));
    }
    late.come({0, 1, 2});
    sync();
    EXPECT_EQ(lord.money->diamonds(), diamonds - 20 - 40 - 60);

    act("btnOk");
    // The used runs change while the question is open. A higher price is asked about again before
    // anything is sent; a lower one is accepted with the old consent.
    push("onJsonDataChanged", R"({"jsonData":{"useCount_QF":4}})");
    served.clear();
    act("alert.ok");
    EXPECT_TRUE(sees("需要消耗100钻石") && asked("quickFarm").empty()) << "the price has risen since the question";
    push("onJsonDataChanged", R"({"jsonData":{"useCount_QF":0}})");
    act("alert.ok");
    EXPECT_EQ(asked("quickFarm").size(), 1u) << "a lower price needs no new question";
}

TEST(QuickRunTest, WithoutARowTheFormulaGivesThePrice)
{
    struct Prices : GameState {
        // The only row has the id 12, so the other ordinals must fall back on the formula.
        // TestBody is there just to make the type complete; it does nothing.
        Prices() : GameState({std::pair<std::string, std::string>{"QFData.json", "id costGold fightTime\n 12 300 5"}}) {}
        void TestBody() override {}
    } game;
    auto& table = game.get<tables::StcQuicklyFightModel>();
    // Ordinals of zero and below cost nothing, and from 10 on the price stays at 200. The last
    // case exceeds 32 bits: cut to an int, it would become 0 and be free.
    const std::pair<int64_t, int> cases[] = {{-6, 0}, {-2, 0}, {0, 0},   {1, 20},   {3, 40},
                                             {4, 60}, {6, 90}, {7, 160}, {10, 200}, {1LL << 32, 200}};
    for (const auto& [ordinal, price] : cases) EXPECT_EQ(QuickRun::of(ordinal, table).price, price) << ordinal;
    // The row names 300, but the price stays at 200, while the hours do come from the row.
    EXPECT_EQ(QuickRun::of(12, table).price, 200);
    EXPECT_EQ(QuickRun::of(12, table).hours, 5);
}

TEST_F(FarmTest, TheEditorSendsNothingIfTheTeamIsTheSame)
{
    open(S::TYPE_SHOW_FARM);
    // Forty moves last 20 seconds, so the battle is still running at the end and no map request
    // gets into served.
    battle(1, 40);
    act("btnChange");
    EXPECT_EQ(digits(find("powerbg")), text(lord.calcPower()));
    EXPECT_FALSE(find("powerbg.arrow"));
    look("skins");
    act("blank2.pos1"); // an empty slot asks for nothing
    act("btnStart");
    EXPECT_EQ(served, "");
    EXPECT_TRUE(farm.monster.iEntity());
}

TEST_F(FarmTest, TheEditorSendsTheNewHeroes)
{
    open(S::TYPE_SHOW_FARM);
    battle(1, 40);
    act("btnChange");
    press(*static_cast<Container*>(find("blank1"))->child("tab2"));
    // The team is full at first, so choosing a hero brings a message. A place has to be cleared
    // before the next choice can succeed.
    choose(0);
    EXPECT_TRUE(sees("出战阵容已满"));
    act("blank2.pos3");
    act("blank2.pos3");
    act("tabGroup2.tab2");
    choose(0);
    look("heroes");
    // Read before the start button, since the expected request is built from whoever stands in the
    // slot. The list has four places, and 0 marks the empty one.
    const int strongest = chosen("blank2.pos4").as<heroes::HeroVO>()->heroCardId();
    EXPECT_EQ(lord.heros->getHeroByHeroCardId(strongest)->entity.mainProp, 1);
    told.clear();
    act("btnStart");
    EXPECT_EQ(asked("changeFarmHero"), Texts{text(R"({"heroIdList":[23,22,)", strongest, ",0]}")});
    EXPECT_EQ(asked("changeProfession").size() + asked("changeSkin").size(), 0u);
    // The new team ends the running battle, which is told with its announced result, a victory.
    EXPECT_TRUE(tells("怪1 被击败了.") && !tells("云舟 被击败了")) << told;
    EXPECT_TRUE(find("selfInfo.pos2") && !find("selfInfo.pos5"));
}

TEST_F(FarmTest, TheEditorSendsTheNewProfessionAndItsSkin)
{
    open(S::TYPE_SHOW_FARM);
    act("btnChange");
    act("tabGroup1.tab3");
    choose(0);
    const int skin = chosen("blank2.pos1").integer();
    // Asked before saving: if the new profession already wears the chosen skin, the change of
    // profession is enough and no skin request is expected.
    const bool worn = skin == lord.getSkinIDByProfession(12);
    act("btnStart");
    EXPECT_EQ(asked("changeProfession"), Texts{R"({"profession":12})"});
    EXPECT_EQ(asked("changeSkin"), worn ? Texts{} : Texts{text(R"({"skinId":)", skin, "}")});
    EXPECT_EQ(farm.lord.eID(), 12);
    EXPECT_EQ(farm.lord.skin()->skinInfo()->skinid, skin);
    look("changed");
}

TEST_F(FarmTest, ANewTeamEndsTheBattleOfTheOldUnlessItIsRefused)
{
    battle(1, 40);
    set(R"({"refuse":{"areasrv.playerHandler.changeProfession":1620}})");
    auto& requests = get<network::GatewayReqSignal>();
    requests.send(network::GatewayReqSignal::TYPE_PLAYER_CHANGE_PROFESSION, {13});
    sync();
    EXPECT_TRUE(farm.monster.iEntity()) << "a refusal ends no battle";
    set(R"({"refuse":{}})");
    // The same request as before, now accepted. The battle ends with the accepted change and not
    // with the mere wish to change.
    requests.send(network::GatewayReqSignal::TYPE_PLAYER_CHANGE_PROFESSION, {13});
    sync();
    EXPECT_FALSE(farm.monster.iEntity()) << "the old profession was fighting";
    battle(2, 40);
    requests.send(network::GatewayReqSignal::TYPE_PLAYER_CHANGE_HEROS, {Record::list({23, 0, 0, 0})});
    sync();
    EXPECT_FALSE(farm.monster.iEntity()) << "the old team was fighting";
}

TEST_F(FarmTest, TheLastTeamStaysWhereAnEarlierAnswerComesLast)
{
    LateAnswers late;
    set(R"({"delay":{"areasrv.playerHandler.*":1}})");
    auto& requests = get<network::GatewayReqSignal>();
    for (const int hero : {24, 25}) requests.send(network::GatewayReqSignal::TYPE_PLAYER_CHANGE_HEROS, {Record::list({23, hero, 0, 0})});
    for (const int profession : {12, 13}) requests.send(network::GatewayReqSignal::TYPE_PLAYER_CHANGE_PROFESSION, {profession});
    sync();
    // Answers 0 and 1 belong to the two teams, 2 and 3 to the two professions. Arriving in
    // reverse, the older choice comes last in both pairs and must not overwrite the newer one.
    late.come({3, 2, 1, 0});
    sync();
    EXPECT_EQ(lord.useProf()->profession, 13);
    EXPECT_EQ(farm.lord.eID(), 13);
    EXPECT_EQ(farm.team[2].eName(), lord.heros->getHeroByHeroCardId(25)->entity.name);
    EXPECT_TRUE(lord.heros->getFightedHero(25) && !lord.heros->getFightedHero(24));
}

TEST_F(FarmTest, ASkinAndATeamThatAreSavedTogetherBothStay)
{
    open(S::TYPE_SHOW_FARM);
    act("btnChange");
    act("tabGroup1.tab2");
    choose(0);
    press(*static_cast<Container*>(find("blank1"))->child("tab2"));
    act("blank2.pos3");
    choose(4);
    LateAnswers late;
    set(R"({"delay":{"areasrv.playerHandler.*":1}})");
    act("btnStart");
    EXPECT_EQ(asked("changeSkin").size() + asked("changeFarmHero").size(), 2u) << served;
    // The skin and the team go out as two requests, and their answers are let in with the second
    // first. Neither may undo what the other has saved.
    late.come({1, 0});
    sync();
    const Record saved = Record::parse(asked("changeFarmHero").at(0)).value_or(Record());
    for (const Record& hero : saved["heroIdList"].items()) EXPECT_TRUE(lord.heros->getFightedHero(hero.number())) << hero.text();

    set(R"({"delay":{}})");
    battle(1, 40);
    served.clear();
    act("btnChange");
    act("tabGroup1.tab2");
    choose(0);
    act("btnStart");
    // Now the skin alone differs, so no team is sent, yet the battle still ends.
    EXPECT_EQ(asked("changeSkin").size(), 1u) << served;
    EXPECT_EQ(asked("changeFarmHero").size(), 0u);
    EXPECT_FALSE(farm.monster.iEntity()) << "the old skin was fighting";
}

TEST_F(FarmTest, TheTutorialLeadsThroughTheEditorEvenWhereTheTeamIsFull)
{
    // The result lists the controls the arrow led to, in order: into the editor, to the heroes'
    // tab, to a hero, then to start and back out.
    EXPECT_EQ(followArrow(*this, stage, get<guide::GuideArrowModel>().getSetFightHero(1)),
              "btnFarm btnChange blank1.tab2 frame btnStart btnReturn ");
}

struct FarmLessonTest : InGame {
    // Logs in with account 2, whose team still has a free place.
    FarmLessonTest() : InGame("2") {}
};

TEST_F(FarmLessonTest, ABeginnerSendsTheNewHeroToFight)
{
    auto& lessons = get<guide::GuideArrowModel>();
    get<network::GatewayReqSignal>().send(network::GatewayReqSignal::TYPE_SUMMON_HERO, {25});
    pass(1);
    // Taps through whatever the event queue shows after the summoning, at most 20 times, as it
    // would stand between the arrow and its buttons. The comma makes the wait part of the loop.
    for (int i = 0; i < 20 && get<network::EventQueueModel>().state(); ++i) tap({640, 20}), pass(1);
    EXPECT_EQ(followArrow(*this, stage, lessons.getSetFightHero(1)), "btnFarm btnChange blank1.tab2 frame btnStart btnReturn ");
    // The new hero 25 takes the third place behind the two who fight already, and the fourth stays
    // 0.
    EXPECT_EQ(asked("changeFarmHero"), Texts{R"({"heroIdList":[24,23,25,0]})"});
}

}
