/*
 * Tests three games of chance against a scripted server: a turntable, a light that runs over a
 * ring of prizes, and a board on which dice move a flag. A test enters a game, arranges tickets,
 * diamonds, free cells or the server's answer, taps a draw button and lets time pass until
 * bTreasuing() is false. It then compares the wins that the view announced, the requests sent, and
 * where pointer, light or flag came to rest. Helpers that use the view need enterGame() to have
 * run first.
 */
#include "game/features/lottery/LotteryView.h"
#include "game/services/network/GatewayRespSignal.h"
#include "game/services/network/ServerTimeModel.h"
#include "game/services/tables/RewardTables.h"
#include "game/services/tables/StcConstDefineModel.h"
#include "game/toolkit/guide/GuideCmdSignal.h"
#include "game/toolkit/ui/AsyncImage.h"
#include "game/toolkit/ui/TipsMgr.h"
#include "support/Spending.h"
#include "support/followArrow.h"

#include <iterator>
#include <numbers>

using namespace engine;
using namespace game;

namespace
{

// Collects what a draw reports: wins holds the prizes as name and count, such as 820029+2, in the
// order in which the view announces them. Both wins and reports add up until a test clears them.
struct LotteryTest : Spending {
    lottery::LotteryView* view = nullptr;
    std::vector<std::string> wins;
    int reports = 0; // to the tutorial, that something has been done

    LotteryTest()
    {
        auto& guide = get<guide::GuideCmdSignal>();
        // The comparison adds 1 for a signal that moves the tutorial on and 0 for the others.
        guide.add(this, [&] { reports += guide.type == guide::GuideCmdSignal::TYPE_GUIDE_ARROW_DO_NEXT; });
    }
    // The layout must be the one that the button opens, as its parent is cast without a check. A
    // view that is met again already has the listener; adding it twice would record its wins
    // double, hence the early return.
    void enterGame(int button, const char* layout)
    {
        enter(text("rechargeInfo.btnActivity", button));
        auto* shown = static_cast<lottery::LotteryView*>(find(layout)->parent());
        if (std::exchange(view, shown) == shown) return;
        view->signal.add(this, [this](int code, const Payload& win) {
            if (code == ViewSignal::TYPE_SHOW_GET_ITEM) wins.push_back(text(win["name"].text(), "+", win["itemCount"].integer()));
        });
    }
    // Goes in steps of a quarter second and stops as soon as the draw ends, so the given time is
    // an upper limit and not a fixed wait.
    void playOut(double seconds = 15)
    {
        for (double left = seconds; left > 0 && view->bTreasuing(); left -= 0.25) pass(0.25);
        EXPECT_FALSE(view->bTreasuing());
    }
    // Sets what the server draws. An item's name is its type id.
    void rig(std::initializer_list<int> types)
    {
        Record items = Record::list();
        for (const int type : types) items.add(Record::map({{"typeId", type}, {"name", text(type)}, {"itemCount", 2}}));
        set(text(R"({"answer":{"areasrv.shopHandler.buyTreasureBay":{"code":200,"getItems":)", items.json(), "}}}").c_str());
        wins.clear();
    }
    // Tells the client where the flag stands, as the server would. The server's own record stays
    // as it was, so a test that then lets the server move must change that too.
    void standOn(int cell, int round)
    {
        push("onGridAdventureInit", text(R"({"gridAdventure":{"step":1,"roundId":)", round, R"(,"curVal":)", cell, "}}"));
    }
    // Finds the cell by comparing positions on the stage: the flag stands on cell k if its origin
    // lies at the point (8, -24) of that cell. The result is 0 when there is no flag or it stands
    // on none of the 100 cells.
    int flag()
    {
        settle();
        const DisplayObject* mark = find("flag");
        for (int k = 1; mark && k <= 100; ++k)
            if (const DisplayObject* cell = find(text("item", k)); cell->toStage({8, -24}) == mark->toStage({})) return k;
        return 0;
    }
};

}

TEST_F(LotteryTest, TenDrawsOfTheTurntableWithTickets)
{
    enterGame(1, "bootybay_luck");
    look("idle");
    EXPECT_TRUE(sees("听澜 获得了 "));
    EXPECT_TRUE(find("btn002.dot") && !find("btn003.dot"));
    const int tickets = held(810205);
    // A dot marks a button whose draws the tickets cover. The counts lie around the limits of 10
    // and 50: 49 lights two dots, 50 three. Ending on 10 leaves enough for the draw below.
    for (const auto& [count, dots] : {std::pair{50, 3}, {49, 2}, {9, 1}, {0, 0}, {10, 2}}) {
        get<BagCells>().getItemsByTypeId(810205)->setItemCount(count); // the server knows of more
        EXPECT_EQ(bool(find("btn001.dot")) + bool(find("btn002.dot")) + bool(find("btn003.dot")), dots) << count;
    }
    const double before = diamonds();
    served.clear();
    act("btn002");
    pass(0.5);
    act("btn001");
    // While a draw runs, the other buttons answer with a message at most: the game stays open, and
    // below there is one request, not two.
    act("btnReturn");
    EXPECT_TRUE(sees("正在执行指令,请稍后!"));
    act("diamond.btnPlus");
    EXPECT_TRUE(find("bootybay_luck"));
    pass(2.5);
    look("drawing");
    playOut();
    EXPECT_EQ(asked("buyTreasureBay"), Asks{R"({"treasureBayIdx":6,"openNum":10})"});
    EXPECT_EQ(asked("queryNote").size(), 1u);
    EXPECT_EQ(shown("item.value"), text(tickets - 10));
    EXPECT_EQ(diamonds(), before);
    EXPECT_FALSE(wins.empty() || find("btn002.dot"));
    act("btnReturn");
    EXPECT_FALSE(find("bootybay_luck"));
}

TEST_F(LotteryTest, ThePointerVisitsEveryWonSectorOnceAndRestsOnTheLast)
{
    enterGame(1, "bootybay_luck");
    // The turntable has 12 sectors of 30 degrees, so resting on 800001, sector 5, means a rotation
    // of 150 degrees after whole turns are taken off.
    const std::map<std::string, int> sectors{{"820029+2", 0}, {"800001+4", 5}, {"800023+2", 11}};
    for (const double frame : {0.02, 0.7}) {
        // Type 800001 is drawn twice and must be announced once, as 2 + 2 = 4. Type 4711 is on no
        // sector and is passed over, so five draws give three wins.
        rig({820029, 800001, 800023, 800001, 4711});
        act("btn001");
        pass(0.25);
        play(1.5, frame);
        EXPECT_TRUE(wins.empty()) << "it spins for a while, whenever the answer comes";
        play(12, frame);
        ASSERT_EQ(wins.size(), 3u) << frame;
        EXPECT_EQ(std::set(wins.begin(), wins.end()).size(), 3u);
        EXPECT_EQ(std::lround(find("pointer")->rotation() * 180 / std::numbers::pi) % 360, 30 * sectors.at(wins.back()));
    }
}

TEST_F(LotteryTest, ThePointerStaysWhereItStoppedUntilALogout)
{
    enterGame(1, "bootybay_luck");
    rig({800001});
    act("btn001");
    playOut();
    act("btnReturn");
    enterGame(1, "bootybay_luck");
    EXPECT_GT(find("pointer")->rotation(), 0);
    comeBackAs("1");
    enterGame(1, "bootybay_luck");
    EXPECT_EQ(find("pointer")->rotation(), 0);
}

TEST_F(LotteryTest, DiamondsAreAskedForUntilTheBoxIsTickedAndAgainAfterALogout)
{
    enterGame(2, "bootybay_baozang");
    look("idle");
    auto& prices = get<tables::StcTreasureBayModel>(); // row 4 has those in diamonds, row 5 those in tickets
    // The two fields set to 9 are ones that the price must not come from: the question still
    // speaks of 900 diamonds, and ten draws still cost 180.
    const_cast<int&>(prices.getItem(4)->costItemNum) = const_cast<int&>(prices.getItem(5)->rebateGold50) = 9;
    const double before = diamonds();
    leaveFreeCells(20);
    act("btn003");
    EXPECT_TRUE(sees("没有足够的道具,是否消耗900钻石寻宝?"));
    answerForThisLogin("alert.cancel"); // a "no" is not kept
    EXPECT_FALSE(view->bTreasuing());
    act("btn002");
    act("alert.ok");
    playOut();
    act("btn002");
    confirmForThisLogin();
    pass(6);
    look("drawing");
    playOut();
    EXPECT_EQ(diamonds(), before - 2 * 180);
    EXPECT_EQ(shown("diamond.value"), text(diamonds()));
    // The question is now settled for this login, so ten draws are bought without one. The single
    // draw is paid with a ticket and therefore goes out under index 5, which gives three requests
    // for diamonds and one for tickets.
    for (const char* button : {"btn002", "btn001"}) {
        act(button);
        playOut();
    }
    const std::string forDiamonds = R"({"treasureBayIdx":4,"openNum":10})";
    EXPECT_EQ(asked("buyTreasureBay"), (Asks{forDiamonds, forDiamonds, forDiamonds, R"({"treasureBayIdx":5,"openNum":1})"}));

    comeBackAs("1");
    enterGame(2, "bootybay_baozang");
    leaveFreeCells(20);
    act("btn003");
    EXPECT_TRUE(sees("没有足够的道具"));
}

TEST_F(LotteryTest, TheLightShowsTheWinUnderItThenThoseOfTheRingThenTheSpecialOnes)
{
    enterGame(2, "bootybay_baozang");
    rig({820034, 890004, 800005, 800006}); // the cells 2, 5, 12 and 13; the first run ends on 12
    act("btn001");
    play(0.2, 0.01);
    // The answer is let in after 0.2 seconds of small, even frames, so the first run ends on the
    // same cell each time. From there the light meets 12, 13, 5 and 2, which is the order of the
    // wins and not that of the answer.
    sync();
    play(10, 0.01);
    EXPECT_EQ(wins, (Asks{"800005+2", "800006+2", "890004+2", "820034+2"}));
    EXPECT_FALSE(view->bTreasuing() || find("check")) << "the light goes out";
    press(*find("item12"));
    EXPECT_TRUE(dynamic_cast<Container*>(ui::TipsMgr::tipsParents)->count()) << "the tip of the prize";
    for (const int special : {820041, 820042}) {
        rig({special});
        act("btn001");
        playOut();
        EXPECT_EQ(wins, Asks{text(special, "+2")});
    }
}

TEST_F(LotteryTest, RefusalsAndSilenceLeaveNoButtonDead)
{
    enterGame(1, "bootybay_luck");
    for (const auto& [button, cells] : {std::pair{"btn001", 1}, {"btn002", 10}, {"btn003", 20}}) {
        leaveFreeCells(cells - 1);
        act(button);
        EXPECT_TRUE(sees(text("请预留至少", cells, "格背包空位！"))) << button;
    }
    leaveFreeCells(20);
    player.money->diamonds = 899;
    act("btn003");
    EXPECT_TRUE(sees("缺少道具或钻石，无法寻宝！"));
    act("alert.ok");

    set(R"({"refuse":{"areasrv.shopHandler.buyTreasureBay":1329}})");
    // The turntable comes last because the checks after the loop go on with it.
    for (const auto& [game, layout] : {std::pair{2, "bootybay_baozang"}, {1, "bootybay_luck"}}) {
        act("btnReturn");
        enterGame(game, layout);
        act("btn001");
        playOut(6); // the time-out would come after ten seconds
        EXPECT_TRUE(sees("购买失败:1329")) << layout;
        act("alert.ok");
    }
    set(R"({"refuse":{},"drop":{"data/*":true,"areasrv.shopHandler.buyTreasureBay":true}})");
    act("btn001");
    // No answer comes, so the draw ends by its time-out of ten seconds, which the 15 seconds of
    // playOut() cover. The next draw is cut short by closing the panels, and the game must open
    // again idle.
    playOut();
    act("btn001");
    get<P>().dispatch(P::TYPE_HIDEL_ALL, false);
    enterGame(1, "bootybay_luck");
    EXPECT_FALSE(view->bTreasuing());
    EXPECT_TRUE(wins.empty());

    // In milliseconds this lies in the year 2103, far past the deadline of the draws.
    get<network::ServerTimeModel>().syncServerTime(4.2e12);
    pass(1.1);
    act("btn001");
    EXPECT_TRUE(sees("非活动时间"));
    act("alert.ok");
    enter("diamond.btnPlus");
    EXPECT_TRUE(find("recharge"));
}

TEST_F(LotteryTest, EachGameSellsSingleDrawsUntilItsOwnDeadline)
{
    auto& constants = get<tables::StcConstDefineModel>();
    for (const auto& [game, layout, button, ticket, end, question] :
         {std::tuple{2, "bootybay_baozang", "btn001", 810204, constants.tempActivityDeadLine01(), "是否消耗20钻石寻宝"},
          {1, "bootybay_luck", "btn001", 810205, constants.tempActivityDeadLine02(), "是否消耗20钻石寻宝"},
          {3, "bootybay_gezi", "btn1", 810207, constants.tempActivityDeadLine03(), "是否消耗20钻石冒险"}}) {
        reports = 0;
        enterGame(game, layout);
        EXPECT_EQ(reports, 1) << layout;
        leaveFreeCells(20);
        // Without tickets a single draw has to ask for diamonds, so the question shows that the
        // game is still selling a minute before its deadline.
        get<BagCells>().getItemsByTypeId(ticket)->setItemCount(0);
        for (const auto& [seconds, answer] : {std::pair{-60, question}, {60, "非活动时间"}}) {
            get<network::ServerTimeModel>().syncServerTime(end + seconds * 1e3);
            pass(1.1);
            act(button);
            EXPECT_TRUE(sees(answer)) << layout << state();
            act("alert.close");
        }
        reports = 0;
        act("btnReturn");
        EXPECT_EQ(reports, 1) << layout;
    }
}

TEST_F(LotteryTest, NoSecondDrawIsPaidBeforeTheFirstIsAnswered)
{
    using R = network::GatewayRespSignal;
    const char* won = R"({"code":200,"getItems":[{"typeId":820029,"name":"a","itemCount":2},{"typeId":800005,"name":"b","itemCount":1}]})";
    set(R"({"drop":{"data/*":true,"areasrv.shopHandler.buyTreasureBay":true,"areasrv.activityHandler.moveStepGridAdventure":true}})");
    for (const auto& [game, layout, button, code, answer] :
         {std::tuple{3, "bootybay_gezi", "btn1", R::TYPE_BUY_BIG_ADVENTURE_RETURN, R"({"code":200,"diceList":[6]})"},
          {1, "bootybay_luck", "btn001", R::TYPE_BUY_LUCKY_TREASURE_RETURN, won},
          {2, "bootybay_baozang", "btn001", R::TYPE_BUY_DEEP_SEA_RETURN, won}}) {
        enterGame(game, layout);
        // The server is silent, and the test sends the answer itself after 1 or 7 seconds, with a
        // tap in each second before. The longer wait gives a time-out left over from the first
        // draw the chance to strike during the second, which must still deliver its wins.
        for (const int silence : {1, 7}) { // seconds; the first draw must not end the second
            wins.clear();
            served.clear();
            reports = 0;
            for (int i = 0; i < silence; ++i) {
                act(button);
                pass(1);
            }
            EXPECT_EQ(asked("buyTreasureBay").size() + asked("moveStepGridAdventure").size(), 1u) << layout;
            EXPECT_EQ(get<guide::GuideCmdSignal>().type, guide::GuideCmdSignal::TYPE_GUIDE_GUIDE_SHOW_WAITING) << layout;
            get<R>().send(code, *Record::parse(answer));
            playOut();
            EXPECT_FALSE(wins.empty()) << layout;
            EXPECT_EQ(reports, 1) << layout;
        }
        act("btnReturn");
    }
}

TEST_F(LotteryTest, OneChannelHasItsOwnPictures)
{
    Core::isChannelSabrel = true;
    // Runs on across the games: the turntable has pictures 1 to 3, the next game 4 to 6 and the
    // board 7 and 8.
    int number = 0;
    for (const auto& [game, boxes] : {std::pair{1, Asks{"bg1.scr1", "bg1.scr2", "bg1.scr3"}},
                                      {2, {"bg1.cost1", "bg1.cost2", "bg1.cost3"}},
                                      {3, {"grid.scr1", "grid.scr2"}}}) {
        enter(text("rechargeInfo.btnActivity", game));
        for (const std::string& box : boxes) {
            const auto* price = dynamic_cast<ui::AsyncImage*>(static_cast<Control*>(find(box))->background());
            EXPECT_EQ(price ? price->index() : "", text("panels/bootybay/bt_", ++number)) << box;
        }
        act("btnReturn");
    }
    // The fixture does not restore this shared flag, so the test does it itself.
    Core::isChannelSabrel = false;
}

TEST_F(LotteryTest, TheFeedShowsNamesAsTheyAreWrittenAndLeavesUnknownItemsOut)
{
    set(R"({"answer":{"areasrv.noteHandler.queryNote":{"code":200,"noteListData":{"noteName":"Note50_1","noteList":[
        {"playerName":"<b>late","reserve_int1":800001,"reserve_int2":3},{"playerName":"nobody","reserve_int1":7,"reserve_int2":1},
        {"playerName":"early","reserve_int1":800002,"reserve_int2":1}]}}}})");
    // The server lists the oldest entry first and the feed shows the newest on top, hence the
    // reversed order. Type 7 is no known item, so its line is dropped, and the bold tag in a name
    // appears as plain characters.
    enterGame(2, "bootybay_baozang");
    EXPECT_EQ(shown("scrRankList"), "early 获得了 星砂×1\n<b>late 获得了 灯油×3");

    // Until a new feed has come, only the turntable shows the old one.
    act("btnReturn");
    std::string fifty;
    for (int n = 1; n <= 50; ++n)
        fifty += text(n > 1 ? "," : "", R"({"playerName":"player)", n, R"(","reserve_int1":800001,"reserve_int2":1})");
    set(text(R"({"answer":{"areasrv.noteHandler.queryNote":{"code":200,"noteListData":{"noteName":"Note50_2","noteList":[)", fifty, "]}}}}")
            .c_str());
    enterGame(1, "bootybay_luck");
    EXPECT_TRUE(shown("scrRankList").starts_with("player50 "));
    act("btnReturn");
    set(R"({"answer":{}})");
    set(R"({"drop":{"areasrv.noteHandler.queryNote":true}})");
    for (const auto& [game, layout] : {std::pair{2, "bootybay_baozang"}, {1, "bootybay_luck"}}) {
        enterGame(game, layout);
        EXPECT_EQ(shown("scrRankList").empty(), game == 2);
        act("btnReturn");
    }
}

TEST_F(LotteryTest, FiveMovesLeadAcrossTheLastCellIntoTheNextRound)
{
    auto& grid = world.accounts.state("1", Core::params.hostId)["grid"].as_object();
    enterGame(3, "bootybay_gezi");
    look("idle");
    EXPECT_EQ(flag(), 14);
    EXPECT_TRUE(sees("后重置所有进度") && find("item14.stat2") && find("item13.stat1") && !find("item17.stat2"));
    // Both sides are moved to 97: the server works out the walk from its own record, and the
    // client starts it from what it is told.
    grid["curVal"] = 97;
    standOn(97, 0);
    const int grails = held(810071), tickets = held(810207);
    act("btn2");
    pass(1);
    look("walking");
    playOut();
    EXPECT_EQ(asked("moveStepGridAdventure"), Asks{R"({"moveNum":5})"});
    EXPECT_EQ(flag(), grid["curVal"].to_number<int>());
    EXPECT_EQ(held(810071), grails + 1);
    EXPECT_EQ(held(810207), tickets - 5);
    // Stops the test here if there are fewer wins, since the next lines read the second and third.
    ASSERT_GE(wins.size(), 3u);
    EXPECT_EQ(wins[1], "星辉琼浆+1");
    EXPECT_EQ(wins[2], "初级经验药水+2") << "the first cell of the second round";
    EXPECT_FALSE(find("item100.stat2"));
}

TEST_F(LotteryTest, TheWalkAcrossTheLastCellTrustsNoOldPlace)
{
    enterGame(3, "bootybay_gezi");
    standOn(98, 0);
    set(R"({"answer":{"areasrv.activityHandler.moveStepGridAdventure":{"code":200,"diceList":[1,6]}}})"); // the push is late
    act("btn1");
    pass(0.6);
    settle();
    const Container& dice = *find("die")->parent();
    ASSERT_EQ(dice.count(), 2u);
    for (const auto& [index, face] : {std::pair{0, 1}, {1, 6}})
        EXPECT_EQ(static_cast<const ui::AsyncImage*>(dice.child(size_t(index)))->index(), text("panels/gridAdventure/num_1_", face));
    const Rect strip = dice.areaIn(stage);
    EXPECT_NEAR(strip.x + strip.width / 2, Stage::WIDTH / 2, 1);
    EXPECT_NEAR(strip.y + strip.height / 2, Stage::HEIGHT / 2, 1);
    // Two seconds after the tap the dial has turned to the last die. Half a turn stands for a 6; a
    // 1, in the test after this, takes two sixths of a turn.
    pass(1.4);
    EXPECT_FLOAT_EQ(find("disk2")->rotation(), std::numbers::pi_v<float>) << "the 6 stands at the bottom of the dial";
    EXPECT_FALSE(view->bTreasuing());
    EXPECT_LE(wins.size(), 2u);
    // From 98 the dice 1 and 6 would lead to cell 5 of the next round, but the late push says 4,
    // and the server's word counts.
    standOn(4, 1);
    EXPECT_EQ(flag(), 4);
}

TEST_F(LotteryTest, AfterAWalkToTheLastCellTheNextBeginsOnANewBoard)
{
    enterGame(3, "bootybay_gezi");
    standOn(94, 0);
    // From 94 a 6 leads to 100, which the server reports as cell 0 of round 1; the flag
    // nevertheless rests on 100 until the next walk. That one starts from 0 and makes 2 + 1 = 3
    // steps.
    for (const auto& [dice, cell, sixths] : {std::tuple{"6", 0, 3}, {"2,1", 3, 2}}) { // the last die is the one that the dial shows
        set(text(R"({"answer":{"areasrv.activityHandler.moveStepGridAdventure":{"code":200,"diceList":[)", dice, "]}}}").c_str());
        wins.clear();
        act("btn1");
        // Right after the tap the flag is still on 94 in the first walk. In the second the
        // finished board has been replaced, and no cell carries the flag yet.
        EXPECT_EQ(flag(), cell ? 0 : 94);
        standOn(cell, 1);
        playOut();
        EXPECT_EQ(flag(), cell ? cell : 100);
        EXPECT_NEAR(find("disk2")->rotation(), sixths * std::numbers::pi / 3, 0.001);
    }
    EXPECT_EQ(wins, Asks{"初级经验药水+2"});
}

TEST_F(LotteryTest, TheOpenBoardBeginsAnewAtMidnight)
{
    enterGame(3, "bootybay_gezi");
    EXPECT_EQ(flag(), 14);
    // Changed on the server without a push, so the flag can reach 2 only if the open board asks
    // again at midnight.
    world.accounts.state("1", Core::params.hostId)["grid"].as_object()["curVal"] = 2;
    passMidnight();
    EXPECT_EQ(flag(), 2);
    EXPECT_TRUE(shown("countDown").starts_with("23:59:5")) << shown("countDown");
}

TEST_F(LotteryTest, MovesNeedRoomAndAreBoughtWithDiamondsAfterAQuestionOfTheirOwn)
{
    enterGame(3, "bootybay_gezi");
    for (const auto& [free, button, refusal] : {std::tuple{2, "btn1", "请预留至少3格背包空位！"}, {9, "btn2", "请预留至少10格背包空位"}}) {
        leaveFreeCells(free);
        reports = 0;
        act(button);
        EXPECT_TRUE(sees(refusal)) << button;
        EXPECT_EQ(reports, 1) << "the tutorial goes on";
    }
    leaveFreeCells(20);
    BagVO& tickets = *get<BagCells>().getItemsByTypeId(810207);
    tickets.setItemCount(5);
    EXPECT_TRUE(find("btn1.dot") && find("btn2.dot"));
    tickets.setItemCount(1);
    act("btn1");
    playOut();
    EXPECT_EQ(asked("moveStepGridAdventure"), Asks{R"({"moveNum":1})"}) << "one ticket is enough for one move";
    served.clear();
    // Four tickets are one too few for five moves, and they do not lower the price: the question
    // names the full 100 diamonds, so 99 are refused and 100 are enough.
    tickets.setItemCount(4);
    EXPECT_TRUE(find("btn1.dot") && !find("btn2.dot"));
    player.money->diamonds = 99;
    act("btn2");
    EXPECT_TRUE(sees("缺少道具或钻石，无法冒险！"));
    act("alert.ok");
    player.money->diamonds = 100;
    act("btn2");
    EXPECT_TRUE(sees("没有足够的道具,是否消耗100钻石冒险?"));
    confirmForThisLogin();
    playOut();
    EXPECT_EQ(asked("moveStepGridAdventure"), Asks{R"({"moveNum":5})"});

    act("btnReturn");
    player.money->diamonds = 900;
    enterGame(1, "bootybay_luck");
    act("btn003");
    EXPECT_TRUE(sees("900钻石寻宝?")) << "each game asks for itself";
    confirmForThisLogin();
    playOut();
    EXPECT_EQ(asked("buyTreasureBay"), Asks{R"({"treasureBayIdx":6,"openNum":50})"});

    comeBackAs("1");
    get<BagCells>().getItemsByTypeId(810207)->setItemCount(4);
    for (const auto& [game, layout, button] : {std::tuple{3, "bootybay_gezi", "btn2"}, {1, "bootybay_luck", "btn003"}}) {
        enterGame(game, layout);
        leaveFreeCells(20);
        act(button);
        EXPECT_TRUE(sees("没有足够的道具")) << layout;
        act("alert.cancel");
        act("btnReturn");
    }
}

TEST_F(LotteryTest, TheBoardFollowsTheServerWhereADrawEndsWithoutAWalk)
{
    enterGame(3, "bootybay_gezi");
    int cell = 20;
    for (const char* orders : {R"({"answer":{"areasrv.activityHandler.moveStepGridAdventure":{"code":200,"diceList":[2147483647,-1]}}})",
                               R"({"answer":{},"drop":{"data/*":true,"areasrv.activityHandler.moveStepGridAdventure":true}})"}) {
        set(orders);
        // The first answer has dice that no walk can follow, the largest 32-bit integer and -1,
        // and the second never comes. In both cases the draw must end by itself with the flag on
        // the cell that was pushed meanwhile.
        act("btn1");
        standOn(++cell, 2147483647);
        playOut();
        EXPECT_EQ(flag(), cell);
    }
    EXPECT_TRUE(wins.empty() && find("item25.stat0")) << "late rounds have the prizes of the second";

    set(R"({"drop":{"data/*":true},"refuse":{"areasrv.activityHandler.moveStepGridAdventure":1405}})");
    act("btn1");
    pass(0.1);
    EXPECT_TRUE(sees("购买失败:1405") && !view->bTreasuing());
    EXPECT_FALSE(loop.tweens().isTweening(*find("disk2")));

    act("alert.ok");
    set(R"({"refuse":{},"answer":{"areasrv.activityHandler.moveStepGridAdventure":{"code":200,"diceList":[3]}}})");
    act("btn1");
    playOut();
    // No push comes here, so the client adds the die to the last cell it was told: 22 + 3 = 25.
    EXPECT_EQ(flag(), cell + 3);
    set(R"({"answer":{},"drop":{"data/*":true,"areasrv.activityHandler.moveStepGridAdventure":true}})");
    // Without an answer the flag goes back to 22, the last place that the server named, and
    // neither stays on 25 nor walks on to 28.
    act("btn1");
    playOut();
    EXPECT_EQ(flag(), cell) << "the dice of the last walk do not count again";
}

TEST_F(LotteryTest, TheTutorialLeadsThroughADrawOfEachGame)
{
    std::istringstream touched(followArrow(*this, stage, get<guide::GuideArrowModel>().getLotteryGuide(true, true, true)));
    Asks steps;
    // Only neighbouring repeats are merged, so the draws and returns of different games stay apart
    // in the list, while several touches of one button during a draw count as one step.
    std::unique_copy(std::istream_iterator<std::string>(touched), {}, std::back_inserter(steps)); // touches during a draw do nothing
    EXPECT_EQ(steps, (Asks{"rechargeInfo.btnActivity1", "btn001", "btnReturn", "rechargeInfo.btnActivity2", "btn001", "btnReturn",
                           "rechargeInfo.btnActivity3", "btn2", "btnReturn"}));
    EXPECT_EQ(asked("buyTreasureBay").size() + asked("moveStepGridAdventure").size(), 3u);
}
