/*
 * Tests what a player wears, how a piece is exchanged and how the places are raised, by touching
 * the player screen and comparing it with the requests sent and the server's own state. The client
 * changes what it shows before the server has confirmed it, and several tests therefore hold
 * answers back, drop or refuse them, or deliver them in another order. Each fixture opens the tab
 * its tests begin on. Waiting times matter here, as quick second touches are ignored and the
 * question for the new state of a profession is sent with a delay.
 */
#include "game/mirror/bag/BagModel.h"
#include "game/mirror/player/PlayerModel.h"
#include "game/mirror/state/BagCells.h"
#include "support/LateAnswers.h"
#include "support/OnPlayerScreen.h"
#include "support/followArrow.h"

#include <numeric>

using namespace engine;
using namespace game;

namespace
{

struct EquipmentTest : OnPlayerScreen {
    EquipmentTest() : OnPlayerScreen("tab3") {}
    // An empty place gives a number below zero, which is how the tests below tell that nothing is
    // worn.
    double worn(int profession, int pos) { return player.equipment(profession)->getEquipItemByPos(pos)->itemId(); }
    // How many visible images in a control have an index that begins with `picture`.
    int count(std::string_view box, std::string_view picture)
    {
        const std::function<int(DisplayObject*)> in = [&](DisplayObject* object) {
            // A hidden container ends the search, so what lies in it is not counted even if it is
            // visible itself. A name that is not found counts as 0, so a test that expects 0
            // should also check that the control is there.
            if (!object || !object->visible()) return 0;
            if (auto* image = dynamic_cast<ui::AsyncImage*>(object)) return int(image->index().starts_with(picture));
            int found = 0;
            if (auto* container = dynamic_cast<Container*>(object))
                for (size_t i = 0; i < container->count(); ++i) found += in(container->child(i));
            return found;
        };
        return in(find(box));
    }
};

// The panel that replaces the helmet, with a full page of sixteen.
struct ReplaceTest : EquipmentTest {
    ReplaceTest()
    {
        // The account already has two pieces that fit, so 14 more make exactly 16. One further
        // piece then opens a second page.
        for (int i = 0; i < 14; ++i) receive(9000 + i, 411001, 1, 1 + i);
        act("itemList.item1");
    }
    // Counts the marks of picked pieces on the page that is showing.
    int marks() { return count("itemList.container", "panels/bag/image002"); }
};

struct PlaceTabTest : OnPlayerScreen {
    PlaceTabTest() : OnPlayerScreen("tab5") {}
    // Pushes a new level for one place, as the server would. The ids follow the places: 401 is
    // item1, 402 is item2.
    void line(int id, int level)
    {
        push("onGrowUpLevelChanged", text(R"({"growUp":{"growUpId":)", id, R"(,"level":)", level, R"(,"curVal":0}})"));
    }
    // The picture of the digit behind the plus.
    std::string digit(const char* level)
    {
        // Child 0 is the plus and child 1 the first digit, so this suits levels below 10. The cast
        // to a reference throws if there is no picture, which ends the test instead of passing it.
        auto* digits = static_cast<Container*>(static_cast<Container*>(find(level))->child(0));
        return dynamic_cast<ui::AsyncImage&>(*digits->child(1)).index();
    }
};

}

TEST_F(EquipmentTest, WearsTheBestAndAsksAgainThoughTheScreenHasClosed)
{
    look("full");
    EXPECT_TRUE(find("itemList.item1.scr3"));
    EXPECT_FALSE(find("itemList.item2.scr3"));
    const auto power = player.useProf()->power.power();
    act("btnEquip");
    EXPECT_EQ(asked("equipUp").size(), 5u) << served;
    EXPECT_EQ(worn(11, 1), 5400);
    EXPECT_FALSE(find("itemList.item1.scr3"));
    EXPECT_GT(player.useProf()->power.power(), power);

    act("btnEquip");
    EXPECT_TRUE(sees("当前无可穿戴装备!"));
    // Leaving the screen must not cancel the delayed question. Nothing has been asked yet at this
    // moment, and one question for profession 11 follows within 0.6 seconds.
    act("btnReturn");
    EXPECT_EQ(asked("askPlayer"), Asked{});
    pass(0.6);
    EXPECT_EQ(asked("askPlayer"), Asked{R"({"profession":11})"});
}

TEST_F(EquipmentTest, ShowsTheProfessionInUseOrTheFirstWhereThatIsUnknown)
{
    act("uiplayer_base.tab2");
    // The profession is changed while another tab shows, because the equipment tab looks up whom
    // to show when it opens.
    player.setUseProf(player.profession(12));
    act("uiplayer_base.tab3");
    act("btnUnload");
    EXPECT_LT(worn(12, 1), 0) << served;
    act("uiplayer_base.tab2");
    // The screen cannot show 99, so it falls back to the first profession, and 11 is the one that
    // loses its pieces.
    player.setUseProf(&player.addOneProfession(99));
    act("uiplayer_base.tab3");
    act("btnUnload");
    EXPECT_LT(worn(11, 1), 0) << served;
}

TEST_F(EquipmentTest, TakesEverythingOffTheShownProfession)
{
    act("btnProf12");
    act("btnUnload");
    EXPECT_EQ(asked("equipDown").size(), 10u) << state();
    EXPECT_LT(worn(12, 1), 0);
    EXPECT_EQ(worn(11, 1), 6001);
    // Ten changes end in one question for the profession, not in ten.
    pass(6);
    EXPECT_EQ(asked("askPlayer"), Asked{R"({"profession":12})"});
    act("btnProp");
    pass(1.2);
    EXPECT_TRUE(find("btnSkin") && !find("btnProp"));
    look("empty");
    act("playerSkin");
    EXPECT_TRUE(find("btnProp") && !find("btnSkin")) << "the card was turned by a touch";
    act("btnUnload");
    EXPECT_TRUE(sees("当前未穿戴装备!"));
}

TEST_F(EquipmentTest, ARefusedProfessionLeavesTheShownOneSelected)
{
    player.expValue.setLevel(69);
    act("btnProf13");
    EXPECT_TRUE(sees("达到Lv.70可解锁新职业"));
    // The button of the shown profession is the disabled one. After the refusal 11 has to be
    // disabled still, and 13 open to another try.
    EXPECT_FALSE(static_cast<Control*>(find("btnProf11"))->enabled());
    EXPECT_TRUE(static_cast<Control*>(find("btnProf13"))->enabled());
}

TEST_F(EquipmentTest, AProfessionWithoutItsRecordIsDressedAllTheSame)
{
    // Without the records the client no longer knows what is worn, yet the screens have to open
    // and the request has to name the profession that was chosen.
    player.forgetProfessions();
    act("uiplayer_base.tab4");
    EXPECT_TRUE(find("skin1100"));
    act("uiplayer_base.tab3");
    act("btnProf13");
    act("btnEquip");
    ASSERT_FALSE(asked("equipUp").empty());
    EXPECT_TRUE(asked("equipUp").front().starts_with(R"({"profession":13,)")) << served;
}

TEST_F(ReplaceTest, ThePickedPieceKeepsItsMarkOnItsPage)
{
    EXPECT_EQ(shown("fanye.lbl"), "1/1") << "16 pieces fill a page";
    // The seventeenth piece arrives while the panel is open, so the count of pages has to grow
    // from 1 to 2 at once.
    receive(9014, 411001, 1, 15);
    look("opened");
    EXPECT_FALSE(sees("已装备")) << "a tip covers the pieces";
    EXPECT_EQ(shown("fanye.lbl"), "1/2");
    EXPECT_FALSE(find("checkItemTips.btnEquip"));
    act("piece1");
    look("picked");
    act("fanye.btn4");
    EXPECT_EQ(marks(), 0) << "the picked piece is on the other page";
    const std::string picked = shown("checkItemTips.itemName");
    act("piece2"); // an empty cell that fills the page
    EXPECT_EQ(shown("checkItemTips.itemName"), picked);
    act("fanye.btn2");
    EXPECT_EQ(marks(), 1);
}

TEST_F(ReplaceTest, ThePickedPieceAndTheWornOneChangePlaces)
{
    // After the exchange the picked tip describes the piece that was just taken off. A second
    // quick touch on the same button would put it back on, so touches are ignored for a moment;
    // after half a second the exchange back counts as wanted.
    act("piece1");
    const std::string before = shown("currItemTips.itemName");
    act("checkItemTips.btnEquip");
    EXPECT_EQ(worn(11, 1), 5400);
    EXPECT_EQ(shown("currItemTips.itemName"), "破晓头盔");
    EXPECT_EQ(shown("checkItemTips.itemName"), before);
    act("checkItemTips.btnEquip");
    EXPECT_EQ(worn(11, 1), 5400) << "a double tap does not put the old piece on again";
    pass(0.5);
    act("checkItemTips.btnEquip");
    EXPECT_EQ(worn(11, 1), 6001) << "on purpose";
}

TEST_F(ReplaceTest, ATapRightAfterALateAnswerPutsNothingBack)
{
    act("piece1");
    LateAnswers late;
    set(R"({"delay":{"areasrv.playerHandler.*":1}})");
    act("checkItemTips.btnEquip");
    // The wait uses up the half second counted from the touch. The tap that follows the answer
    // must be ignored nevertheless, so the pause has to count from the answer too.
    pass(1); // the server is slow
    late.come({0});
    sync();
    act("checkItemTips.btnEquip");
    // Had the second tap sent a request, its answer would come in here and the old piece would be
    // worn again.
    late.come({0});
    sync();
    EXPECT_EQ(worn(11, 1), 5400);
}

TEST_F(ReplaceTest, WhatIsTakenOffIsListedOnTheFirstPage)
{
    receive(9014, 411001, 1, 15);
    act("piece1");
    act("fanye.btn4");
    // The eighteenth piece still fits on two pages, and a piece that merely arrives leaves the
    // player on page 2.
    receive(9015, 411001, 1, 1);
    EXPECT_EQ(shown("fanye.lbl"), "2/2");
    // Taking a piece off makes a new list, which begins at page 1 with nothing picked.
    act("currItemTips.btnUnload");
    EXPECT_FALSE(find("currItemTips.btnUnload"));
    EXPECT_EQ(shown("fanye.lbl"), "1/2");
    EXPECT_EQ(marks(), 0) << "nothing is picked in the new list";
    set(R"({"push":"onPlayerBagData"})");
    sync();
    EXPECT_EQ(shown("fanye.lbl"), "1/1") << "only the client had the many pieces";
    act("uiplayer_itemreplace.btnReturn");
    EXPECT_TRUE(find("uiplayer_item") && !find("uiplayer_itemreplace"));
}

TEST_F(EquipmentTest, TheTutorialLeadsThroughThePlayersTabs)
{
    act("btnReturn");
    EXPECT_EQ(followArrow(*this, stage, get<guide::GuideArrowModel>().getPlayerGuide(false, false)),
              "btnSys01 btnUse btnBatch tab2 btnUpgrade2 tab3 btnEquip tab5 allUpgrade btnReturn ");
}

// 1 and 2 wear a piece, - takes off what is worn, ? asks for the profession.
TEST_F(EquipmentTest, AnswersInAnyOrderLeaveEachPieceWhereTheServerHasIt)
{
    const int pieces[] = {6001, 5400, 9100};
    const auto part = [&](const char* name) -> boost::json::object& { return world.accounts.state("1", "24").at(name).as_object(); };
    // The server's bag gets a copy of piece 5400 under the id 9100, so that there are two pieces
    // to exchange for the worn 6001. The push that follows tells the client of it.
    part("bag")["9100"] = part("bag").at("5400");
    part("bag")["9100"].as_object()["itemId"] = 9100;
    set(R"({"push":"onInitBag"})");
    sync();
    auto& cells = get<BagCells>();
    BagVO& place = *player.equipment(11)->getEquipItemByPos(1);
    const auto wear = [&](int piece) { get<bag::BagModel>().wearEquipment(*cells.getItem(piece), 11); };
    // Writes the worn piece and then the ones in the bag in the fixed order of the array, so that
    // this text can be compared with the server's directly.
    const auto client = [&] {
        std::string all = place.exist() ? text(place.itemId(), " and ") : "none and ";
        for (const int piece : pieces) all += cells.getItem(piece) ? text(piece, " ") : "";
        return all;
    };
    const auto server = [&] {
        const auto worn = part("worn")["11"].as_object()["1"];
        std::string all = worn.is_object() ? text(worn.at("itemId").to_number<int>(), " and ") : "none and ";
        for (const int piece : pieces) all += part("bag").contains(text(piece)) ? text(piece, " ") : "";
        return all;
    };
    LateAnswers late;
    set(R"({"delay":{"areasrv.playerHandler.*":1,"areasrv.infoHandler.askPlayer":1}})");
    // The actions are digits for a place in the array, so "12" wears 5400 and then 9100.
    for (const std::string_view actions : {"12", "1-", "-1", "1?", "1-?"}) {
        std::vector<size_t> order(actions.size());
        // The order has to start sorted, since next_permutation stops once it is back there. Two
        // actions give 2 orders and three give 6, so 14 rounds are played in all.
        std::iota(order.begin(), order.end(), 0);
        do {
            for (const char action : actions) {
                if (action == '?') get<player::PlayerModel>().requestProfession(11);
                if (action == '-') get<bag::BagModel>().takeoffEquipment(place, 11);
                if (std::isdigit(action)) wear(pieces[action - '0']);
            }
            // The requests reach the server in the order of the actions; only the answers are held
            // back and then delivered in the order under test.
            sync();
            late.come(order);
            sync();
            EXPECT_EQ(client(), server()) << actions << " answered as " << Record::list({order.begin(), order.end()}).json();
            // Each round has to begin with 6001 worn and the other two in the bag, so the first
            // piece is put on again if it is not there.
            if (place.itemId() != pieces[0]) wear(pieces[0]);
            for (sync(); !late.held.empty(); sync()) late.come({0, 1, 2, 3}); // also what the client asks for again
            // This stops the test instead of going on, because a wrong start would make the rounds
            // after it fail without a reason of their own.
            ASSERT_EQ(client(), "6001 and 5400 9100 ");
        } while (std::ranges::next_permutation(order).found);
    }
}

TEST_F(EquipmentTest, TheReplacePanelMarksPiecesForItsOwnProfession)
{
    act("btnProf13");
    // Profession 13 is shown while 11 is in use, so judging the staff by the wrong one would
    // change the pictures counted below.
    act("itemList.item11");
    look("empty");
    act("piece1");
    EXPECT_EQ(shown("checkItemTips.itemName"), "破晓法杖");
    EXPECT_EQ(count("uiplayer_itemreplace", "commons/others/unequiped"), 0);
    EXPECT_EQ(count("uiplayer_itemreplace", "commons/others/arrow1"), 1);
}

// A screen that is opened right after a lost connection stands open while the entry goes on.
TEST_F(EquipmentTest, WhatIsWornShowsAgainAfterTheEntry)
{
    constexpr struct {
        const char *tab, *place, *box;
    } CASES[] = {{"tab3", nullptr, "itemList"}, {"tab6", nullptr, "scrPlayer"}, {"tab3", "itemList.item1", "currItemTips.itemIcon"}};
    for (const auto& shows : CASES) {
        SCOPED_TRACE(shows.box);
        // Going by the first tab makes each case open its own tab afresh, also where the case
        // before ended on the same one.
        act("tab1");
        act(shows.tab);
        if (shows.place) act(shows.place);
        const int before = count(shows.box, "items/");
        // Without this check a box that shows no items at all would pass, as 0 equals 0.
        EXPECT_GT(before, 0);
        set(R"({"push":"onInitData"})");
        sync();
        EXPECT_EQ(count(shows.box, "items/"), before);
        look(shows.box);
    }
}

TEST_F(EquipmentTest, ThePowerFollowsTheRecordThatCameWithTheEntry)
{
    constexpr std::pair<const char*, const char*> CASES[] = {
        {"tab1", "heroInfo.powerValue"}, {"tab2", "power.value"}, {"tab3", "power.value"}};
    for (const auto& [tab, digits] : CASES) {
        act(tab);
        set(R"({"push":"onInitData"})");
        sync();
        const int number = tab[3] - '0';
        // The values 111, 222 and 333 have three equal digits, so three pictures of one digit
        // prove the whole number. It is written to the record that came with the push, and a
        // display that still listens to the former record would miss it.
        player.useProf()->power.power = 111 * number;
        pass(2);
        EXPECT_EQ(count(digits, text("commons/numbers/num_3_", number)), 3) << tab;
    }
}

TEST_F(PlaceTabTest, RaisesOnePlaceAndThenTheLowest)
{
    look("full");
    EXPECT_EQ(shown("lblLevel"), "7/20");
    EXPECT_EQ(shown("suitName") + shown("suitNameNext") + shown("suitStateNext"), "无全身+10套(0/12)");
    act("scrBottom.item3");
    act("upgrade");
    // One request in the log shows that this second touch was ignored.
    act("upgrade"); // too soon
    EXPECT_EQ(asked("riseGrowUps"), Asked{R"({"growUps":[403],"autoBuy":0})"});
    EXPECT_EQ(shown("lblLevel"), "7/20");
    pass(1.2);
    EXPECT_FALSE(find("item3.result"));

    served.clear();
    act("allUpgrade");
    // Only the places with the lowest level are raised. 403 was among them but has been raised
    // already, so three are left, and they go up to 7 like the rest.
    EXPECT_EQ(asked("riseGrowUps"), Asked{R"({"growUps":[406,409,412],"autoBuy":0})"});
    ASSERT_TRUE(find("item6.result") && find("item6.mix_2"));
    EXPECT_TRUE(static_cast<ui::AsyncImage*>(find("item6.result"))->index().ends_with("image014"));
    EXPECT_TRUE(digit("item6.level").ends_with("_7"));
    settle();
    pass(0.2);
    look("answered");
    pass(0.3);
    EXPECT_FALSE(find("item6.mix_2")) << "it bursts in less than half a second";
    // Every place now stands at 7, so three more rounds bring them to 10 and the first set becomes
    // active.
    for (int i = 0; i < 3; ++i) act("allUpgrade");
    pass(2);
    EXPECT_EQ(shown("suitName") + shown("suitState") + shown("suitNameNext"), "全身+10套(已激活)全身+20套");
    look("set");
    // One place of twelve at level 20 counts towards the next set.
    line(402, 20);
    EXPECT_EQ(shown("suitStateNext"), "(1/12)");
    act("scrBottom.item2");
    EXPECT_TRUE(shown("scrTop.item.itemCount").ends_with("/3")) << "higher levels cost more";
    for (const char* label : {"suitEffect", "suitEffectNext", "lblCurrEff", "lblNextEff"}) EXPECT_TRUE(wraps(label)) << label;
}

TEST_F(PlaceTabTest, ALevelThatCameBeforeTheReplyShowsWithIt)
{
    LateAnswers late;
    set(R"({"delay":{"areasrv.growUpHandler.riseGrowUps":1}})");
    act("upgrade");
    // The push overtakes the held reply with level 8. The picture is read only after the reply has
    // come, which must not bring back the former level.
    line(401, 8);
    late.come({0});
    sync();
    EXPECT_TRUE(digit("item1.level").ends_with("_8")) << digit("item1.level");
}

TEST_F(PlaceTabTest, ARefusalFliesItsMarkAndALostAnswerIsOvercome)
{
    set(R"({"drop":{"data/*":true,"areasrv.growUpHandler.riseGrowUps":true}})");
    act("allUpgrade");
    // The first answer never comes. A touch right after it only tells that the raise is still
    // going on, and no second request is sent.
    act("allUpgrade");
    EXPECT_TRUE(sees("正在升级中"));
    EXPECT_EQ(asked("riseGrowUps").size(), 1u);

    set(R"({"drop":{"data/*":true},"refuse":{"areasrv.growUpHandler.riseGrowUps":1330}})");
    troubleExpected = true;
    act("upgrade");
    ASSERT_TRUE(find("item1.result"));
    EXPECT_TRUE(static_cast<ui::AsyncImage*>(find("item1.result"))->index().ends_with("image015"));
    act("allUpgrade");
    // The lost request, the refused one and this one make 3. Neither a lost answer nor a refusal
    // may keep the buttons locked.
    EXPECT_EQ(asked("riseGrowUps").size(), 3u);
    pass(0.35);
    act("upgrade");
    EXPECT_EQ(asked("riseGrowUps").size(), 4u) << "a third of a second is enough between two touches";
    pass(1);
    EXPECT_FALSE(find("item1.result"));
}
