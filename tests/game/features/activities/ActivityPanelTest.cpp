/*
 * Plays through the two activity panels, the one for the days after a server's opening and the one
 * for the other offers, as a player with a scripted server behind them. Buttons are pressed by
 * their paths and server messages are fed in as JSON; then the tests compare the boxes, dots and
 * texts shown with the requests that were asked of the server. Activity ids are grouped: boxes
 * 10101 to 10103 belong to group 101, which is the first tab. Since the models outlive a panel and
 * a login, several tests close and reopen the panel, reconnect or come back as another player to
 * see what is kept and what starts afresh.
 */
#include "game/features/activities/ActivityPanelModel.h"

#include "engine/controls/ScrollContainer.h"
#include "game/app/login/LoginService.h"
#include "game/services/network/GatewayResponseModel.h"
#include "game/services/resources/UIConfigModel.h"
#include "game/services/tables/StcConstDefineModel.h"
#include "support/Spending.h"

using namespace engine;
using namespace game;

namespace
{

struct ActivityPanelTest : Spending {
    // `rest` is raw JSON without braces: tell(10201, "curVal":300) sends one activity with
    // activityId 10201 and curVal 300. Fields left out are not sent at all, so a test changes one
    // thing at a time.
    void tell(int box, const char* rest) { push("onActivityChanged", text(R"({"activities":[{"activityId":)", box, ",", rest, "}]}")); }
};

}

TEST_F(ActivityPanelTest, TheOpeningDaysAreCountedByTheClockOfTheServerJustEntered)
{
    // The days that remain are the deadline less the days the server has been open. With a
    // deadline of 7 and an opening 3 days ago, `last` would be 4 days from now; the button must
    // still be there then and be gone a day later.
    const double day = 86400000, deadline = get<tables::StcConstDefineModel>().ActivityDeadLine(),
                 last = get<network::ServerTimeModel>().date() + (deadline - player.logon->openTime()) * day;
    for (const double now : {last, last + day}) {
        push("onSrvTime", text(R"({"srvTime":)", int64_t(now), "}"));
        pass(1.5);
        set(R"({"push":"onActivityGroupInit"})");
        sync();
        EXPECT_EQ(find("activityInfo.btnActivity2") != nullptr, now == last);
        EXPECT_TRUE(find("activityInfo.btnActivity3")) << "only the opening days are over";
    }
    // A new login brings the server's own time again, so the future time pushed above must not
    // linger and hide the button.
    comeBackAs("1");
    EXPECT_TRUE(find("activityInfo.btnActivity2"));

    open(P::TYPE_SHOW_HERO_TRAIN);
    open(P::TYPE_SHOW_WONDERFUL); // as the ways to a missing material do
    EXPECT_TRUE(find("rechargeleiji") && !find("uihero_base"));
}

TEST_F(ActivityPanelTest, ClaimsReachedBoxes)
{
    EXPECT_TRUE(find("activityInfo.btnActivity2.dot"));
    enter("activityInfo.btnActivity2");
    look("opening");
    // Nine bytes are three Chinese characters in UTF-8. The rest of the text depends on the date
    // and is left out.
    EXPECT_EQ(shown("Clone_lblword4").substr(0, 9), "开服第");
    EXPECT_EQ(shown("box10102.activeProgress"), "登录天数 3/3");
    EXPECT_TRUE(find("box10101.scrHasGot") && find("tab1.dot"));
    EXPECT_FALSE(find("tab2.dot") || find("btn161120"));

    // One cell less than the box needs, so the claim is stopped with a hint.
    leaveFreeCells(1);
    act("box10102.btnGet");
    EXPECT_TRUE(sees("请预留至少2格背包空位！"));
    leaveFreeCells(9);
    set(R"({"refuse":{"areasrv.activityHandler.getRewardActivity":1}})");
    act("box10102.btnGet");
    EXPECT_TRUE(sees("非活动时间"));
    set(R"({"refuse":{}})");

    // The refused claim was sent as well. Clearing the record makes the comparison below see just
    // the one that succeeds.
    served.clear();
    const double before = diamonds();
    act("box10102.btnGet");
    EXPECT_EQ(asked("getRewardActivity"), Asks{R"({"activityId":10102})"});
    pass(0.25);
    // The tab keeps its dot because box10103 still waits; it goes out after that one has been
    // claimed too.
    EXPECT_TRUE(sees("钻石  +50") && find("box10102.scrHasGot") && find("tab1.dot"));
    EXPECT_EQ(shown("diamond.value"), text(before + 50));
    act("box10103.btnGet");
    EXPECT_FALSE(find("tab1.dot"));
    push("onCoinChanged", R"({"coin":123456})");
    // 万 is ten thousand: 123456 is cut down to 12, not rounded with a fraction.
    EXPECT_EQ(shown("silver.value"), "12万");
}

TEST_F(ActivityPanelTest, TheButtonsDotGoesOutWithTheLastReward)
{
    open(P::TYPE_SHOW_OPEN_SERVER); // as the ways to a missing material do; a tap on the button would put the dot out
    act("box10102.btnGet");
    act("btnClose");
    // One of two rewards has been taken, so the dot must stay until the second is claimed as well.
    EXPECT_TRUE(find("activityInfo.btnActivity2.dot"));
    open(P::TYPE_SHOW_OPEN_SERVER);
    act("box10103.btnGet");
    act("btnClose");
    EXPECT_FALSE(find("activityInfo.btnActivity2.dot"));
}

TEST_F(ActivityPanelTest, TheOpenPanelFollowsItsBoxes)
{
    enter("activityInfo.btnActivity2");
    act("tab2");
    EXPECT_TRUE(find("box10201.scrNotGet"));
    for (const int box : {10201, 10202}) { // the second box of a group lights the dots too
        // Each box goes round once: 300 reaches its goal and gives a button, isGetted 1 puts out
        // the dot, and both values at 0 bring back the state not reached. The dot must go out each
        // time, so the second box starts without it.
        tell(box, R"("curVal":300)");
        EXPECT_TRUE(find(text("box", box, ".btnGet")) && find("tab2.dot"));
        tell(box, R"("isGetted":1)");
        EXPECT_FALSE(find("tab2.dot"));
        tell(box, R"("isGetted":0,"curVal":0)"); // begins anew
        EXPECT_TRUE(find(text("box", box, ".scrNotGet")) && !find(text("box", box, ".scrHasGot")));
    }
}

TEST_F(ActivityPanelTest, EachListBeginsAtItsTop)
{
    enter("activityInfo.btnActivity2");
    auto& list = dynamic_cast<ScrollContainer&>(*dynamic_cast<Container&>(*find("scrList")).child(0));
    // Made low on purpose, so that the content is higher than the list and there is something to
    // scroll; the check below proves it.
    list.setHeight(200);
    list.scrollToEnd();
    EXPECT_GT(list.position().y, 0);
    act("tab2");
    EXPECT_EQ(list.position().y, 0);
}

TEST_F(ActivityPanelTest, LeadsToTheOffersIfAnyOfTheBoxesIsForRecharging)
{
    enter("activityInfo.btnActivity2");
    campaigns::ActivityDetailVO& box = get<campaigns::ActivitesModel>().getDetailVOByID(10202);
    const tables::TBLActiveDetailVO login;
    // Gives the second box a row that is not for recharging, so the button has to come from
    // another box of the group.
    const auto recharge = std::exchange(box.tbl, &login);
    act("tab2");
    // `login` is local while the box belongs to the model, so the row must be put back before the
    // test can end, even by the ASSERT below.
    box.tbl = recharge;
    ASSERT_TRUE(find("btn161120"));
    enter("btn161120");
    EXPECT_TRUE(find("recharge") && !find("rechargeleiji"));
}

TEST_F(ActivityPanelTest, BuysAfterAQuestionThatMayBeSparedForOneLogin)
{
    EXPECT_TRUE(find("activityInfo.btnActivity3.dot"));
    enter("activityInfo.btnActivity3");
    look("wonderful");
    leaveFreeCells(1);
    act("box20101.btnBuy");
    EXPECT_TRUE(sees("请预留至少2格背包空位！") && !AlertMsg::isShowing());
    leaveFreeCells(9);
    const double before = diamonds();
    // One below the price of 60 must be refused without a question; exactly 60 must be enough to
    // be asked.
    player.money->diamonds = 59;
    act("box20101.btnBuy");
    EXPECT_TRUE(sees("钻石不足60"));
    player.money->diamonds = 60;
    act("box20101.btnBuy");
    EXPECT_TRUE(sees("确定花费60钻石购买吗?"));
    act("alert.cancel");
    EXPECT_EQ(asked("getRewardActivity"), Asks{});
    // Put back before the purchase, so that the difference of 60 can be measured from `before`.
    player.money->diamonds = before;
    act("box20101.btnBuy");
    confirmForThisLogin();
    EXPECT_EQ(diamonds(), before - 60);

    auto& model = get<activities::WonderfulModel>();
    // Each panel has its own flag: sparing the question in one must not spare it in the other. The
    // next login clears it.
    EXPECT_TRUE(model.noLongerPrompt && !get<activities::OpenServerModel>().noLongerPrompt);
    comeBackAs("2");
    EXPECT_FALSE(model.noLongerPrompt);
}

TEST_F(ActivityPanelTest, WhatIsForSaleIsNoGiftAndSellsOutForTheDay)
{
    enter("activityInfo.btnActivity3");
    // The value reaches the goal, which would make a gift ready to claim. An offer must show the
    // buy button instead.
    tell(20102, R"("curVal":1)");
    EXPECT_TRUE(find("box20102.btnBuy") && !find("box20102.btnGet"));
    act("box20102.btnBuy"); // silver needs no question
    EXPECT_TRUE(find("box20102.scrSoldOut") && !find("box20102.btnBuy"));
    tell(20102, R"("isGetted":0)"); // on the next day
    EXPECT_TRUE(find("box20102.btnBuy") && !find("box20102.scrSoldOut"));
}

TEST_F(ActivityPanelTest, EachGroupTellsWhenItIs)
{
    enter("activityInfo.btnActivity3");
    act("tab3");
    EXPECT_EQ(shown("lblword2"), "1月1日至12月31日");
    act("tab4");
    EXPECT_EQ(shown("Clone_lblword4").substr(0, 9), "合服第");
}

TEST_F(ActivityPanelTest, TheButtonsGoWithThePlayer)
{
    // Fetched before the logout, because the buttons are expected to be hidden and not removed,
    // and their visibility is read afterwards.
    const DisplayObject &opening = *find("activityInfo.btnActivity2"), &wonderful = *find("activityInfo.btnActivity3");
    get<login::LoginService>().logout();
    EXPECT_FALSE(opening.visible() || wonderful.visible());
}

TEST_F(ActivityPanelTest, GroupsThatOpenLaterGoToTheEnd)
{
    comeBackAs("2"); // who has none
    EXPECT_FALSE(find("activityInfo.btnActivity3"));
    push("onActivityGroupInit", R"({"activityGroups":[101,202]})");
    EXPECT_TRUE(find("activityInfo.btnActivity3"));
    // The server now names 201 first, but 202 is already open and must stay at index 0, with 201
    // added behind it.
    push("onActivityGroupInit", R"({"activityGroups":[201,202]})");
    const auto& model = get<activities::WonderfulModel>();
    ASSERT_EQ(model.activityList().size(), 2u);
    EXPECT_EQ(model.getVOByIndex(0)->list.tbl.id, 202) << "the open tabs keep their places";
    EXPECT_EQ(get<activities::OpenServerModel>().activityList().size(), 1u);
}

TEST_F(ActivityPanelTest, TheDateFollowsTheDay)
{
    enter("activityInfo.btnActivity3");
    act("tab3");
    // The panel stays open over midnight, so the text must change by itself, without a new message
    // or a change of tab.
    const std::string today = shown("Clone_lblword4");
    passMidnight();
    EXPECT_NE(shown("Clone_lblword4"), today);
    EXPECT_TRUE(wraps("lblword4"));
    act("silver.btnPlus");
    EXPECT_TRUE(find("god"));
}

TEST_F(ActivityPanelTest, ListsThatComeLateAfterAReconnectAreShownInTheOpenPanel)
{
    const auto loseConnection = [this] { // the server has not sent its lists again yet
        get<network::GatewayRespSignal>().send(network::GatewayRespSignal::TYPE_CONNECT_CLOSE);
        AlertMsg::hideSelf();
        settle();
    };
    loseConnection();
    enter("activityInfo.btnActivity2");
    act("tab2");
    // Both lists are needed: the groups make the tabs and the other list brings their boxes.
    for (const char* list : {"onActivityGroupInit", "onActivityInit"}) set(text(R"({"push":")", list, R"("})").c_str());
    sync();
    EXPECT_TRUE(find("box10201"));
    act("tab1");
    // Claiming through the open panel shows that it holds the boxes of the new list; one that
    // still held the old ones would not change to claimed.
    act("box10102.btnGet");
    EXPECT_TRUE(find("box10102.scrHasGot")) << "the boxes are those of the new list";

    loseConnection();
    enter("activityInfo.btnActivity2");
    act("tab2");
    // The second tab was chosen and its group is missing from this list, so the panel must fall
    // back to the first tab. The empty list after it must clear everything.
    push("onActivityGroupInit", R"({"activityGroups":[101]})");
    EXPECT_TRUE(find("box10101")) << "the chosen tab is gone";
    push("onActivityGroupInit", R"({"activityGroups":[]})");
    look("gone");
    EXPECT_FALSE(find("tab1") || find("lblword1") || find("Clone_lblword4") || find("box10102"));
}

TEST_F(ActivityPanelTest, ABoxWithTwoPricesIsBoughtOnce)
{
    // Declared before the box, which is bound to its address, so the row outlives it.
    tables::TBLActiveDetailVO row;
    row.activityType = campaigns::ActivityDetailVO::PURCHASE;
    row.param = {{10, 500}};
    campaigns::ActivityDetailVO box(20101);
    box.bind(&row);
    // One below the price of 500 must be refused without a question, and exactly 500 is enough.
    player.money->sliverCoin = 499;
    get<activities::WonderfulModel>().claim(box);
    EXPECT_TRUE(sees("银币不足500") && !AlertMsg::isShowing());
    player.money->sliverCoin = 500;
    get<activities::WonderfulModel>().claim(box);
    act("alert.ok");
    EXPECT_EQ(asked("getRewardActivity").size(), 1u);
    get<activities::WonderfulModel>().claim(box);
    EXPECT_TRUE(AlertMsg::isShowing()) << "the player has not asked to be spared the question";
    confirmForThisLogin();
    // Both claims come before the server can answer, so the second must be ignored. With one
    // purchase by alert.ok and one by the confirmation that spares the question, this makes three
    // requests.
    for (int taps = 0; taps < 2; ++taps) get<activities::WonderfulModel>().claim(box);
    sync();
    EXPECT_EQ(asked("getRewardActivity").size(), 3u) << "now it is bought without one, but not twice";
}

// Logs in as the player without activities. The flag is static, so the destructor resets it for
// the tests that follow.
struct EmptyActivityPanelTest : Spending {
    EmptyActivityPanelTest() : Spending("2") {}
    ~EmptyActivityPanelTest() override { Core::showFennrowZelo = false; }
};

TEST_F(EmptyActivityPanelTest, ShowsNothingOrThePlayersGroup)
{
    Core::showFennrowZelo = false;
    open(P::TYPE_SHOW_WONDERFUL);
    look("empty");
    // The panel renews its date at midnight and must cope with having no group to tell about.
    passMidnight();
    EXPECT_FALSE(find("tab1") || find("lblword1") || find("Clone_lblword4") || find("btn161120"));
    act("btnClose");
    Core::showFennrowZelo = true;
    Record small = resources::UIConfigModel::getByName("rechargeleiji"); // stands in the middle of the stage
    // A size smaller than the stage moves the panel away from the stage's origin, so a wrong
    // conversion of coordinates would show. It is stored before the panel opens, since the open
    // one is already built.
    small.set("width", 1100).set("height", 600);
    resources::UIConfigModel::inst().setUIConfigString("rechargeleiji", small.json());
    open(P::TYPE_SHOW_WONDERFUL);
    look("group");
    passMidnight();
    ASSERT_TRUE(sees("Zelo群") && find("playerGroup") && !find("scrwaikuang"));
    // Kept for the comparison with the picture of a normal group, which must take up exactly the
    // same area.
    const Rect group = find("playerGroup")->areaIn(stage);
    push("onActivityGroupInit", R"({"activityGroups":[201]})");
    ASSERT_TRUE(find("scrwaikuang") && !find("playerGroup"));
    EXPECT_EQ(find("scrwaikuang")->areaIn(stage), group);
    // With one real group in the first tab, the player group moves to the second.
    act("tab2");
    EXPECT_TRUE(find("playerGroup"));
    act("btnClose");
    open(P::TYPE_SHOW_OPEN_SERVER);
    EXPECT_FALSE(sees("Zelo群"));
}
