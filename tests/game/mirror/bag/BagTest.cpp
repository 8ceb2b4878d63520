/*
 * Sends the models the bag messages of a server and checks the order of the cells, the signals,
 * the requests and the notices that follow. A cell is an object that screens hold on to, so many
 * tests fetch one first and check that the same pointer shows the later item. The fixtures collect
 * requests and notices as text, and sent() and told() empty what they return, so each check covers
 * only what came since the last one. The small tables given to BagTest decide what each typeId is,
 * and the tests built on it rely on their numbers.
 */
#include "engine/base/Log.h"
#include "game/app/login/LoginService.h"
#include "game/mirror/bag/BagModel.h"
#include "game/mirror/bag/BagSignal.h"
#include "game/mirror/player/PlayerModel.h"
#include "game/mirror/player/PlayerVO.h"
#include "game/mirror/state/BagCells.h"
#include "game/mirror/state/SettingVO.h"
#include "game/services/network/SessionSignal.h"
#include "support/GameState.h"

using namespace engine;
using namespace game;
using namespace game::bag;
using network::GatewayReqSignal;
using R = network::GatewayRespSignal;

namespace
{

// Items of every kind. Equipment scores as much as its armor.
struct BagTest : GameState {
    // Types 11 and 12 go to place 1, where 12 needs the profession 12, and 21 goes to place 2.
    // Type 41 may be used five times a day at VIP 0, while VIP 1 has a limit of 0. Four cells and
    // level 60 are what a test starts with unless it sets others.
    BagTest()
        : GameState({{"ItemPlayer.json", "id pos needProfession\n 11 1 0\n 12 1 12\n 21 2 0"},
                     {"ItemHero.json", "id pos\n 31 1"},
                     {"ItemConsume.json", "id name sortType useType\n 41 potion 1 1001\n 42 chest 2 1001\n 43 stone 1 5\n 102 coins 0 0"},
                     {"ItemRune.json", "id useFor runeLevel\n 51 1 1\n 52 1 2\n 53 1 3\n 59 2 9"},
                     {"ItemGearScore.json", "id armor\n 1 1\n 60 1\n 61 1\n 70 1"},
                     {"DefineConst.json", R"({"ExpPotion1ExpValue": 1, "ExpPotion2ExpValue": 2, "ExpPotion3ExpValue": 3,
                                              "ExpPotion4ExpValue": 4, "ExpPotion5ExpValue": 5})"},
                     {"VipDetail.json", "id limitItemId1 limitItemUseCount1\n 0 41 5\n 1 41 0"}})
    {
        get<network::SessionSignal>().add(this, [this](int code, const Payload& text) {
            if (code == network::SessionSignal::TYPE_SHOW_NOTICE) toasts += text.text() + " ";
        });
        player.bagCount = 4;
        player.expValue.setLevel(60);
        // Drops the requests that the setup itself has caused.
        asked.clear();
    }
    BagModel& bag = get<BagModel>();
    BagCells& cells = get<BagCells>();
    player::PlayerVO& player = get<player::PlayerVO>();
    std::string toasts;

    static std::string item(int type, int typeId, int64_t itemId, int count = 1)
    {
        return text(R"({"type": )", type, R"(, "typeId": )", typeId, R"(, "itemId": )", itemId, R"(, "itemCount": )", count, "}");
    }
    // The place is the typeId without its last digit: 12 gives 1, 21 gives 2. The score goes in as
    // armor, of which each point counts 1.
    static std::string gear(int typeId, int64_t itemId, int score, int level = 1, int quality = 1)
    {
        return text(R"({"type": 41, "typeId": )", typeId, R"(, "itemId": )", itemId, R"(, "itemCount": 1, "level": )", level,
                    R"(, "quality": )", quality, R"(, "info": {"pos": )", typeId / 10, R"(, "baseProp": {"armor": )", score, "}}}");
    }
    // Sends a whole bag, which replaces what was there; without items the list is empty, not
    // missing.
    void init(std::initializer_list<std::string> items)
    {
        std::string list;
        for (const std::string& one : items) list += (list.empty() ? "" : ", ") + one;
        push("onInitBag", R"({"bag": [)" + list + "]}");
    }
    void add(const std::string& one) { push("onNewItem", R"({"itemData": )" + one + "}"); }
    // The count is raw JSON, so that a test can also send something that is no number.
    void recount(int64_t itemId, const char* count)
    {
        push("onRecountItem", text(R"({"itemData": {"itemId": )", itemId, R"(, "itemCount": )", count, "}}"));
    }
    void remove(int64_t itemId) { push("onRemoveItem", text(R"({"itemData": {"itemId": )", itemId, "}}")); }
    std::string shown() const // item ids, - for a gap
    {
        std::string ids;
        for (const BagVO* cell : bag.arrItems()) ids += cell->exist() ? text(cell->itemId(), " ") : "- ";
        return ids;
    }
    std::string sent() { return std::exchange(asked, {}); }
    std::string told() { return std::exchange(toasts, {}); }
    static std::string request(int code, const char* arguments) { return text(code, arguments, " "); }
};

}

TEST_F(BagTest, ItemsComeAndGoInTheirCells)
{
    // Asked for before such an item exists, this gives an empty cell of the type, which the first
    // potion must then fill.
    BagVO* potion = cells.getItemsByTypeId(41);
    Heard heard(potion->signal);
    Heard news(get<BagSignal>());
    init({item(43, 43, 1), item(43, 42, 2)});
    EXPECT_EQ(shown(), "1 2 ");
    add(item(43, 41, 3, 7));
    EXPECT_EQ(cells.getItemsByTypeId(41), potion) << "whoever held the empty cell sees the item";
    EXPECT_EQ(potion->itemCount(), 7);
    recount(3, "9");
    EXPECT_EQ(potion->itemCount(), 9);
    remove(3);
    EXPECT_EQ(shown(), "1 2 - ");
    // The gap counts as free: four cells less two items.
    EXPECT_EQ(bag.remainItemsCount(), 2);
    // The cell tells of coming, of the new count and of going; the bag below tells only of coming
    // and going, not of the count.
    EXPECT_EQ(heard.take(), (Codes{VOSignal::TYPE_BAG_ITEM_CHANGE, VOSignal::TYPE_ITEM_COUNT, VOSignal::TYPE_BAG_ITEM_CHANGE}));
    EXPECT_EQ(news.take(), (Codes{BagSignal::TYPE_INIT_BAG, BagSignal::TYPE_ADD_NEW_ITEM, BagSignal::TYPE_REMOVE_ITEM}));
}

TEST_F(BagTest, NewsOfUnknownItemsChangeNothing)
{
    init({item(43, 41, 3, 9)});
    Heard heard(cells.getItem(3)->signal);
    Heard news(get<BagSignal>());
    // A count that is no number, an id that is not in the bag and the typeId 0 must each pass
    // without a change or a signal.
    recount(3, R"("many")");
    recount(99, "1");
    remove(99);
    add(item(43, 0, 50)); // of no type
    EXPECT_EQ(shown(), "3 ");
    EXPECT_EQ(cells.getItem(3)->itemCount(), 9);
    EXPECT_EQ(heard.take(), Codes{});
    EXPECT_EQ(news.take(), Codes{});
}

TEST_F(BagTest, ANewItemTakesItsOldPlaceOrTheEndOrTheFirstGap)
{
    init({item(43, 43, 1), item(43, 42, 2)});
    add(item(43, 41, 3));
    remove(3);
    // Another type does not take the potion's gap while the list is shorter than the capacity; it
    // goes to the end, as the fourth.
    add(item(42, 31, 4));
    EXPECT_EQ(shown(), "1 2 - 4 ");
    add(item(43, 41, 5));
    EXPECT_EQ(shown(), "1 2 5 4 ") << "at its old place";
    remove(1);
    EXPECT_FALSE(bag.isFull());
    // The list is now "- 2 5 4", as long as the capacity of 4, so nothing can be added at its end.
    add(gear(11, 6, 1));
    EXPECT_EQ(shown(), "6 2 5 4 ") << "a full list fills its first gap";
    EXPECT_TRUE(bag.isFull());
}

TEST_F(BagTest, AnItemThatHasBecomeAnotherStaysInItsPlace)
{
    init({gear(11, 6, 1), item(42, 31, 4), item(43, 43, 7), item(43, 41, 5)});
    // The id stays 5 while the type changes from 41 to 42, so the cell must no longer be found as
    // a potion.
    add(item(43, 42, 5));
    EXPECT_TRUE(cells.getItemsByTypeId(41)->empty());
    EXPECT_EQ(shown(), "6 4 7 5 ");
}

TEST_F(BagTest, PuttingInOrderClosesTheGaps)
{
    init({gear(11, 6, 1), item(42, 31, 4), item(43, 42, 2), item(43, 41, 5)});
    add(item(43, 43, 7, 3)); // one too many
    EXPECT_EQ(shown(), "6 4 5 2 ");
    recount(7, "8");
    EXPECT_EQ(cells.getItemsByTypeId(43)->itemCount(), 8) << "counted, though not shown";
    // The place of 2 goes to the waiting 7, and the new order then puts type 43 before type 41.
    remove(2);
    bag.putInOrderAll();
    EXPECT_EQ(shown(), "6 4 7 5 ");
    // Nothing waits any more, so the gap stays until the bag is put in order again.
    remove(4);
    EXPECT_EQ(shown(), "6 - 7 5 ");
    bag.putInOrderAll();
    EXPECT_EQ(shown(), "6 7 5 ");
    add(item(42, 31, 8));
    EXPECT_EQ(shown(), "6 7 5 8 ") << "the cell that the order had left out";
}

TEST_F(BagTest, WhatFoundNoCellTakesTheFirstThatIsFree)
{
    init({item(43, 41, 1), item(43, 42, 2), gear(11, 3, 5), item(43, 43, 4)});
    // All four cells are taken, so these three wait in the order in which they came.
    for (const int id : {5, 6, 7}) add(item(42, 31, id));
    EXPECT_EQ(shown(), "3 4 1 2 ");
    EXPECT_EQ(bag.useItemsCount(), 4) << "the bag shows no more than its capacity";
    Heard news(get<BagSignal>());
    std::string came;
    get<BagSignal>().add(this, [&](int code, const Payload& cell) {
        if (code == BagSignal::TYPE_ADD_NEW_ITEM) came += text(cell.as<BagVO>()->itemId(), " ");
    });
    remove(1);
    EXPECT_EQ(shown(), "3 4 5 2 ");
    // An item is announced when it gets a cell, not when its message comes: 5 follows the removal
    // of 1.
    EXPECT_EQ(news.take(), (Codes{BagSignal::TYPE_REMOVE_ITEM, BagSignal::TYPE_ADD_NEW_ITEM}));
    // Piece 3 leaves the bag for place 1 of the profession 12, and as nothing was worn there,
    // nothing comes back; its cell goes to 6.
    reply(R::TYPE_PLAYER_WEAR_EQUIPMENT_RETURN, R"({"code": 200, "profession": 12})", player::PlayerModel::keepForPlace(12, 1, 3));
    EXPECT_EQ(shown(), "6 4 5 2 ") << "put on in an empty place";
    // More capacity also lets a waiting item in, here the last one, 7.
    player.bagCount = 12;
    EXPECT_EQ(shown(), "6 4 5 2 7 ");
    EXPECT_EQ(came, "5 6 7 ");
    EXPECT_EQ(bag.remainItemsCount(), 7);
}

TEST_F(BagTest, WhatNeedsNoCellNeedsNoRoom)
{
    init({item(43, 41, 1), item(43, 42, 2)});
    // With two items and one cell the room is below zero; asking for no cell must succeed all the
    // same, and without a notice.
    player.bagCount = 1;
    EXPECT_TRUE(bag.hasRoomFor(0) && told().empty());
    EXPECT_FALSE(bag.hasRoomFor(1));
}

TEST_F(BagTest, ANewLoginAfterALostConnectionFillsTheSameCells)
{
    // The equipment comes first, then the potion, then the rune, whatever the order in the
    // message.
    const auto login = [&] { init({item(43, 41, 1, 7), gear(11, 2, 5), item(45, 51, 3, 2), gear(21, 4, 5)}); };
    login();
    BagVO* potion = cells.getItemsByTypeId(41);
    remove(4);
    login();
    EXPECT_EQ(shown(), "2 4 1 3 ");
    // The twins equal piece 2 in type and score, so only the id can tell which cell belongs to
    // which.
    for (const int twin : {5, 6}) add(gear(11, twin, 5));
    const BagVO* chosen = cells.getItem(5);
    // Here the pieces come in another order; filling the cells by type would give the chosen one
    // to a wrong twin.
    init({item(43, 41, 1, 7), item(45, 51, 3, 2), gear(11, 5, 5), gear(11, 2, 5), gear(21, 4, 5)});
    EXPECT_EQ(chosen->itemId(), 5) << "not another one of its kind";
    login();
    EXPECT_EQ(cells.getItemsByTypeId(41), potion);
    // Pieces 5 and 6 were missing from this login, so only 2 and 4 may be left.
    EXPECT_EQ(bag.playerItems().dicBagVO.size(), 2u);
    EXPECT_EQ(bag.runeItem().dicBagVO.size(), 1u);
    // An empty list is valid and clears the bag, unlike the damaged one below, which leaves it as
    // it is.
    init({});
    EXPECT_EQ(potion->itemCount(), 0);
    EXPECT_TRUE(bag.playerItems().dicBagVO.empty());
    login();
    {
        const CapturedLog log;
        push("onInitBag", R"({"bag": 5})");
        EXPECT_EQ(shown(), "2 4 1 3 ") << "damaged";
    }
    // Without the member the bag counts as empty, so all four cells are free.
    push("onInitBag", "{}"); // an empty list, as a schema writes it
    EXPECT_EQ(bag.remainItemsCount(), 4);

    login();
    Heard news(get<BagSignal>());
    get<game::login::LoginService>().logout();
    EXPECT_EQ(news.take().back(), BagSignal::TYPE_REMOVE_ITEM);
    // A logout empties the cells in their places instead of dropping them; the next bag starts a
    // new list.
    EXPECT_EQ(shown(), "- - - - ");
    EXPECT_TRUE(bag.playerItems().dicBagVO.empty() && bag.runeItem().dicBagVO.empty());
    player.bagCount = 4;
    init({item(43, 41, 9)});
    EXPECT_EQ(shown(), "9 ");
    EXPECT_EQ(cells.getItemsByTypeId(41), potion) << "screens keep their cell from player to player";
}

TEST_F(BagTest, OrdersItems)
{
    player.bagCount = 20;
    // Equipment leads, and quality goes before level: 10 has quality 6 at level 1. Of those with
    // quality 2, level 9 goes before 5, and at level 9 type 12 before 11. The hero's piece
    // follows, then consumables by sortType, with 43 before 41, and 49, which has no row, after
    // them; the runes end the list, level 3 before 1.
    init({item(45, 51, 1), item(43, 42, 2), item(43, 43, 3), item(43, 41, 4), item(42, 31, 5), gear(21, 6, 1), gear(11, 7, 1, 5, 2),
          gear(11, 8, 1, 9, 2), gear(12, 9, 1, 9, 2), gear(11, 10, 1, 1, 6), item(43, 49, 11), item(45, 53, 12)});
    EXPECT_EQ(shown(), "10 9 8 7 6 5 3 4 2 11 12 1 ");
}

TEST_F(BagTest, KeepsLocksAndForgetsThoseThatWereOpened)
{
    // The setting remembers both locks, but the bag below brings only item 2 as locked, so only
    // item 1 needs a request.
    player.setting->parse(R"({"decLocked": {"1": 1, "2": 1}})");
    init({item(43, 41, 1), R"({"type": 43, "typeId": 42, "itemId": 2, "isLock": 1})", item(43, 43, 3)});
    EXPECT_EQ(sent(), request(GatewayReqSignal::TYPE_LOCK_ITEM, "[1,1]")) << "the server has forgotten the first";
    BagVO* potion = cells.getItem(1);
    bag.lockItem(*potion, false);
    // An unlock must also leave the setting and be saved, or the next bag would lock the item
    // again, which the last check rules out.
    EXPECT_FALSE(player.setting->getDecLocked(1));
    EXPECT_NE(asked.find(request(GatewayReqSignal::TYPE_LOCK_ITEM, "[1,0]")), std::string::npos);
    EXPECT_NE(asked.find(text(int(GatewayReqSignal::TYPE_SAVE_SETTING), "[")), std::string::npos);
    sent();
    init({item(43, 41, 1)});
    EXPECT_EQ(sent(), "");
}

TEST_F(BagTest, ALockShowsAtOnceAndGoesIfTheServerRefuses)
{
    init({item(43, 41, 1)});
    BagVO& potion = *cells.getItem(1);
    // The lock shows before any answer; 500 takes it back and 200 keeps it.
    for (const int code : {500, 200}) {
        bag.lockItem(potion, true);
        EXPECT_TRUE(potion.isLock());
        get<GatewayReqSignal>().obj.answer(Record::map({{"code", code}}));
        EXPECT_EQ(potion.isLock(), code == 200);
    }
    bag.lockItem(potion, false);
    get<GatewayReqSignal>().obj.answer(json(R"({"code": 500})"));
    EXPECT_TRUE(potion.isLock());
    // The cell is empty when this refusal comes, and restoring the lock would mark a cell without
    // an item.
    bag.lockItem(potion, false);
    remove(1);
    get<GatewayReqSignal>().obj.answer(json(R"({"code": 500})"));
    EXPECT_FALSE(potion.isLock()) << "the item has gone";
}

TEST_F(BagTest, IdsMayTakeMoreThan32Bits)
{
    // Both ids are above 4294967296; cut to 32 bits the first would be 705032705. They must come
    // through locking, taking apart, wearing and removal whole.
    constexpr int64_t POTION = 5'000'000'001, BLADE = 5'000'000'002;
    init({item(43, 41, POTION, 2), gear(12, BLADE, 5)});
    sent();
    bag.lockItem(*cells.getItem(POTION), true);
    EXPECT_EQ(sent(), request(GatewayReqSignal::TYPE_LOCK_ITEM, "[5000000001,1]"));
    bag.decomposeOne(*cells.getItem(BLADE));
    EXPECT_EQ(sent(), request(GatewayReqSignal::TYPE_DECOMPOSE_ITEM, R"([[{"itemId":5000000002,"itemCount":1}]])"));
    bag.wearEquipment(*cells.getItem(BLADE), 12);
    EXPECT_EQ(sent(), request(GatewayReqSignal::TYPE_EQUIPMENT_UP, "[12,5000000002]"));
    // The request keeps which place and piece it was for, and the reply needs that to move the
    // right one.
    reply(R::TYPE_PLAYER_WEAR_EQUIPMENT_RETURN, R"({"code": 200, "profession": 12})", get<GatewayReqSignal>().obj.kept.get());
    EXPECT_EQ(player.equipment(12)->getEquipItemByPos(1)->itemId(), BLADE);
    remove(POTION);
    EXPECT_EQ(bag.useItemsCount(), 0);
}

TEST_F(BagTest, ARefusedUnlockLeavesTheLockThatAWholeBagHasBrought)
{
    // Covers each pair of a lock before the request and a lock in the bag that comes before the
    // refusal. Going back to the old state would be wrong wherever the two differ: from 0 to 1 it
    // would lose the new lock.
    for (const int before : {0, 1})
        for (const int now : {0, 1}) {
            const auto bring = [&](int lock) { init({text(R"({"type": 43, "typeId": 41, "itemId": 1, "isLock": )", lock, "}")}); };
            bring(before);
            bag.lockItem(*cells.getItem(1), !before);
            // The answer is taken aside here and given only after the new bag has come.
            const auto answer = get<GatewayReqSignal>().obj.answer;
            bring(now);
            answer(json(R"({"code": 500})"));
            EXPECT_EQ(cells.getItem(1)->isLock(), now) << before;
        }
}

TEST_F(BagTest, UsesItems)
{
    init({item(43, 41, 1, 150), item(43, 42, 2, 150), item(43, 43, 3), item(42, 31, 4)});
    // One request asks for at most 99 of the 150. Of type 41, three uses today leave 2 of 5, and
    // five leave none. Type 43 cannot be used and is passed over silently, while a hero's piece
    // and a type without an item get a notice.
    const struct {
        int typeId, usedToday;
        bool all;
        const char *arguments, *toast;
    } cases[] = {{42, 0, false, "[42,1]", ""},
                 {42, 0, true, "[42,99]", ""},
                 {41, 3, true, "[41,2]", ""},
                 {41, 5, false, "", "今日次数已达上限,提升VIP等级可获得更多使用次数! "},
                 {43, 0, false, "", ""},
                 {31, 0, false, "", "道具数量不足 "},
                 {890001, 0, true, "", "道具数量不足 "}};
    push("onInitData", R"({"data": {"profession": 12, "vip": 0, "level": 60}})");
    for (const auto& c : cases) {
        push("onInitDailyUses", text(R"({"dailyUses": [{"typeId": 41, "useCount": )", c.usedToday, "}]}"));
        // Drops what the pushes above may have caused, so that only the use is checked.
        sent();
        bag.useItem(*cells.getItemsByTypeId(c.typeId), c.all);
        EXPECT_EQ(sent(), *c.arguments ? request(GatewayReqSignal::TYPE_USE_ITEM, c.arguments) : "");
        EXPECT_EQ(told(), c.toast);
    }
    player.vip->setVip(1); // its limit is 0
    for (const int used : {0, 1}) {
        push("onInitDailyUses", text(R"({"dailyUses": [{"typeId": 41, "useCount": )", used, "}]}"));
        // A limit of 0 still counts as 1 here: 1 is left before the first use and 0 after it.
        EXPECT_EQ(bag.usesLeft(41), 1 - used) << "the first use of the day is granted";
    }
}

// Checks how many items a request for all asks for while earlier uses are still unanswered. Such
// uses are taken off the count until a recount, a new stack or a new bag settles them.
struct BatchTest : BagTest {
    BatchTest() { push("onInitData", R"({"data": {"profession": 12, "vip": 0, "level": 60}})"); }
    void use(int typeId) { bag.useItem(*cells.getItemsByTypeId(typeId), false); }
    // The number of items that the request to use all of this type asks for.
    std::string useAll(int typeId)
    {
        sent();
        bag.useItem(*cells.getItemsByTypeId(typeId), true);
        // The request ends in "] ", so cutting the start and two characters from a request for
        // seven leaves "7". Anything else is returned whole, so that a failed check shows what was
        // sent.
        const std::string all = sent(), start = text(int(GatewayReqSignal::TYPE_USE_ITEM), "[", typeId, ",");
        return all.starts_with(start) ? all.substr(start.size(), all.size() - start.size() - 2) : all;
    }
};

TEST_F(BatchTest, LeavesOutWhatIsBeingUsed)
{
    init({item(43, 42, 1, 10), item(43, 41, 2, 10)});
    // Three of the ten are on their way; those of type 41 are not, and their 5 is the daily limit.
    for (int i = 0; i < 3; ++i) use(42);
    EXPECT_EQ(useAll(41), "5") << "another item";
    recount(1, "9"); // the first of the three
    // The recount settles one of the three uses, so two are taken off the 9.
    EXPECT_EQ(useAll(42), "7");
    // The 7 and the 2 make up all 9, so nothing would be left to ask for; then the pending uses
    // are forgotten and all 9 are asked for.
    EXPECT_EQ(useAll(42), "9") << "it must have been refused";
    remove(1);
    // The new stack has another id, and what was pending for the old one must not lessen it.
    add(item(43, 42, 3, 20));
    EXPECT_EQ(useAll(42), "20");
}

TEST_F(BatchTest, CountsWhatIsBeingUsedForTheDailyLimit)
{
    init({item(43, 41, 2, 10)});
    use(41);
    // The server has not reported the use yet, but it already counts as one of the five.
    EXPECT_EQ(useAll(41), "4") << "five a day are allowed";
}

TEST_F(BatchTest, HasAllAgainAfterALostConnection)
{
    for (const int typeId : {41, 42}) {
        init({item(43, typeId, 1, 3)});
        use(typeId);
        // The same bag again, with the same count: the whole list settles what was pending, or
        // only 2 would be asked for.
        init({item(43, typeId, 1, 3)});
        EXPECT_EQ(useAll(typeId), "3") << "what was asked for before has been used or lost";
    }
}

TEST_F(BatchTest, IncludesWhatHasComeMeanwhile)
{
    init({item(43, 42, 1, 10)});
    use(42);
    // The count rises instead of falling, so it does not settle the use: 15 less the pending one.
    recount(1, "15");
    EXPECT_EQ(useAll(42), "14");
}

TEST_F(BagTest, TakesApartWhatIsNotLocked)
{
    init({gear(11, 1, 1, 1, 2), gear(12, 2, 1, 1, 3), gear(21, 3, 1, 1, 4),
          R"({"type": 42, "typeId": 31, "itemId": 4, "itemCount": 3, "quality": 2})"});
    cells.getItem(2)->setLock(1);
    // Item 1 has quality 2; item 2 is locked, and the quality 4 of item 3 lies beyond the range.
    bag.decomposeItem(ItemType::ITEM_TYPE_PLAYER, 2, 3);
    EXPECT_EQ(sent(), request(GatewayReqSignal::TYPE_DECOMPOSE_ITEM, R"([[{"itemId":1,"itemCount":1}]])"));
    // The whole stack of 3 goes in one entry, and the player's equipment of the same quality stays
    // out.
    bag.decomposeItem(ItemType::ITEM_TYPE_HERO, 2);
    EXPECT_EQ(sent(), request(GatewayReqSignal::TYPE_DECOMPOSE_ITEM, R"([[{"itemId":4,"itemCount":3}]])"));
    // No piece has a quality of 5 or more, and then not even an empty request may go out.
    bag.decomposeItem(ItemType::ITEM_TYPE_PLAYER, 5);
    EXPECT_EQ(sent(), "");
}

// A bag of six cells, and what the profession 12 wears: nothing yet.
struct WornTest : BagTest {
    WornTest()
    {
        player.bagCount = 6;
        // The two places and the whole set report through different signals; joined in one string
        // they also show the order: "+-! " means head yes, neck no, and so yes for the set.
        for (BagVO* slot : {&head, &neck})
            slot->signal.add(this, [this](int code, const Payload&) {
                if (code == VOSignal::TYPE_PLAYER_EQUIPMENT_CAN_BE_REPLACE) _hints += "+";
                if (code == VOSignal::TYPE_PLAYER_EQUIPMENT_CAN_NOT_REPLACE) _hints += "-";
            });
        player.equipment(12)->signal.add(this, [this](int code, const Payload& any) {
            if (code == VOSignal::TYPE_PLAYER_EQUIPMENT_HAVE_CAN_BE_REPLACE) _hints += any.truth() ? "! " : ". ";
        });
    }
    // These are the player's own slots, which stay the same objects while pieces come and go.
    BagVO &head = *player.equipment(12)->getEquipItemByPos(1), &neck = *player.equipment(12)->getEquipItemByPos(2);

    std::string hinted() { return std::exchange(_hints, {}); } // + or - for head and neck, then ! if either could be replaced
    // Acts as the server's consent to wearing a piece at place 1; no request has to go before it.
    void wear(int itemId)
    {
        reply(R::TYPE_PLAYER_WEAR_EQUIPMENT_RETURN, R"({"code": 200, "profession": 12})", player::PlayerModel::keepForPlace(12, 1, itemId));
    }
    void takeOffHead() { reply(R::TYPE_PLAYER_TAKEOFF_EQUIPMENT_RETURN, R"({"code": 200})", player::PlayerModel::keepForPlace(12, 1)); }

private:
    std::string _hints;
};

TEST_F(WornTest, ThePlacesKnowWhetherTheBagHasBetterEquipment)
{
    // Piece 3 needs level 61 and does not count yet at 60, but 1 and 2 already beat an empty head.
    init({gear(11, 1, 500), gear(12, 2, 520), gear(11, 3, 900, 61)});
    EXPECT_EQ(hinted(), "+-! ") << "told once, for the whole bag";
    wear(2);
    // Only the end is compared, as wearing may give hints in between; 500 is no better than the
    // 520 now worn.
    EXPECT_TRUE(hinted().ends_with("--. "));
    add(gear(11, 4, 520));
    EXPECT_EQ(hinted(), "--. ") << "it is just as good";
    player.expValue.setLevel(61);
    EXPECT_EQ(hinted(), "+-! ") << "the player has grown into it";
    EXPECT_TRUE(bag.wearEquipment(*cells.getItem(3), 12));
}

TEST_F(WornTest, OffersWhatCanBeWornInAPlaceTheBestFirst)
{
    init({gear(11, 1, 500), gear(12, 2, 520), gear(11, 3, 900, 61), gear(21, 4, 999)});
    // For the profession 11 only piece 1 is left: 2 needs the profession 12, 3 a higher level, and
    // 4 belongs to place 2.
    EXPECT_EQ(bag.getEquipmentsByPosAndProfession(head, 11), BagModel::Cells{cells.getItem(1)});
    EXPECT_EQ(bag.getEquipmentsByPosAndProfession(head, 12), (BagModel::Cells{cells.getItem(2), cells.getItem(1)}));
    // At level 61 the piece with 900 may be worn and goes to the front.
    player.expValue.setLevel(61);
    EXPECT_EQ(bag.getEquipmentsByPosAndProfession(head, 11), (BagModel::Cells{cells.getItem(3), cells.getItem(1)}));
}

TEST_F(WornTest, SaysWhyAPieceCannotBeWorn)
{
    init({gear(12, 2, 520), gear(11, 3, 900, 61), item(43, 41, 9)});
    // Piece 3 asks for level 61, and piece 2 is not for the profession 11; a potion is refused
    // without a word.
    for (const auto& [itemId, profession, toast] : {std::tuple{3, 12, "等级不够,无法装备 "}, {2, 11, "职业不符 "}, {9, 12, ""}}) {
        EXPECT_FALSE(bag.wearEquipment(*cells.getItem(itemId), profession));
        EXPECT_EQ(told(), toast) << itemId;
    }
    EXPECT_EQ(sent(), "");
}

TEST_F(WornTest, WearsTheBestThatFits)
{
    init({gear(11, 1, 500), gear(12, 2, 520), gear(11, 3, 900, 61)});
    // The best is 520, not the 900 that the level still forbids. Once it is worn, 500 is no gain,
    // so a notice comes instead of a request.
    EXPECT_TRUE(bag.wearEquipmentForPlayerProfession(12));
    EXPECT_EQ(sent(), request(GatewayReqSignal::TYPE_EQUIPMENT_UP, "[12,2]"));
    wear(2);
    EXPECT_FALSE(bag.wearEquipmentForPlayerProfession(12));
    EXPECT_EQ(told(), "当前无可穿戴装备! ");
    EXPECT_EQ(sent(), "");
}

TEST_F(WornTest, AWornPieceLeavesItsCellAndTheOthersAreComparedAnew)
{
    init({gear(11, 1, 500), gear(12, 2, 520), gear(21, 8, 1)});
    const BagVO* cell = cells.getItem(2);
    // Only cells for the same place are rated against the worn piece, so the one of place 2 must
    // hear nothing.
    Heard other(cells.getItem(1)->signal), ofAnotherPlace(cells.getItem(8)->signal);
    Heard news(get<BagSignal>());
    wear(2);
    EXPECT_EQ(head.itemId(), 2);
    EXPECT_TRUE(cell->empty());
    // Wearing has a signal of its own; the piece is not announced as removed from the bag.
    EXPECT_EQ(news.take(), Codes{VOSignal::TYPE_PLAYER_EQUIPMENT_REMOVE_ONE});
    EXPECT_EQ(other.take(), Codes{VOSignal::TYPE_BAG_ITEM_RE_RATING});
    EXPECT_EQ(ofAnotherPlace.take(), Codes{});
}

TEST_F(WornTest, NothingIsTakenOffWithoutAFreeCell)
{
    init({gear(11, 1, 500), gear(11, 3, 400), gear(12, 2, 520)});
    wear(2);
    // Two pieces are left in the bag, so the capacity 1 makes the room negative, which must count
    // as full too.
    for (const int capacity : {2, 1}) { // just full, and with fewer cells than items
        player.bagCount = capacity;
        EXPECT_FALSE(bag.takeoffEquipment(head, 12));
        EXPECT_EQ(told(), "背包格子已满,不能卸下装备 ") << capacity;
    }
    // Each place named here asks for a cell, even the empty neck, so the one free cell at capacity
    // 3 is not enough.
    for (const int capacity : {2, 3}) {
        player.bagCount = capacity;
        EXPECT_FALSE(bag.takeoffEquipments({&head, &neck}, 12)) << "two cells are needed";
        EXPECT_EQ(told(), "背包格子不足,不能卸下装备 ") << capacity;
    }
    EXPECT_EQ(sent(), "");
}

TEST_F(WornTest, WhatIsTakenOffComesBackToTheBagOnce)
{
    // Both calls run, as the first returns false, but only one notice comes from the two.
    EXPECT_FALSE(bag.takeoffEquipment(neck, 12) || bag.takeoffEquipments({&neck}, 12)) << "nothing is worn there";
    EXPECT_EQ(told(), "当前未穿戴装备! ");
    init({gear(11, 1, 500), gear(12, 2, 520)});
    wear(2);
    sent();
    EXPECT_TRUE(bag.takeoffEquipments({&neck, &head}, 12));
    // The empty neck is left out, and only place 1 is asked for.
    EXPECT_EQ(sent(), request(GatewayReqSignal::TYPE_EQUIPMENT_DOWN, "[12,1]"));
    Heard news(get<BagSignal>());
    takeOffHead();
    EXPECT_TRUE(head.empty());
    EXPECT_EQ(news.take(), (Codes{VOSignal::TYPE_PLAYER_EQUIPMENT_ADD_ONE, BagSignal::TYPE_ADD_NEW_ITEM}));
    EXPECT_EQ(cells.getItem(2)->item()->inUse, 0);
    // The head is already empty when the second consent comes, so nothing may be added: the bag
    // keeps 1 and 2.
    takeOffHead(); // told twice
    EXPECT_EQ(bag.useItemsCount(), 2);
}

TEST_F(BagTest, EachOfTheTwelvePlacesGetsItsBestPiece)
{
    player.bagCount = 30;
    std::string best;
    for (int place = 1; place <= 12; ++place) {
        // The ids follow from score and place, so the best piece of place 3 is 503. Thirty cells
        // hold the pieces of the first ten places; those of places 11 and 12 wait without a cell
        // and must be found all the same.
        for (const int score : {400, 500, 450}) add(gear(10 * place, score + place, score));
        // The requests are expected in the order of the places.
        best += request(GatewayReqSignal::TYPE_EQUIPMENT_UP, text("[12,", 500 + place, "]").c_str());
    }
    EXPECT_TRUE(bag.wearEquipmentForPlayerProfession(12));
    EXPECT_EQ(sent(), best);
}

TEST_F(BagTest, OffersTheFinestEquipmentForPolishing)
{
    // Level 69 and quality 5 each keep a piece out, while level 70 with quality 6 is enough; of
    // the two left, the one with the higher level and score comes first.
    init({gear(11, 1, 5, 70, 6), gear(21, 2, 9, 71, 6), gear(11, 3, 7, 69, 6), gear(11, 4, 7, 80, 5)});
    EXPECT_EQ(bag.getAllPlayerEquipment(), (BagModel::Cells{cells.getItem(2), cells.getItem(1)}));
}

TEST_F(BagTest, FindsRunesPotionsAndCurrencies)
{
    init({item(45, 51, 1), item(45, 53, 2), item(45, 52, 3), item(45, 59, 4)});
    EXPECT_EQ(bag.getRunesByPos(1).size(), 3u);
    // The highest rune level comes first, and 59 is missing because it is for 2.
    EXPECT_EQ(bag.getRunesByPos(1)[0]->typeId(), 53);
    // The level is one to be exceeded: above 1 the best is 53 with level 3, and above 3 there is
    // none.
    EXPECT_EQ(bag.getRuneByPosAndLevel(1, 1)->typeId(), 53);
    EXPECT_FALSE(bag.getRuneByPosAndLevel(1, 3));
    // All five potions are listed though the bag holds none, with the values 1 to 5 from the
    // constants.
    EXPECT_EQ(bag.getHeroUpgradeItems().size(), 5u);
    for (double experience = 0; const BagVO* potion : bag.getHeroUpgradeItems()) EXPECT_EQ(potion->addExpValue, ++experience);

    EXPECT_EQ(cells.getItemCoin(), cells.getItemsByTypeId(102));
    EXPECT_EQ(cells.getItemCoin()->tbl->getName(), "coins");
    EXPECT_EQ(cells.getItemDia()->item()->name, "钻石");
    // This is an object of its own, so a reward of 500 must not show as the count of the shared
    // coin cell.
    const auto reward = BagCells::getCoinBagVO();
    reward->setItemCount(500);
    EXPECT_EQ(cells.getItemCoin()->itemCount(), 0);
    get<game::login::LoginService>().logout();
    EXPECT_TRUE(cells.getItemCoin()->exist()) << "a price keeps its picture";
}

TEST_F(BagTest, RefillsTheCellThatWasEmptiedLast)
{
    // Calls the model directly, with two stacks of the same type in two cells.
    for (const int id : {1, 2}) bag.addNewItem(*Record::parse(text(R"({"itemData": )", item(43, 41, id), "}")));
    const auto remove = [&](int id) { bag.removeItem(Record::map({{"itemData", Record::map({{"itemId", id}})}})); };
    remove(1);
    const BagVO* shown = cells.getItemsByTypeId(41);
    ASSERT_EQ(shown->itemId(), 2);
    // Both cells of the type are now empty. The next potion must go to the one emptied last, since
    // that is the one a screen still holds.
    remove(2);
    bag.addNewItem(*Record::parse(text(R"({"itemData": )", item(43, 41, 3, 50), "}")));
    EXPECT_EQ(shown->itemCount(), 50);
}
