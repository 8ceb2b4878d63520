/*
 * Drives the quick-buy panel, the exchange shop and the buying dialogs by pressing named controls,
 * then compares the texts on screen and the requests that went out. Most steps build on the state
 * the steps before them left behind, so their order within a test matters. Balances, counts and
 * VIP levels are often written straight into the local player to reach an exact boundary, while
 * `set` makes the server refuse, delay or replace its answers until it is told otherwise.
 */
#include "engine/controls/ScrollContainer.h"
#include "game/features/shop/ExchangeShopCellVO.h"
#include "game/features/shop/ExchangeShopModel.h"
#include "game/features/shop/ExchangeShopView.h"
#include "game/features/shop/QuickBuyModel.h"
#include "game/features/shop/Route.h"
#include "game/services/core/Core.h"
#include "game/services/core/QuickBuySignal.h"
#include "game/services/network/ServerTimeModel.h"
#include "game/toolkit/ui/AsyncImage.h"
#include "game/toolkit/ui/Panels.h"
#include "support/GameState.h"
#include "support/LateAnswers.h"
#include "support/WithItems.h"

using namespace engine;
using namespace game;

namespace
{

// Offers an item through the signal and settles before returning, so that a test can look at the
// result at once.
struct QuickBuyTest : WithItems {
    void want(int typeId)
    {
        get<QuickBuySignal>().offer(typeId);
        settle();
    }
};

TEST_F(QuickBuyTest, SellsForSilverWithinTheCredit)
{
    want(800001);
    EXPECT_EQ(shown("lblitemname"), "灯油×10");
    const int before = cell(800001).itemCount();
    // Two presses raise the number from 1 to 3. A pack costs 8000, so the price is 3 × 8000 =
    // 24000, and the packs of ten bring 30 pieces.
    act("scrfanye.btn4");
    act("scrfanye.btn4");
    EXPECT_EQ(shown("lblnum"), "24000");
    look("silver");
    set(R"({"refuse":{"areasrv.shopHandler.buyItem":1404}})");
    act("btngoumai");
    pass(0.4);
    EXPECT_FALSE(sees("灯油  +")) << "a refusal brings nothing";
    set(R"({"refuse":{}})");
    // Forgets the refused request, or the comparison below would find two.
    served.clear();
    act("btngoumai");
    EXPECT_EQ(asked("buyItem"), Texts{R"({"buyIdx":800001,"buyNum":3,"useCoin":1})"});
    EXPECT_EQ(cell(800001).itemCount(), before + 30);
    settle();
    pass(0.4);
    EXPECT_TRUE(sees("灯油  +30"));
    // The credit of the day is 400000 here: 400000 − 24000 = 376000.
    EXPECT_EQ(shown("lblremain"), "376000");

    player().money->sliverCoin = 24000;
    // `curCoinCredit` counts what has been spent, so 400000 − 376000 leaves exactly the 24000 that
    // three packs cost.
    player().counts->curCoinCredit = 376000;
    // The bag stays full for the refusals below. They name the silver and then the credit, so both
    // are checked before the room in the bag.
    leaveFree(0);
    EXPECT_TRUE(refuses("btngoumai", "背包已满")) << "silver and credit are just enough";
    player().money->sliverCoin = 23999;
    EXPECT_TRUE(refuses("btngoumai", "银币不足"));
    // Only 1000 of the credit are left, less than one pack. The number falls to one and not to
    // zero, and the 23999 silver would pay for it, so the credit alone is the reason to refuse.
    player().counts->curCoinCredit = 399000;
    EXPECT_EQ(shown("lblnum"), "8000") << "one is still offered";
    EXPECT_TRUE(refuses("btngoumai", "银币消费额度不足,提升VIP等级可获得更高额度!"));
    player().vip->setVip(4);
    // VIP 4 raises the credit to 500000, of which 399000 are spent.
    EXPECT_EQ(shown("lblremain"), "101000");
}

TEST_F(QuickBuyTest, SellsForDiamondsAndLeadsToTheShop)
{
    {
        // Holds the reply back until the panel has been closed and opened for another item. The
        // gain must still be the ten pieces of the item that was bought.
        LateAnswers late;
        set(R"({"delay":{"areasrv.shopHandler.*":1}})");
        want(800001);
        act("btngoumai");
        get<Panel>().close(Panel::TYPE_SHOW_QUICK_BUY);
        want(800005); // before the reply
        late.come({0});
        set(R"({"delay":{}})");
        sync();
        pass(0.4);
        EXPECT_TRUE(sees("灯油  +10"));
        served.clear();
    }
    act("scrfanye.btn3");
    // 99 × 5 diamonds = 495.
    EXPECT_EQ(shown("lblnum"), "495") << "99 at most";
    EXPECT_FALSE(find("lbledu") || find("btnqianwang3"));
    look("diamonds");
    player().money->diamonds = 495; // just enough
    act("btngoumai");
    EXPECT_EQ(asked("buyItem"), Texts{R"({"buyIdx":800005,"buyNum":99,"useCoin":0})"});
    player().money->diamonds = 4;
    // Four diamonds do not pay for a single piece at 5, yet the number stays at one, so that the
    // press can name what is missing.
    EXPECT_EQ(shown("lblnum"), "5") << "one is still offered";
    EXPECT_TRUE(refuses("btngoumai", "钻石不足"));

    EXPECT_EQ(shown("lblpoint2"), "兑换商店");
    act("btnqianwang2");
    EXPECT_FALSE(find("access1"));
    pass(1.5);
    EXPECT_EQ(shown("scrCell1.itemName"), "古卷残页×5") << "the third tab";
    act("btnReturn");
    // The tab that a route chooses holds for one opening only. An ordinary opening afterwards must
    // begin at the first tab again.
    open(Panel::TYPE_SHOW_SHOP);
    EXPECT_EQ(shown("scrCell1.itemName"), "星砂×5") << "the first one, as usual";

    want(800002);
    EXPECT_EQ(shown("lblpoint2"), "合成");
    act("btnqianwang2");
    pass(1.5);
    // The button of the selected tab is disabled, which is how the tests here tell which tab is
    // open.
    EXPECT_FALSE(static_cast<Control*>(find("tabs.btn3"))->enabled()) << "the tab with its recipe";
    // A code that points past the last tab must fall back to the first one and not leave the panel
    // without a selection.
    get<shop::QuickBuyModel>().goTo(109);
    pass(1.5);
    EXPECT_TRUE(find("mix.btnitem1") && !static_cast<Control*>(find("tabs.btn1"))->enabled()) << "there is no ninth tab";
}

// Going to the recharge panel has to close both the quick-buy panel and the training panel below
// it, so that closing the recharge leads straight back to the main screen.
TEST_F(QuickBuyTest, TheRechargeIsNotLeftBeneathThePanelThatWantedTheItem)
{
    open(Panel::TYPE_SHOW_HERO_TRAIN);
    want(800005);
    act("btnchongzhi");
    pass(1.5);
    EXPECT_FALSE(find("uihero_base") || find("access1"));
    look("recharge");
    act("btnclose");
    EXPECT_TRUE(find("btnSys02"));
}

TEST_F(QuickBuyTest, ShowsOnlyRoutesOrNothing)
{
    want(800020);
    EXPECT_TRUE(sees("物品不可以快速购买!"));
    EXPECT_FALSE(find("access1") || find("access2"));
    play(5, 0.5);
    hold(820027, 25000);
    want(820027);
    // Large counts are shown in whole units of ten thousand, rounded down: 25000 becomes 2万.
    EXPECT_EQ(shown("access2.itemCount"), "拥有数量：2万");
    look("routes");
}

using RouteTest = GameState;

// Follows each route in turn and writes one line for it: the caption, the id of the panel it asked
// for if that panel has a row, and the tab if one was set. A changed, added or lost route shows up
// as a difference in this text.
TEST_F(RouteTest, EachWayLeadsWhereItsNameSays)
{
    std::string ways;
    Heard panels(get<ui::UILayerSignal>());
    for (int code = 0; code <= 202; ++code) {
        const shop::Route* way = shop::Route::find(code);
        // Codes 102 to 200 are left out. Code 101 stands for them in the expected text.
        if (!way || (code > 101 && code < 201)) continue;
        get<shop::QuickBuyModel>().goTo(code);
        loop.turn(0.2);
        const ui::PanelRow* panel = ui::PanelRow::find(panels.take().back());
        ways += text("\n", way->caption, panel ? " " : "", panel ? panel->id : "");
        // Reads the chosen tab and clears it at once, so that it does not leak into the next code.
        // The index counts from zero: code 201 leaves 0 and adds nothing, while code 202 adds 2.
        if (std::exchange(Core::showIndex, 0)) ways += text(" ", code - 200);
    }
    EXPECT_EQ(ways, R"(
挂机 NAV_FARM
快速战斗 NAV_FARM
信仰神殿 NAV_TEMPLE_FAITH
翡翠梦境 NAV_EMERALD_DREAM_INDEX
永恒元素合成 NAV_COMPOSE
开启青铜宝箱
开启黄金宝箱
开启卡奈魔盒
领取VIP每日福利 NAV_VIP
领取充值返利礼包 NAV_WONDERFUL
击杀精英怪有极低概率
击杀首领怪有较低概率
挑战心魔 NAV_PERSONAL_CHALLENGES
挑战神魔之塔 NAV_SAVIOR_TOWER
购买投资计划
精彩活动 NAV_WONDERFUL
格子大冒险 NAV_SAVIOR_LATTICE_BIG_ADVENTURE
合成 NAV_COMPOSE
兑换商店 NAV_EXCHANGE_SHOP
兑换商店 NAV_EXCHANGE_SHOP 2)");
}

using ExchangeShopTest = WithItems;

TEST_F(ExchangeShopTest, ExchangesUpToTheDailyLimit)
{
    hold(800017, 600);
    Core::showIndex = 3; // a tab of other servers
    const double now = get<network::ServerTimeModel>().date();
    push("onPlayerBaseInfoChanged", text(R"({"player":{"srvOpenTime":)", now - 2.5 * 86400e3, "}}")); // the fourth offer is new today
    open(Panel::TYPE_SHOW_SHOP);
    // The index set above names a fourth tab that does not exist here, so the shop opens on the
    // first.
    EXPECT_FALSE(find("tabs.btn4"));
    EXPECT_EQ(shown("scrCell1.limitValue"), "2/6");
    look("opened");
    act("scrCell1.exchange");
    // 1 + 10 is cut to 4, because 2 of the 6 exchanges are used. At 50 tokens each that makes 200.
    act("btnPlus10");
    EXPECT_EQ(shown("scr.input"), "04");
    EXPECT_EQ(shown("scr.value"), "×200");
    look("dialog");

    act("btnMinus");
    // `touch` does not wait for replies, so the second request leaves before the first is
    // answered. The first asks for 3; then 3 − 10 is raised to 1. The gain of 15 is 3 × 5 for the
    // first request.
    touch("btnOk");
    touch("btnMinus10");
    touch("btnOk");
    sync();
    EXPECT_EQ(asked("exchangeItem"), (Texts{R"({"exchangeId":101,"itemCount":3})", R"({"exchangeId":101,"itemCount":1})"}));
    settle();
    pass(0.4);
    EXPECT_TRUE(sees("星砂  +15")) << "each gain is that of its own request";
    EXPECT_EQ(shown("scrCell1.limitValue"), "6/6");
    EXPECT_EQ(shown("lbl002"), text("×", cell(800017).itemCount()));
    // The limit stays reached and the bag stays full from here on, so each new obstacle shows
    // which check comes first: the tokens, then the bag, then the limit.
    hold(800017, 50); // just enough for one
    EXPECT_TRUE(refuses("btnOk", "今日兑换次数已达上限，请明日再来！"));
    leaveFree(-1);
    EXPECT_TRUE(refuses("btnOk", "背包已满，请先整理"));
    hold(800017, 49);
    EXPECT_TRUE(refuses("btnOk", "缺少道具，无法兑换!"));
    act("btnCancel");
    act("scrCell4.exchange");
    EXPECT_TRUE(refuses("btnOk", "达到VIP4可兑换"));
    pass(5); // until the toasts have gone
    // The same lack of items was hidden behind the VIP level until now, so that level is checked
    // before anything else.
    player().vip->setVip(4);
    EXPECT_TRUE(refuses("btnOk", "缺少道具，无法兑换!"));
}

TEST_F(ExchangeShopTest, PagesAndCountsWithoutALimit)
{
    open(Panel::TYPE_SHOW_HERO_TRAIN);
    open(Panel::TYPE_SHOW_SHOP);
    EXPECT_FALSE(find("uihero_base")) << "it would cover the shop";
    act("scrfanye.btn4");
    EXPECT_FALSE(find("scrCell4.limitValue"));
    look("second");
    act("scrCell4.exchange");
    const Rect dialog = static_cast<Control*>(find("chooseNumber"))->areaIn(stage);
    EXPECT_EQ(dialog.x, Stage::WIDTH - dialog.right()) << "it is in the middle";
    // 1 + 10 × 10 would be 101; the number stops at 99 where no limit applies.
    for (int i = 0; i < 10; ++i) touch("btnPlus10");
    EXPECT_EQ(shown("scr.input"), "99");
    // A page has nine cells, so the fourth cell of the second page is offer 9 + 3 = 12, counted
    // from zero.
    get<shop::ExchangeShopModel>().getOpenOffers(1).at(12)->limit = 0;
    EXPECT_EQ(shown("scr.input"), "99") << "0 is no limit either";
    // The dialog is still open, and its number must follow what is left in the bag.
    hold(800017, 20);
    EXPECT_EQ(shown("scr.input"), "01");
    act("chooseNumber.btnClose");
    act("tabs.btn2");
    EXPECT_EQ(shown("scrfanye.lbl"), "1/2");
    act("scrfanye.btn4");
    EXPECT_FALSE(find("scrCell8.exchange"));
    player().vip->setVip(5); // also changes the limits of the offers that the cells showed before
    act("tabs.btn1");
    EXPECT_EQ(shown("scrCell1.limitValue"), "2/7");
    push("onPlayerBaseInfoChanged", text(R"({"player":{"srvOpenTime":)", get<network::ServerTimeModel>().date() - 3600e3, "}}"));
    act("tabs.btn2");
    act("tabs.btn1");
    // Four full pages are 4 × 9 offers. An exact multiple of nine must not add an empty fifth
    // page.
    EXPECT_EQ(shown("scrfanye.lbl"), "1/4") << "on a server's first day the last page is full";
    EXPECT_TRUE(find("scrCell9.exchange")) << "the other tab had no offer there";
}

TEST_F(ExchangeShopTest, ShowsTheTabsOfItsServerWithoutGaps)
{
    Core::params.hostId = "3";
    Core::showIndex = 3;
    open(Panel::TYPE_SHOW_SHOP);
    EXPECT_EQ(shown("scrCell1.itemName"), "灯油×10");
    EXPECT_FALSE(find("token") || find("lbl002")) << "its offers take different items";
    act("tabs.btn1");
    EXPECT_TRUE(find("token") && find("lbl002"));
    const float second = find("tabs.btn2")->y();
    // Shows tabs 1 and 4 alone: the fourth has to move up to the height where the second stood.
    static_cast<shop::ExchangeShopView*>(find("itemExchange")->parent())->showTabs({1, 4}, 4);
    EXPECT_TRUE(!find("tabs.btn2") && find("tabs.btn4")->y() == second);
}

using BuyGoodsTest = WithItems;

TEST_F(BuyGoodsTest, SellsSilverAtARisingPrice)
{
    open(Panel::TYPE_SHOW_BUY_COIN);
    EXPECT_TRUE(find("god") && sees("购买银币"));
    EXPECT_EQ(shown("lblNum"), "1/9");
    EXPECT_EQ(shown("lblBaoJi"), "25.00%");
    look("opened");
    act("btnUse");
    settle();
    pass(0.4);
    EXPECT_TRUE(sees("银币 +"));
    EXPECT_GT(player().money->sliverCoin(), 8650000);
    player().vip->setVip(5);
    EXPECT_EQ(shown("lblNum"), "2/13") << "a new level changes the allowance alone";
    EXPECT_EQ(shown("lblZuanShi"), "15");

    // Writes the local balance only, so the server still accepts the purchase.
    player().money->diamonds = 15; // just enough; the server knows of more
    act("btnUse");
    EXPECT_EQ(shown("lblNum"), "3/13");
    player().money->diamonds = 14;
    EXPECT_TRUE(refuses("btnUse", "钻石不足."));
    act("alert.cancel");
    // The 14 diamonds are unchanged, but with 13 of 13 used the message is that of the limit.
    push("onJsonDataChanged", R"({"jsonData": {"useCount_Midas": 13}})");
    EXPECT_TRUE(refuses("btnUse", "今日购买次数已用完,提高VIP等级可购买更多次数."));
    look("limit");
    act("alert.ok");
    EXPECT_FALSE(find("god")) << "it would cover the recharge panel";
}

TEST_F(BuyGoodsTest, TakesThePriceThatShowsWhileOthersAreUnanswered)
{
    const double diamonds = player().money->diamonds();
    double told = 0;
    LateAnswers late;
    set(R"({"delay":{"areasrv.shopHandler.*":1}})");
    open(Panel::TYPE_SHOW_BUY_COIN);
    // Each unanswered purchase already counts towards the next price, while `lblNum` waits for the
    // server. The prices add up to 60, which is what the balance must lose in the end.
    for (const char* price : {"10", "15", "15", "20"}) {
        EXPECT_EQ(shown("lblZuanShi"), price);
        told += std::stod(shown("lblZuanShi"));
        act("btnUse");
    }
    act("btnClose");
    open(Panel::TYPE_SHOW_BUY_COIN);
    EXPECT_EQ(shown("lblZuanShi"), "20") << "closed and opened again meanwhile";
    EXPECT_EQ(shown("lblNum"), "1/9") << "as the server has counted";
    late.come({0, 1, 2, 3});
    sync();
    EXPECT_EQ(shown("lblNum"), "5/9");
    EXPECT_EQ(player().money->diamonds(), diamonds - told);
    pass(0.4);
    EXPECT_TRUE(sees("银币 +")) << "the gain shows although the dialog was closed meanwhile";

    set(R"({"delay":{},"refuse":{"areasrv.shopHandler.*":1601}})");
    // A refused purchase must stop counting as unanswered, or the price would climb with each
    // press.
    for (int i = 0; i < 3; ++i) act("btnUse");
    EXPECT_EQ(shown("lblZuanShi"), "20") << "refused";

    set(R"({"delay":{"areasrv.shopHandler.*":1},"refuse":{}})");
    // One of the nine is left and the next press takes it, so the press after that must be refused
    // without sending anything.
    push("onJsonDataChanged", R"({"jsonData": {"useCount_Midas": 8}})");
    act("btnUse");
    EXPECT_TRUE(refuses("btnUse", "今日购买次数已用完")) << "the last one of today is unanswered";
}

TEST_F(BuyGoodsTest, ListsSixteenPurchasesWithTheirLuck)
{
    open(Panel::TYPE_SHOW_BUY_SKILL_POINT);
    EXPECT_TRUE(find("skillpoint") && sees("购买技能点"));
    const auto rows = [&] { return dynamic_cast<Container*>(dynamic_cast<Container*>(find("scrOutput"))->child(0))->count(); };
    // Seventeen purchases make the list drop its oldest row. The luck runs through 1, 10 and 2, so
    // the gain reads 10, 100 and 20, and a picture appears only above 1.
    for (int i = 0; i < 17; ++i) {
        push("onJsonDataChanged", text(R"({"jsonData": {"useCount_BuySP": )", i % 2, "}}")); // stays below the limit of two a day
        const int times = std::array{1, 10, 2}[size_t(i % 3)];
        set(text(R"({"answer":{"areasrv.shopHandler.buySP":{"code":200,"curIdx":2,"bangTimes":)", times, "}}}").c_str());
        act("btnUse");
        const auto* luck = static_cast<Control*>(find("scrBaoJi"));
        EXPECT_EQ(luck ? static_cast<ui::AsyncImage*>(luck->background())->index() : "",
                  times > 1 ? text("words/newwords/img_baojix", times) : "");
        EXPECT_TRUE(shown("lbl141215").starts_with(text(10 * times)));
    }
    EXPECT_EQ(rows(), 16u);
    play(20, 0.1);
    auto& list = dynamic_cast<ScrollContainer&>(*dynamic_cast<Container*>(find("scrOutput"))->child(0));
    EXPECT_EQ(list.position().y, list.largestPosition().y) << "the last purchase is in sight";
    look("full");

    // The last good purchase had a luck of 10. The failed answer carries a luck of 1, which would
    // remove the picture if it were used.
    troubleExpected = true;
    set(R"({"answer":{"areasrv.shopHandler.buySP":{"code":500,"curIdx":2,"bangTimes":1}}})");
    act("btnUse");
    settle();
    pass(0.4);
    EXPECT_TRUE(find("scrBaoJi") && !sees("技能点 +"));
}

}
