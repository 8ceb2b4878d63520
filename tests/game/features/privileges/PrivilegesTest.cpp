/*
 * Drives the recharge, first gift, VIP and membership panels as a player would, and checks what
 * they show as well as what they ask of the server. Most steps come from the Spending fixture: a
 * test opens a panel, presses its buttons, confirms the alert, then compares labels, diamonds and
 * the recorded requests. The expected numbers rest on the usual account, which starts at VIP 3
 * with 128 towards the next level, so a change to that start moves many of them. Pushed messages
 * bring news from the server, also to panels that are already open.
 */
#include "engine/controls/ProgressBar.h"
#include "engine/controls/ScrollContainer.h"
#include "game/features/privileges/RechargeView.h"
#include "game/features/privileges/SunmarkModel.h"
#include "game/features/privileges/VIPModel.h"
#include "game/features/privileges/VIPView.h"
#include "game/features/privileges/VipProgress.h"
#include "game/mirror/gifts/GiftModel.h"
#include "game/services/core/QuickBuySignal.h"
#include "game/services/network/GatewayResponseModel.h"
#include "game/services/tables/PlayerTables.h"
#include "game/services/tables/TipTables.h"
#include "game/toolkit/ui/AsyncImage.h"
#include "support/Spending.h"

using namespace engine;
using namespace game;

namespace
{

struct PrivilegesTest : Spending {
    // Gives the image name behind a control. The casts are unchecked, so the box must exist and
    // have an AsyncImage as its background.
    std::string picture(std::string_view box)
    {
        return static_cast<ui::AsyncImage*>(static_cast<Control*>(find(box))->background())->index();
    }
    // The success message arrives some time after the press, hence the wait. ASSERT_TRUE needs a
    // function that returns void and leaves only pay(), so the calling test goes on after a
    // failure.
    void pay(const char* offer)
    {
        act(offer);
        ASSERT_TRUE(until([&] { return sees("支付成功"); })) << state();
        act("alert.ok");
    }
};

struct UnpaidTest : Spending {
    // The same value that comeBackAs() takes further down: an account at the first VIP page, with
    // no recharge yet.
    UnpaidTest() : Spending("2") {}
};

}

TEST_F(PrivilegesTest, APaymentBringsDiamondsAndTheNextLevel)
{
    enter("moneyInfo.btnAdd2");
    look("offers");
    // Progress, missing amount and next level belong together: 198 - 128 = 70. The payment below
    // adds 98, which gives 226, passes 198 and so reaches level 4, with 328 - 226 = 102 left to
    // level 5.
    EXPECT_EQ(shown("progressbar_text") + " " + shown("diffValue") + " " + shown("next_vip_level"), "128/198 70 4");
    EXPECT_EQ(picture("button3.scrshougou"), "panels/newrecharge/double");
    EXPECT_EQ(picture("button1.scrshougou"), "panels/newrecharge/double");
    push("onPlayerBaseInfoChanged", R"({"player":{"rechargeCountList":[0,1]}})");
    EXPECT_NE(picture("button1.scrshougou"), "panels/newrecharge/double") << "the first purchase is told after the new total";
    const double before = diamonds();
    pay("button3");
    // The first purchase of an offer pays its 980 twice. The second brings 980 + 78, so the total
    // after both is 3 * 980 + 78.
    EXPECT_EQ(diamonds(), before + 2 * 980);
    EXPECT_EQ(shown("progressbar_text") + " " + shown("diffValue") + " " + shown("next_vip_level"), "226/328 102 5");
    EXPECT_EQ(picture("button3.scrshougou"), "panels/newrecharge/gift8");
    pay("button3");
    EXPECT_EQ(diamonds(), before + 3 * 980 + 78);
    look("paid");
    // The decimal point matters: 324 / 328 in integers would be 0.
    EXPECT_DOUBLE_EQ(static_cast<ProgressBar*>(static_cast<Container*>(find("scr135648"))->child(0))->value(), 324. / 328);

    enter("button_vip");
    EXPECT_EQ(shown("scrVIPCurrLevel.lblVIPLevel"), "4");
    act("btnGot");
    act("alert.ok");
    EXPECT_TRUE(find("scrHasGotFlag")) << "the welfare of the new level";

    // Level 20 is the last, so next stays at 20 and missing is 0, although 324 of 200000 would
    // otherwise leave 199676.
    player.vip->setVip(20);
    const privileges::VipProgress highest(*player.vip);
    EXPECT_EQ(text(highest.next, " ", highest.missing, " ", highest.text()), "20 0 324/200000");
}

TEST_F(PrivilegesTest, AnOfferIsFoundByItsIdAndACellWithoutOneIsHidden)
{
    enter("moneyInfo.btnAdd2");
    EXPECT_EQ(shown("button8.button1_rmb"), "25元") << "the table has no offer 8, and the list names 9";
    const double before = diamonds();
    pay("button8");
    EXPECT_EQ(diamonds(), before + 250);
    auto& view = *static_cast<privileges::RechargeView*>(find("recharge")->parent());
    tables::TBLRechargeVO offer;
    offer.firstRes = "double", offer.normalRes = "gift8";
    // The index counts from 0, so 7 addresses button8. Although firstRes is set, the normal
    // picture has to win here; a null offer hides the cell.
    view.showOffer(7, &offer, false);
    EXPECT_EQ(picture("button8.scrshougou"), "panels/newrecharge/gift8") << "an offer without a bonus for the first time";
    view.showOffer(7, nullptr, false);
    EXPECT_FALSE(find("button8"));
}

TEST_F(PrivilegesTest, NothingLeadsToTheOffersWhileRechargingIsClosed)
{
    get<tables::StcASConfigModel>();
    // The day source is static and outlives this test, so the old one is kept and put back in the
    // last line; otherwise later tests would find recharging closed.
    const auto day = std::exchange(tables::StcASConfigModel::serverDay, [] { return 0.; }); // recharging opens on day 1
    enter("btnVip");
    EXPECT_TRUE(find("vip") && !find("btnRecharge"));
    act("btnClose");
    enter("activityInfo.btnActivity2");
    act("tab2");
    EXPECT_TRUE(find("box10201") && !find("btn161120"));
    enter("diamond.btnPlus");
    EXPECT_FALSE(find("recharge"));
    get<QuickBuySignal>().offer(800005);
    pass(1.5);
    EXPECT_TRUE(find("btngoumai") && !find("btnchongzhi"));
    tables::StcASConfigModel::serverDay = day;
}

TEST_F(PrivilegesTest, TheFirstRechargesGiftIsClaimedOnce)
{
    EXPECT_TRUE(find("activityInfo.btnActivity1.dot"));
    enter("activityInfo.btnActivity1");
    look();
    EXPECT_FALSE(find("btnRecharge"));
    // Seven free cells are one too few, and that press sends no request. The two requests expected
    // below are the refused one and the accepted one, which also shows that a refusal leaves the
    // button usable.
    leaveFreeCells(7);
    act("btnGet");
    EXPECT_TRUE(sees("背包格子不足"));
    leaveFreeCells(8);
    set(R"({"refuse":{"areasrv.activityHandler.getGift":1}})");
    act("btnGet");
    set(R"({"refuse":{}})");
    const double before = diamonds();
    act("btnGet");
    EXPECT_EQ(asked("getGift"), Asks(2, R"({"giftId":24})"));
    EXPECT_EQ(diamonds(), before + 200);
    pass(0.25);
    EXPECT_TRUE(sees("  +20") && !find("shouchong"));
    EXPECT_FALSE(find("activityInfo.btnActivity1"));
}

TEST_F(UnpaidTest, IsLedToTheOffersAndSeesTheFirstLevel)
{
    EXPECT_FALSE(find("activityInfo.btnActivity1.dot") || find("btnVip.dot"));
    enter("activityInfo.btnActivity1");
    look("first");
    EXPECT_FALSE(find("shouchong.btnGet"));
    // A set drops duplicates, so a size of 3 proves that no two states share an image.
    std::set<std::string> faces;
    for (const auto state : {Button::UP, Button::DOWN, Button::HOVER})
        faces.insert(static_cast<ui::AsyncImage*>(static_cast<Button*>(find("btnRecharge"))->skin(state))->index());
    EXPECT_EQ(faces.size(), 3u) << "the button looks different while it is held";
    // The button must follow the money both ways: it goes at 6 and has to be back at 0, or the
    // next enter() would have nothing to press.
    player.vip->setVipMoney(6);
    EXPECT_FALSE(find("btnRecharge")) << "the money has come while the panel is open";
    player.vip->setVipMoney(0);
    enter("btnRecharge");
    enter("button_vip");
    look("vip");
    EXPECT_EQ(shown("lblVIPGotLimit"), "仅限VIP1领取");
    EXPECT_FALSE(find("btnGot") || find("scrHasGotFlag"));
    // The pages form a ring: left of 1 comes 20, and right of 20 comes 1. Beyond the ring, level
    // 21 has neither welfare nor package.
    act("btnLeft");
    EXPECT_EQ(shown("scrTitleBkg.lblVIPLevel"), "20");
    act("btnRight");
    EXPECT_EQ(shown("scrTitleBkg.lblVIPLevel"), "1");
    EXPECT_FALSE(get<privileges::VIPModel>().welfare(21) || get<privileges::VIPModel>().package(21));
}

TEST_F(PrivilegesTest, TheVipPanelGivesTheWelfareOfTheOwnLevelOnce)
{
    EXPECT_TRUE(find("btnVip.dot"));
    enter("btnVip");
    look("welfare");
    // Three cells fall short of the four demanded, so only the press with 4 free cells reaches the
    // alert, and a single request for gift 43 goes out.
    leaveFreeCells(3);
    act("btnGot");
    EXPECT_TRUE(sees("请预留至少4格背包空位"));
    leaveFreeCells(4);
    act("btnGot");
    EXPECT_TRUE(sees("VIP每日福利只能领取一次"));
    act("alert.ok");
    EXPECT_EQ(asked("getGift"), Asks{R"({"giftId":43})"});
    pass(0.25);
    EXPECT_TRUE(sees("钻石  +180") && find("scrHasGotFlag") && !find("btnGot"));
    act("btnClose");
    EXPECT_FALSE(find("btnVip.dot"));
}

TEST_F(PrivilegesTest, PackagesAreSoldUpToTheOwnLevel)
{
    enter("btnVip");
    act("btnTabbar2");
    act("btnRight");
    act("btnBuy");
    EXPECT_TRUE(sees("达到VIP4的玩家才可购买"));
    pass(4);
    look("package");
    EXPECT_FALSE(find("scrCard"));
    act("btnLeft");
    EXPECT_TRUE(find("scrCard"));
    // Read before the local balance is overwritten, because the final check compares with what the
    // server holds: before - 280, not 280 - 280 = 0.
    const double before = diamonds();
    player.money->diamonds = 279;
    act("btnBuy");
    EXPECT_TRUE(sees("钻石不足280"));
    player.money->diamonds = 280; // just enough; the server knows of more
    set(R"({"refuse":{"areasrv.activityHandler.getRewardActivity":1}})");
    act("btnBuy");
    act("alert.ok");
    pass(0.25);
    EXPECT_FALSE(sees("  +")) << "a refusal brings nothing";
    set(R"({"refuse":{}})");
    act("btnBuy");
    act("alert.ok");
    // One request was refused and one accepted. The tries at the level 4 package and with 279
    // diamonds were stopped before anything was sent.
    EXPECT_EQ(asked("getRewardActivity"), Asks(2, R"({"activityId":303})"));
    EXPECT_EQ(diamonds(), before - 280);
    EXPECT_TRUE(find("scrHasBoughtFlag") && !find("btnBuy"));
    act("btnLeft");
    act("btnBuy");
    act("alert.ok");
    pass(1);
    EXPECT_TRUE(sees("星灯礼盒  +3")) << "what the package of the level before has";
    act("btnRight");
    EXPECT_TRUE(find("scrHasBoughtFlag") && !find("btnBuy"));
}

TEST_F(PrivilegesTest, TheOpenVipPanelFollowsTheGiftsAndTheLevel)
{
    // Each call reports only gift 43, as taken or free, while the panel stays open.
    const auto tell = [this](int taken) { push("onGiftInit", text(R"({"gifts":[{"giftId":43,"isGetted":)", taken, "}]}")); };
    tell(1);
    enter("btnVip");
    EXPECT_TRUE(find("scrHasGotFlag") && !find("btnGot"));
    tell(0);
    EXPECT_TRUE(find("btnGot") && !find("scrHasGotFlag")) << "on a new day";
    act("btnLeft");
    tell(1);
    EXPECT_EQ(shown("scrTitleBkg.lblVIPLevel"), "2") << "the player goes on reading";
    // The money is set after the level, so the progress text has to be refreshed by the second
    // call too: 328 - 226 = 102. Unlike news about gifts, a new level does turn the page.
    player.vip->setVip(4);
    player.vip->setVipMoney(226);
    EXPECT_EQ(shown("lblVIPMoneyProgress") + " " + shown("lblVIPMoney"), "226/328 102") << "the level is told before the money";
    EXPECT_EQ(shown("scrTitleBkg.lblVIPLevel"), "4") << "the page of the new level";
}

TEST_F(PrivilegesTest, WhatOneAccountHasClaimedOrBoughtIsOpenToTheNext)
{
    push("onGiftInit", R"({"gifts":[{"giftId":43,"isGetted":1}]})");
    push("onActivityChanged", R"({"activities":[{"activityId":303,"isGetted":1}]})");
    comeBackAs("2");
    EXPECT_EQ(get<gifts::GiftModel>().getGiftVOByID("43").stat(), -1);
    enter("btnVip");
    // This account opens at page 1, so two steps to the right reach level 3, whose package 303 the
    // account before had bought.
    for (const char* button : {"btnTabbar2", "btnRight", "btnRight"}) act(button);
    EXPECT_TRUE(find("btnBuy"));
}

TEST_F(PrivilegesTest, LongBenefitsAreWrappedAndBeginAtTheirStart)
{
    std::string document = resources::UIConfigModel::getByName("vip").json(); // as other packages have it, with both lists visible
    const std::string hidden = R"("visible":false)";
    // Ends because the replacement no longer contains the searched text. The changed document has
    // to be stored before the panel is opened.
    for (size_t at; (at = document.find(hidden)) != document.npos;) document.replace(at, hidden.size(), R"("visible":true)");
    resources::UIConfigModel::inst().setUIConfigString("vip", document);
    enter("btnVip");
    EXPECT_TRUE(find("scrDailyWelfare") && !find("scrSuperPackage"));

    std::string lines;
    for (int i = 0; i < 99; ++i) lines += "每日购买银币9次，";
    tables::TBLVIPDetailVO row;
    // The row is given a view of the text, so lines must live as long as the row is in use.
    row.desc = std::string_view(lines);
    auto& view = *static_cast<privileges::VIPView*>(find("vip")->parent());
    auto& benefits = *static_cast<ScrollContainer*>(static_cast<Container*>(find("scrExplainContainer"))->child(0));
    // The second round is the real test of the reset: the first leaves the list scrolled to 50,
    // and showing level 4 must bring it back to 0. A largest y above 50 makes that scroll
    // possible, and a largest x of 0 means the lines were wrapped.
    for (const int level : {3, 4}) {
        view.showLevel(level, row);
        stage.layOut();
        EXPECT_EQ(benefits.position().y, 0) << level;
        EXPECT_TRUE(benefits.largestPosition().y > 50 && benefits.largestPosition().x == 0) << level;
        benefits.setPosition({0, 50});
    }
}

TEST_F(PrivilegesTest, TheVipPanelFollowsListsThatComeLateAfterAReconnect)
{
    get<network::GatewayRespSignal>().send(network::GatewayRespSignal::TYPE_CONNECT_CLOSE);
    AlertMsg::hideSelf();
    enter("btnVip");
    act("btnTabbar2");
    act("btnBuy");
    // Both lists arrive while the purchase still waits for its confirmation, so the alert's button
    // has to work with the renewed data. The temporary string lives until set() returns, which
    // keeps c_str() valid.
    for (const char* list : {"onActivityGroupInit", "onActivityInit"}) set(text(R"({"push":")", list, R"("})").c_str());
    sync();
    act("alert.ok");
    EXPECT_TRUE(find("scrHasBoughtFlag") && !find("btnBuy"));
}

// On the channel that sells the membership.
struct MembershipTest : PrivilegesTest {
    MembershipTest()
    {
        EXPECT_FALSE(find("activityInfo.btnActivity5")) << "on all others";
        // Set before the push, so that whatever reacts to a gift list runs under the new channel.
        Core::params.pfdomain = -1;
        push("onGiftInit", "null");
    }
    // Pushes add up: a list that names one gift leaves the state of the others as it was, which
    // lets tests set gifts one by one.
    void tell(int gift, bool taken) { push("onGiftInit", text(R"({"gifts":[{"giftId":)", gift, R"(,"isGetted":)", int(taken), "}]}")); }
};

TEST_F(MembershipTest, RefusesWhoIsNoMember)
{
    enter("activityInfo.btnActivity5");
    look();
    act("scr1.btnlingqu");
    EXPECT_TRUE(sees("非曦章会员不能领取奖励"));
    Core::params.platformVip = 5;
    act("scr4.btn144654");
    EXPECT_TRUE(sees("非年费曦章会员不能领取奖励"));

    auto& gifts = get<gifts::GiftModel>();
    // Called directly, past the buttons, to reach the check of the membership level: 5 is below
    // the 8 that gift 10 needs. As with both presses above, no request is sent.
    gifts.claim(gifts.getGiftVOByID("10"), {});
    EXPECT_TRUE(sees("曦章8级可以领取"));
    EXPECT_EQ(asked("getGift"), Asks{});
}

TEST_F(MembershipTest, MembersClaimEachGiftOnce)
{
    Core::params.platformVip = 5;
    Core::params.yearPlatformVip = 1;
    enter("activityInfo.btnActivity5");
    for (const char* button : {"scr1.btnlingqu", "scr2.btn144654", "scr3.btn144654", "scr4.btn144654"})
        static_cast<Button*>(find(button))->setText("领 取"); // as the documents of other packages have it
    // Five presses give three requests, because the second press on scr1 and on scr3 finds its
    // gift already claimed.
    for (const char* button : {"scr1.btnlingqu", "scr1.btnlingqu", "scr3.btn144654", "scr3.btn144654", "scr4.btn144654"}) act(button);
    EXPECT_EQ(asked("getGift"), (Asks{R"({"giftId":1})", R"({"giftId":7})", R"({"giftId":2})"}));
    EXPECT_FALSE(sees("领 取")) << "the buttons' images say so already";
    EXPECT_TRUE(find("scr2.scrmask3") && !find("scr2.scrmask4"));
}

TEST_F(MembershipTest, OffersTheNextGrowthGiftAtTheLevelOfTheProfession)
{
    Core::params.platformVip = 5;
    enter("activityInfo.btnActivity5");
    EXPECT_EQ(shown("scr2.lbl162816"), "30级");
    player.useProf()->level = 30; // just enough
    act("scr2.btn144654");
    EXPECT_EQ(asked("getGift"), Asks{R"({"giftId":13})"});
    EXPECT_EQ(shown("scr2.lbl162816"), "40级");
    // One level short of the 40 now shown. asked() keeps earlier requests, so a size of still 1
    // proves that this press sent none.
    player.useProf()->level = 39; // this level counts, not the player's own
    act("scr2.btn144654");
    EXPECT_TRUE(sees("等级不够"));
    EXPECT_EQ(asked("getGift").size(), 1u);

    for (int growth = 11; growth <= 17; ++growth) tell(growth, true);
    player.expValue.setLevel(50);
    EXPECT_EQ(get<privileges::SunmarkModel>().growupLevel(), 60) << "the next that needs a higher level";
}

TEST_F(MembershipTest, TheDotWaitsForEveryGift)
{
    Core::params.platformVip = 5;
    // Gift 10 is left out: it needs membership level 8, and the dot must go out for a member of
    // level 5 without it.
    for (const int gift : {1, 2, 7, 11, 12, 13, 14, 15, 16, 17}) tell(gift, true);
    // One gift at a time is reopened while the rest stay claimed, so each of these four has to
    // light the dot alone and put it out again.
    for (const int gift : {1, 2, 7, 17}) {
        tell(gift, false);
        EXPECT_TRUE(find("activityInfo.btnActivity5.dot")) << gift;
        tell(gift, true);
        EXPECT_FALSE(find("activityInfo.btnActivity5.dot")) << gift;
    }
}
