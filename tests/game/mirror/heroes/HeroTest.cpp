/*
 * Checks the heroes of the player from the server's pushes and replies down to the signals that
 * views listen to. HerosModel keeps one HeroVO for each card and routes a message to it by hero
 * id; the HeroVO picks table rows by star, quality and level and listens to the bag cells of its
 * materials. Messages can overtake each other, so several tests send them late, twice or in the
 * other order. The model also keeps the farm team and the order for leafing through heroes.
 */
#include "game/mirror/heroes/GuideHeroVO.h"
#include "game/mirror/heroes/HeroVO.h"
#include "game/mirror/heroes/HerosModel.h"
#include "game/mirror/player/PlayerVO.h"
#include "game/mirror/recipes/ComposeModel.h"
#include "game/mirror/state/BagCells.h"
#include "game/services/tables/HeroTables.h"
#include "game/services/tables/ItemTables.h"
#include "game/services/tables/TradeTables.h"
#include "support/GameState.h"

using namespace engine;
using namespace game;
using namespace game::heroes;
using R = network::GatewayRespSignal;

namespace
{

// Two cards, 21 and 22, with rows for what the tests look at.
struct HeroTest : GameState {
    // The tables are small, and their gaps are used: 22 is the legend, has a quality 0 for its
    // equipment and eats no fruits. Stars, qualities and wing qualities end at 2 and the weapon
    // level at 1, so the limits are reached in one or two steps.
    HeroTest()
        : GameState({
              {"PropHeroStar.json", "id heroCardId heroStar upgradeStarItemId summonItemNeedNum isLegend\n"
                                    " 1 21 1 500 3 0\n 2 21 2 500 9 0\n 3 22 1 501 2 1\n 4 22 2 502 9 1"},
              {"HeroQualityUpgrade.json", "id heroCardId quality equipId1 equipId3 equipNeedNum1 itemComposeId1\n"
                                          " 1 21 1 600 602 1 9\n 2 21 2 601 602 1 0\n 3 22 1 700 0 1 0\n 4 22 0 701 0 1 0"},
              {"PropHeroQuality.json", "id heroCardId quality propStre\n 1 21 1 5\n 2 21 2 6\n 3 22 1 50"},
              {"PropHeroWonderLevel.json", "id heroId wonderLevel itemId\n 1 21 0 800\n 2 21 1 801\n 3 22 1 802"},
              {"PropHeroWonderQuality.json", "id heroId wonderQuality itemId1\n 1 21 1 803\n 2 22 1 804"},
              {"PropHeroWingStar.json", "id heroId wingStar itemId\n 1 21 1 805\n 2 22 1 806"},
              {"PropHeroWingQuality.json", "id heroId wingQuality itemId\n 1 21 2 810\n 2 22 2 811"},
              {"PropHeroDevilFruit.json", "id heroId fruitId itemId upperLimit1 upperLimit2\n 1 21 1 900 10 11\n 2 21 2 901 20 21"},
              {"ItemHero.json", "id name\n 600 blade\n 601 axe"},
              {"ItemConsume.json", "id name\n 500 soul\n 650 iron"},
              {"ItemRune.json", "id useFor runeLevel\n 1001 1 1\n 1010 1 10\n 1011 1 11\n 2001 2 1"},
              {"ItemCompose.json", "id itemId1 itemNum1\n 9 650 2"},
              {"DefineConst.json", R"({"HeroStarLimit": 2, "HeroQualityLimit": 2, "HeroWonderLevelLimit": 1, "HeroWingQualityLimit": 2})"},
          })
    {
    }
    HerosModel& heros = get<HerosModel>();
    BagCells& cells = get<BagCells>();

    HeroVO& hero(int card) { return *heros.getHeroByHeroCardId(card); }
    // Puts a stack into the bag and returns its cell. The tests use type 42 for the equipment 600
    // and 601 and type 43 for materials and soul stones.
    BagVO* item(int type, int typeId, int count = 1)
    {
        return cells.fill(Record::map({{"type", type}, {"typeId", typeId}, {"itemCount", count}}));
    }
    static Record ids(std::initializer_list<Record> list) { return Record::list(list); }
    HeroEquipmentVO& firstSlot() // of hero 21, at quality 1; it is empty
    {
        // The slot asks for one 600, which recipe 9 makes from two 650. Slot 3 is filled, so that
        // only the first slot is open.
        push("onInitHeroes", R"({"heroes": [{"heroCardId": 21, "heroId": 21, "heroQuality": 1, "equip1": 0, "equip3": 602}]})");
        return hero(21).equipment[0];
    }
};

}

TEST_F(HeroTest, ACardWaitsForItsSoulStones)
{
    // An empty list still brings both cards of the tables, at star 1 and not summoned.
    push("onInitHeroes", R"({"heroes": []})");
    EXPECT_EQ(heros.dicAllHeros.size(), 2u);
    EXPECT_EQ(hero(21).heroStar(), 1);
    EXPECT_FALSE(hero(21).canSummon());
    EXPECT_EQ(heros.getAllNotSummoned(true), (HerosModel::Heroes{&hero(21), &hero(22)})) << "legends come last";
    Heard heard(hero(21).signal);
    // Three is just what the row of star 1 asks for. The card then moves from the list of those
    // not summoned to the list of those that can be.
    BagVO* stones = item(43, 500, 3);
    EXPECT_TRUE(hero(21).canSummon());
    EXPECT_EQ(heros.getAllCanSummon(true), HerosModel::Heroes{&hero(21)});
    EXPECT_EQ(heros.getAllNotSummoned(true), HerosModel::Heroes{&hero(22)});
    EXPECT_EQ(heard.take(), (Codes{VOSignal::TYPE_HERO_CAN_SUMMON, VOSignal::TYPE_HERO_STAR_ITEM_CHANGE}));
    cells.changeItem(*stones, nullptr);
    EXPECT_FALSE(hero(21).canSummon()) << "no stones are left";

    heroes::GuideHeroVO& guide = *hero(21).guideVO;
    // Set by hand to see that the summoning below takes the mark of the guide away again.
    guide.canSummon = true;
    EXPECT_TRUE(guide.showDot());
    push("onSummonHeroData", R"({"heroId": 21, "hero": {"heroCardId": 21, "heroStar": 2, "heroQuality": 1}})");
    EXPECT_TRUE(hero(21).summoned);
    EXPECT_EQ(heros.summonedHerosCount(), 1);
    EXPECT_EQ(hero(21).heroId, 21) << "a record without an id gets the id of the card";
    EXPECT_FALSE(guide.canSummon() || guide.showDot());
    EXPECT_EQ(hero(21).tblPropHeroStarVO, hero(21).tblPropHeroStarNextVO) << "the last star";
}

TEST_F(HeroTest, AnItemCanBeComposedForAnEmptySlot)
{
    HeroEquipmentVO& first = firstSlot();
    EXPECT_EQ(first.itemId, 600) << "the quality is read before the equipment";
    EXPECT_EQ(first.itemNeedCount, 1);
    EXPECT_FALSE(first.canWear() || first.canSendCompose());
    item(43, 650, 2);
    EXPECT_TRUE(first.canSendCompose());
    // With the iron still in the bag, composing is offered only while the slot is empty: not with
    // 600 worn, but again after 0.
    for (const int worn : {600, 0}) {
        push("onHeroEquipsChanged", text(R"({"heroId": 21, "equip3": 602, "equip1": )", worn, "}"));
        EXPECT_EQ(first.canSendCompose(), !worn);
    }
}

TEST_F(HeroTest, AnItemOfTheBagCanBeWorn)
{
    HeroEquipmentVO& first = firstSlot();
    // Enough iron for the recipe, so that the finished blade has to win over composing one.
    item(43, 650, 2);
    Heard heard(first.signal);
    BagVO* blade = item(42, 600);
    EXPECT_TRUE(first.canWear());
    EXPECT_FALSE(first.canSendCompose()) << "there is one already";
    EXPECT_EQ(heard.take(), Codes{VOSignal::TYPE_BAG_ITEM_CHANGE});
    EXPECT_EQ(heros.getOneHeroByItem(*blade), &hero(21));
    EXPECT_FALSE(heros.getOneHeroByItem(*item(42, 601))) << "no hero needs this one";
}

TEST_F(HeroTest, TheNextQualityAsksForOtherItems)
{
    HeroEquipmentVO& first = firstSlot();
    Heard heard(first.signal);
    // The quality changes the wanted item from 600 to 601 and the recipe from 9 to none. The
    // second push then fills slot 1 with 5.
    push("onHeroQualityChanged", R"({"heroId": 21, "heroQuality": 2})");
    push("onHeroEquipsChanged", R"({"heroId": 21, "equip1": 5})");
    EXPECT_EQ(first.itemId, 601);
    EXPECT_EQ(first.id, 5);
    EXPECT_EQ(hero(21).equipment[2].id, 0) << "what the push lacks is taken off";
    EXPECT_EQ(std::ranges::count(heard.take(), int(VOSignal::TYPE_HERO_EQUIP_ITEM_CHANGE)), 1) << "another recipe";
    first.setItemVO(first.itemVO());
    item(42, 601);
    const Codes codes = heard.take();
    EXPECT_EQ(codes.front(), VOSignal::TYPE_ITEM_CHANGE);
    // The row does ask for 601, but a filled slot no longer counts as a need.
    EXPECT_FALSE(heros.getOneHeroByItem(*cells.getItemsByTypeId(601))) << "something is worn there";

    push("onSummonHeroData", R"({"heroId": 22, "hero": {"heroCardId": 22, "heroQuality": 0, "equip1": 0}})");
    EXPECT_EQ(hero(22).equipment[0].itemId, 701) << "heroes may begin at quality 0";
}

struct HeroSlotsTest : GameState {
    // Each column has its own number, so a slot that read the column of its neighbour would show
    // up in the text.
    HeroSlotsTest()
        : GameState(
              {{"HeroQualityUpgrade.json",
                "id heroCardId quality equipId1 equipId2 equipId3 equipId4 equipLevel1 equipLevel2 equipLevel3 equipLevel4 equipNeedNum1 "
                "equipNeedNum2 equipNeedNum3 equipNeedNum4 itemComposeId1 itemComposeId2 itemComposeId3 itemComposeId4\n"
                " 1 21 1 601 602 603 604 11 12 13 14 1 2 3 4 91 92 93 94"},
               {"ItemCompose.json", "id itemId1 itemNum1\n 91 650 1\n 92 650 1\n 93 650 1\n 94 650 1"}})
    {
    }
};

TEST_F(HeroSlotsTest, EachAsksForAnItemOfItsOwn)
{
    // Slot 2 stays empty while its neighbours are filled, which shows that its wanted item does
    // not depend on what is worn.
    push("onInitHeroes", R"({"heroes": [{"heroCardId": 21, "heroQuality": 1, "equip1": 7, "equip2": 0, "equip3": 8, "equip4": 9}]})");
    const auto& slots = get<HerosModel>().getHeroByHeroCardId(21)->equipment;
    std::string all, worn;
    for (const HeroEquipmentVO& slot : slots)
        all += text(slot.id, " ", slot.itemId, " ", slot.itemVO()->typeId(), " ", slot.itemLevel, " ", slot.itemNeedCount, " ",
                    slot.compose()->tbl->id, "; ");
    EXPECT_EQ(all, "7 601 601 11 1 91; 0 602 602 12 2 92; 8 603 603 13 3 93; 9 604 604 14 4 94; ");
    push("onHeroEquipsChanged", R"({"heroId": 21, "equip1": 1, "equip2": 2, "equip3": 3, "equip4": 4})");
    for (const HeroEquipmentVO& slot : slots) worn += text(slot.id);
    EXPECT_EQ(worn, "1234");
}

TEST_F(HeroTest, ReadsRunesEntryByEntry)
{
    // The list of a hero record has one entry ahead of the slots: 7 is passed over and 1010 lands
    // in slot 0. The list of onHeroRunesChanged begins with slot 0 itself. Surplus entries are
    // dropped in both, and the slots stay 8.
    push("onInitHeroes", R"({"heroes": [{"heroCardId": 21, "runes": [7, 1010, 0, 0, 0, 0, 0, 0, 0]}]})");
    ASSERT_EQ(hero(21).runes.size(), 8u);
    RuneVO& first = *hero(21).runes[0];
    EXPECT_EQ(first.next->id, 1011);
    EXPECT_EQ(hero(21).runes[1]->next->id, 2001) << "an empty slot takes the first of its kind";
    Heard heard(hero(21).signal);
    // 1010 moves from slot 0 to slot 1. A comparison of sums would miss this, so the slots have to
    // be compared one by one.
    push("onHeroRunesChanged", R"({"heroId": 21, "runes": [0, 1010, 0, 0, 0, 0, 0, 0]})");
    EXPECT_EQ(heard.take(), Codes{VOSignal::TYPE_HERO_RUNE_CHANGE}) << "the same sum in another order";
    push("onHeroRunesChanged", R"({"heroId": 21, "runes": [0, 1010, 0, 0, 0, 0, 0, 0]})");
    EXPECT_EQ(heard.take(), Codes{});
    EXPECT_EQ(first.id(), 0);
    push("onHeroRunesChanged", R"({"heroId": 21, "runes": [1011, 9, 0, 0, 0, 0, 0, 0, 0, 0, 0, 4]})");
    EXPECT_EQ(hero(21).runes.size(), 8u);
    EXPECT_FALSE(first.next) << "the highest";
    EXPECT_FALSE(hero(21).runes[1]->next || hero(21).runes[1]->bagvo) << "a rune that no table knows";
    // Set before the listener is attached, so the repeated flag and the repeated id after it must
    // both stay silent.
    first.canRune = true;
    Heard dot(first.signal);
    first.canRune = true;
    first.setId(1011);
    EXPECT_EQ(dot.take(), Codes{});
}

TEST_F(HeroTest, AWeaponGrowsUpToItsLimits)
{
    push("onInitHeroes", R"({"heroes": [{"heroCardId": 21, "wonderLevel": 0}]})");
    HeroWonderVO& wonder = hero(21).entity.wonder;
    EXPECT_EQ(wonder.itemStrength, cells.getItemsByTypeId(800));
    Heard heard(wonder.signal);
    // The weapon listens to the cell of its material, here 800 for level 0, and passes the change
    // on.
    item(43, 800);
    EXPECT_EQ(heard.take(), Codes{VOSignal::TYPE_ITEM_CHANGE});
    push("onHeroWonderLevelChanged", R"({"heroId": 21, "wonderLevel": 1})");
    // Going from 0 to 1 tells both the new level and the unlocking.
    EXPECT_EQ(heard.take(), (Codes{VOSignal::TYPE_HERO_WONDER_LEVEL, VOSignal::TYPE_HERO_WONDER_UNLOCK}));
    EXPECT_EQ(wonder.tblLevel, wonder.tblNextLevel) << "the limit";
    EXPECT_EQ(heros.totalWonderLevel(), 1);
    EXPECT_EQ(heros.totalWonderQuality(), 0) << "what no record has told counts as 0";
}

TEST_F(HeroTest, AnEarlierAnswerLowersNoWeapon)
{
    push("onInitHeroes", R"({"heroes": [{"heroCardId": 21, "wonderLevel": 1}]})");
    // A level that only rises makes a lower number the sign of a late answer. Level 0 after 1 and
    // quality 1 after 2 are therefore ignored.
    reply(R::TYPE_HERO_WONDER_UPGRADE_RETURN, R"({"heroId": 21, "wonderLevel": 0})");
    for (const char* answer : {R"({"heroId": 21, "wonderQuality": 2})", R"({"heroId": 21, "wonderQuality": 1})"})
        reply(R::TYPE_HERO_WONDER_QUALITY_RETURN, answer);
    EXPECT_EQ(hero(21).entity.wonder.wonderLevel(), 1);
    EXPECT_EQ(hero(21).entity.wonder.wonderQuality(), 2);
}

TEST_F(HeroTest, AWingGrowsUpToItsLimitsAndHasALookForEachQuality)
{
    push("onInitHeroes", R"({"heroes": [{"heroCardId": 21, "wingPos": 0, "wingStar": 0, "wingQuality": 7}]})");
    HeroWingVO& wing = hero(21).entity.wing;
    EXPECT_EQ(wing.wingQuality(), 2) << "capped";
    Heard heard(wing.signal);
    push("onHeroWingStarChanged", R"({"heroId": 21, "wingStar": 1})");
    EXPECT_EQ(heard.take(), (Codes{VOSignal::TYPE_HERO_WING_STAR, VOSignal::TYPE_HERO_WING_UNLOCK}));
    // 8 is capped to 2 like the 7 before it, so nothing changes and nothing is told.
    push("onHeroWingQualityChanged", R"({"heroId": 21, "wingQuality": 8})");
    EXPECT_EQ(heard.take(), Codes{});
    // The look is kept between 1 and the present quality of 2: 9 becomes 2 and 0 becomes 1.
    for (const auto& [look, shown] : {std::pair{9, 2}, {0, 1}}) {
        wing.setCurrShowWear(look);
        EXPECT_EQ(wing.currShowWear(), shown);
    }
    // A position of 0 comes out as 1, so asking for 1 afterwards is no change.
    wing.updateWingPos(0);
    EXPECT_EQ(wing.wingPos(), 1);
    heard.take();
    wing.updateWingPos(1);
    EXPECT_EQ(heard.take(), Codes{});
}

TEST_F(HeroTest, CountsTheFruitsThatItHasEaten)
{
    push("onInitHeroes", R"({"heroes": [{"heroCardId": 21, "heroQuality": 2,
        "devilFruits": [{"fruitId": 1, "curVal": 5}, {"fruitId": 2, "curVal": 7}, {"fruitId": 9, "curVal": 1}]}]})");
    const auto total = hero(21).entity.getTotalDevilFruit();
    // 5 + 7; fruit 9 has no row and is left out. The limit takes the column of quality 2 from both
    // rows, 11 + 21.
    EXPECT_EQ(total.value, 12);
    EXPECT_EQ(total.limit, 32);
    Heard roster(get<HerosSignal>());
    // Without a fruitId the push cannot be assigned and is ignored.
    push("onHeroDevilFruitChanged", R"({"heroId": 21, "devilFruit": {"curVal": 5}})");
    EXPECT_EQ(roster.take(), Codes{});
    for (const int fruit : {1, 3}) { // the hero has had no fruit 3 yet
        push("onHeroDevilFruitChanged", text(R"({"heroId": 21, "devilFruit": {"fruitId": )", fruit, R"(, "curVal": 6}})"));
        EXPECT_EQ(roster.take(), Codes{HerosSignal::TYPE_DEVIL_FRUIT_CHANGE});
        ASSERT_TRUE(hero(21).entity.dicDevilFruit.contains(fruit));
        EXPECT_EQ(hero(21).entity.dicDevilFruit[fruit]->value(), 6);
    }
}

TEST_F(HeroTest, AnotherCardBringsItsOwnRows)
{
    // A hero outside the model, as for another player. The same object is parsed for card 21 and
    // then for 22, and no row, slot or material of the first may remain.
    HeroVO rival;
    rival.setHeroCardId(21);
    EXPECT_EQ(rival.devilFruitItem.size(), 2u);
    for (const int card : {21, 22})
        rival.parse(json(text(R"({"heroCardId": )", card, R"(, "heroStar": 1, "heroQuality": 1, "wonderLevel": 1, "wonderQuality": 1,
            "wingStar": 1, "wingQuality": 2, "equip1": 0})")));
    EXPECT_EQ(rival.devilFruitItem.size(), 0u);
    EXPECT_EQ(rival.tblPropHeroStarVO->id, 3);
    EXPECT_EQ(rival.tblHeroQualityVO->propStre, 50);
    EXPECT_EQ(rival.equipment[0].itemId, 700);
    const auto& [wonder, wing] = std::tie(rival.entity.wonder, rival.entity.wing);
    std::string materials;
    // A missing material is written as 0 instead of being dereferenced.
    for (const BagVO* material : {wonder.itemStrength.get(), wonder.itemQuality.get(), wing.itemStar.get(), wing.itemQuality.get()})
        materials += text(material ? material->typeId() : 0, " ");
    EXPECT_EQ(materials, "802 804 806 811 ");
}

TEST_F(HeroTest, LevelsAndExperienceComeOneByOne)
{
    push("onInitHeroes", R"({"heroes": [{"heroCardId": 21}]})");
    push("onHeroLevelChanged", R"({"heroId": 21, "level": 70, "maxExp": 500})");
    push("onHeroPeakLevelChanged", R"({"heroId": 21, "peakLevel": 3})");
    // The second round sends no amounts. It must end the wait all the same and leave 40 and 7 as
    // they were.
    for (const char* amount : {R"(, "exp": 40, "peakExp": 7)", ""})
        for (const char* route : {"onHeroExpChanged", "onHeroPeakExpChanged"}) {
            // Starts the wait anew for each route, since both pushes have to end it.
            hero(21).entity.expValue.await(0);
            push(route, text(R"({"heroId": 21)", amount, "}"));
            EXPECT_FALSE(hero(21).entity.expValue.waits()) << "more can be asked for";
        }
    EXPECT_EQ(hero(21).entity.expValue.state().json(), R"({"level":70,"peakLevel":3,"maxExp":500,"exp":40,"peakExp":7})");
}

TEST_F(HeroTest, CopiesLeaveNoListenersBehind)
{
    // The cell outlives the hero in the inner block. A listener left on it would later call into a
    // destroyed object.
    BagVO* stones = cells.getItemsByTypeId(500);
    {
        HeroVO rival;
        rival.parse(json(R"({"heroCardId": 21, "heroStar": 1, "heroQuality": 1, "wonderLevel": 0})"));
        EXPECT_TRUE(stones->signal.hasListeners());
    }
    EXPECT_FALSE(stones->signal.hasListeners());
}

TEST_F(HeroTest, TheFarmTeamFollowsTheServer)
{
    push("onInitHeroes", R"({"heroes": [{"heroCardId": 21, "powerCure": 10}, {"heroCardId": 22, "powerCure": 5},
        {"heroCardId": 23, "powerCure": 1}, {"heroCardId": 24}, {"heroCardId": 0}]})");
    Heard heard(get<HerosSignal>());
    const auto team = [&] {
        std::string cards;
        for (const HeroVO* member : heros.arrAllFighted) cards += text(member->heroCardId(), "@", member->fightPos, " ");
        return cards;
    };
    heros.parseFightHero(ids({21}));
    EXPECT_EQ(team(), "") << "the first team comes by reply";
    // The 0 and the unknown 99 are skipped without using up a position, so 24 stands at 2 and not
    // at 3.
    reply(R::TYPE_INIT_FARM_HERO, "[21, 0, 24, 99]");
    EXPECT_EQ(team(), "21@1 24@2 ");
    EXPECT_EQ(heard.take(), (Codes{VOSignal::TYPE_FIGHTED_HERO, VOSignal::TYPE_FARM_HERO_CHANGE}));
    heros.parseFightHero(ids({24, 21, 0}));
    EXPECT_EQ(team(), "21@1 24@2 ") << "the same heroes";
    EXPECT_EQ(heard.take(), Codes{});
    // 22 + 23 and 21 + 24 both make 45, so a sum of the ids could not tell the two teams apart.
    heros.parseFightHero(ids({22, 23}));
    EXPECT_EQ(team(), "22@1 23@2 ") << "others, though their ids add up to the same";
    // Unlike parseFightHero, this takes over a new order of the same heroes. Only their positions
    // change, while the list keeps its sequence.
    heros.resetFightHero(ids({23, 22}));
    EXPECT_EQ(team(), "22@2 23@1 ");
    heard.take();
    // The team comes from farmHeroes; 22 is named only in standHeroes and leaves it.
    reply(R::TYPE_CHANGE_FARM_HEROS, R"({"standHeroes": [22], "farmHeroes": [23, 21]})");
    EXPECT_EQ(team(), "23@1 21@2 ");
    EXPECT_EQ(heard.take().back(), VOSignal::TYPE_FARM_HERO_CHANGE);
    // An empty reply still announces a change but keeps the team, as the 21@2 after the next login
    // shows.
    reply(R::TYPE_INIT_FARM_HERO, "[]");
    EXPECT_EQ(heard.take(), Codes{VOSignal::TYPE_FARM_HERO_CHANGE});

    // Builds the list for leafing while 23 and 24 are still there. After the login the neighbour
    // of 21 has to be found among the heroes that are left.
    heros.initHeroSummoned();
    push("onInitHeroes", R"({"heroes": [{"heroCardId": 21}, {"heroCardId": 22}]})");
    EXPECT_EQ(team(), "21@2 ") << "23 is not the player's any more";
    EXPECT_FALSE(heros.getHeroByHeroCardId(23));
    EXPECT_EQ(heros.getHeroVO(&hero(21), HerosModel::NEXT), &hero(22));
}

TEST_F(HeroTest, SortsSumsAndLeafsThrough)
{
    push("onInitHeroes", R"({"heroes": [{"heroCardId": 21, "heroStar": 7, "heroQuality": 3, "powerCure": 9, "powerDamage": 3000000000},
        {"heroCardId": 22, "heroStar": 1, "heroQuality": 4}, {"heroCardId": 30, "heroStar": 5, "powerDamage": 3000000000}]})");
    // Stars above 5 count as awakening. The stars 7, 1 and 5 give 5 + 1 + 5 = 11 and an awakening
    // of 2, so 11 * 10 + 2 = 112.
    EXPECT_EQ(heros.totalStar() * 10 + heros.totalAwaken(), 112);
    EXPECT_EQ(heros.totalQuality(), 7);
    // The sum exceeds 32 bits, and the powerCure of 9 is not part of it.
    EXPECT_EQ(heros.calcAllHerosAttack(), 6000000000);
    EXPECT_EQ(heros.getMaxPowerHero(), &hero(21));
    EXPECT_EQ(heros.getAllSortByPower(), (HerosModel::Heroes{&hero(21), &hero(30), &hero(22)}));
    EXPECT_EQ(heros.initHeroSummoned(), &hero(22)) << "a legend with a row; 21 and 30 have none at their stars";
    EXPECT_EQ(heros.getHeroVO(&hero(22), HerosModel::PREVIOUS), &hero(30));
    EXPECT_EQ(heros.getHeroVO(&hero(30), HerosModel::NEXT), &hero(22));
    // Weaker than 21 and 30, so it goes to the end. The order is now 22, 21, 30, 31 and closes
    // into a ring.
    push("onSummonHeroData", R"({"heroId": 31, "hero": {"heroCardId": 31, "heroStar": 1, "powerDamage": 2000000000}})");
    heros.initHeroSummoned();
    EXPECT_FALSE(heros.showAnother(HerosModel::NEXT)) << "nobody is shown";
    Heard shown(get<HerosSignal>());
    std::string leafed;
    for (const int direction : {HerosModel::PREVIOUS, HerosModel::NEXT}) {
        heros.heroCurrShow = &hero(22);
        // Four steps lead through all four heroes and back to 22; the bound also ends the loop,
        // since leafing wraps around.
        for (int i = 0; i < 4 && heros.showAnother(direction); ++i) leafed += text(heros.heroCurrShow->heroCardId(), " ");
    }
    EXPECT_EQ(leafed, "31 30 21 22 21 30 31 22 ");
    EXPECT_EQ(shown.take(), Codes(8, HerosSignal::TYPE_SHOW_HERO_CHANGE));
    Heard heard(get<HerosSignal>());
    push("onHeroStarChanged", R"({"heroId": 21, "heroStar": 8})");
    // 21 was already above 5 stars, so the eighth changes the awakening and not the total of
    // stars.
    EXPECT_EQ(heard.take(), Codes{HerosSignal::TYPE_TOTAL_AWAKEN_CHANGE});
    push("onHeroStarChanged", R"({"heroId": 99, "heroStar": 8})");
    push("onHeroRunesChanged", R"({"heroId": 99, "runes": []})");
    EXPECT_EQ(heard.take(), Codes{});
}

TEST_F(HeroTest, TheFirstDifferenceDecidesWhoStandsFirst)
{
    // The rows stand in the order in which the comparison looks at them. A larger number wins
    // except for heroId, where the smaller one does; card 22 wins over 21 as the legend.
    const struct {
        const char* key;
        int better, worse;
    } CRITERIA[] = {{"heroCardId", 22, 21}, {"powerCure", 9, 8},   {"level", 3, 2},
                    {"heroStar", 2, 1},     {"heroQuality", 2, 1}, {"heroId", 4, 5}};
    for (const auto& decisive : CRITERIA) {
        HeroVO first, second;
        Record a = Record::map(), b = Record::map();
        for (const auto& c : CRITERIA) { // those after the decisive one speak for the second hero
            // Up to the decisive row both heroes are equal. For level, both are card 22 with 9,
            // then 3 meets 2, and from the stars on the second hero is better. The rows are told
            // apart by their addresses, so the loops must take them by reference.
            a.set(c.key, &c <= &decisive ? c.better : c.worse);
            b.set(c.key, &c == &decisive ? c.worse : c.better);
        }
        first.parse(a);
        second.parse(b);
        EXPECT_TRUE(HerosModel::onSortHeroVO(&first, &second) && !HerosModel::onSortHeroVO(&second, &first)) << decisive.key;
    }
}

TEST_F(HeroTest, TellsWhyAnUpgradeWaits)
{
    Heard heard(get<HerosSignal>());
    reply(R::TYPE_HERO_QUALITY_UPGRADE_RETURN, R"({"code": 500, "subCode": 1626, "needTotalQuality": 40})");
    EXPECT_NE(get<AlertMsg>().content.find(">佣兵总品质达到40才能继续进阶！</p>"), std::string::npos) << get<AlertMsg>().content;
    EXPECT_NE(get<AlertMsg>().content.find(">(注：佣兵总品质可在排行榜查看)</p>"), std::string::npos) << get<AlertMsg>().content;
    reply(R::TYPE_HERO_UPGRADE_STAR_RETURN, R"({"code": 500, "subCode": 1628, "needTotalExceedStar": 7})");
    EXPECT_NE(get<AlertMsg>().content.find(">佣兵总觉醒达到7才能继续觉醒！</p>"), std::string::npos) << get<AlertMsg>().content;
    // A reply without a code counts as a success. The refused star above opens its alert but sends
    // nothing through the signal of the roster.
    reply(R::TYPE_HERO_QUALITY_UPGRADE_RETURN, "{}");
    EXPECT_EQ(heard.take(), (Codes{HerosSignal::TYPE_QUALITY_UPGRADE_FAIL, HerosSignal::TYPE_QUALITY_UPGRADE_SUCCESS}));
}

TEST_F(HeroTest, ASuccessNamesTheHeroOfItsReply)
{
    push("onInitHeroes", R"({"heroes": [{"heroCardId": 21}, {"heroCardId": 22}]})");
    heros.heroCurrShow = &hero(22); // the player has turned the page meanwhile
    std::string told;
    get<HerosSignal>().add(this, [&](int code, const Payload& risen) { told += text(code, " ", risen.as<HeroVO>()->heroCardId(), ";"); });
    // Level and quality of a weapon share one success code, and so do star and quality of a wing.
    const std::pair<R::Code, int> SUCCESSES[] = {{R::TYPE_HERO_QUALITY_UPGRADE_RETURN, HerosSignal::TYPE_QUALITY_UPGRADE_SUCCESS},
                                                 {R::TYPE_HERO_UPGRADE_STAR_RETURN, HerosSignal::TYPE_STAR_UPGRADE_SUCCESS},
                                                 {R::TYPE_HERO_WONDER_UPGRADE_RETURN, HerosSignal::TYPE_WONDER_UPGRADE_SUCCESS},
                                                 {R::TYPE_HERO_WONDER_QUALITY_RETURN, HerosSignal::TYPE_WONDER_UPGRADE_SUCCESS},
                                                 {R::TYPE_HERO_WING_UPGRADE_RETURN, HerosSignal::TYPE_WING_UPGRADE_SUCCESS},
                                                 {R::TYPE_HERO_WING_QUALITY_RETURN, HerosSignal::TYPE_WING_UPGRADE_SUCCESS}};
    for (const auto& [answer, success] : SUCCESSES) {
        reply(answer, R"({"code": 200, "heroId": 21})");
        EXPECT_EQ(std::exchange(told, {}), text(success, " 21;"));
    }
}

TEST_F(HeroTest, AdvancesAlikeWhicheverPushComesFirst)
{
    // The equipment push names no slot, which empties them all. Whichever push comes first, slot 1
    // must end empty and ask for the 601 of quality 2.
    const std::vector<std::pair<const char*, const char*>> pushes{{"onHeroQualityChanged", R"({"heroId": 21, "heroQuality": 2})"},
                                                                  {"onHeroEquipsChanged", R"({"heroId": 21})"}};
    for (const size_t first : {0, 1}) {
        // Runs in each round, because the login list sets the quality back to 1 and puts the old
        // equipment on again.
        push("onInitHeroes", R"({"heroes": [{"heroCardId": 21, "heroQuality": 1, "equip1": 600, "equip3": 602}]})");
        for (const size_t n : {first, 1 - first}) push(pushes[n].first, pushes[n].second);
        const HeroEquipmentVO& place = hero(21).equipment[0];
        EXPECT_EQ(text(place.id, " ", place.itemId, " ", place.itemVO()->typeId()), "0 601 601") << pushes[first].first << " first";
    }
}

TEST_F(HeroTest, SkillsNeverFallWithinALogin)
{
    const auto levels = [&] {
        std::string all;
        const HeroEntityVO& fighter = hero(21).entity;
        for (const SkillVO* skill : {&fighter.skillQ, &fighter.skillW, &fighter.skillE, &fighter.skillR})
            all += text(skill->skillLevel(), " ");
        return text(all, "power ", fighter.power.power());
    };
    const std::string ids = R"("skillIdQ": 1, "skillIdW": 2, "skillIdE": 3, "skillIdR": 4, )";
    const auto skills = [](int q, int others) { // ends where the number of the power follows
        std::string all = text(R"("skillLevelQ": )", q);
        for (const char* slot : {"W", "E", "R"}) all += text(R"(, "skillLevel)", slot, "\": ", others);
        return all + R"(, "powerCure": )";
    };
    const auto answer = [&](int q, int others, int power) {
        reply(R::TYPE_HERO_UPGRADE_SKILL_RETURN, text(R"({"heroId": 21, )", skills(q, others), power, "}"));
    };
    const std::string heroes = text(R"({"heroes": [{"heroCardId": 21, )", ids, skills(5, 5), "10}]}");
    push("onInitHeroes", heroes);
    answer(6, 6, 30);
    // The other three skills are lower than already known, which marks the whole reply as old. Its
    // power of 20 is dropped with it.
    answer(6, 5, 20);
    EXPECT_EQ(levels(), "6 6 6 6 power 30") << "this reply is older than the one before";
    EXPECT_EQ(hero(21).entity.power.oldPower, 30) << "an older reply brings no rise";
    // Skills and power of this record are out of date, but its star is news and has to be taken.
    push("onHeroFightPropChanged", text(R"({"heroId": 21, "hero": {"heroCardId": 21, "heroStar": 2, )", ids, skills(5, 5), "15}}"));
    EXPECT_EQ(levels(), "6 6 6 6 power 30");
    EXPECT_EQ(hero(21).heroStar(), 2) << "the rest of an older record holds";

    const std::string starred = text(R"({"heroId": 21, "hero": {"heroCardId": 21, )", ids, skills(7, 6), "50}}");
    push("onHeroFightPropChanged", starred);
    // The levels equal the known ones, so only the power shows the age: 40 is below 50 and is not
    // taken.
    answer(7, 6, 40);
    EXPECT_EQ(levels(), "7 6 6 6 power 50") << "the answer was given before the star rose";
    answer(8, 6, 60);
    // The same push once more, now behind the answer with Q at 8. Neither the 7 nor the 50 may
    // come back.
    push("onHeroFightPropChanged", starred);
    EXPECT_EQ(levels(), "8 6 6 6 power 60") << "this reply was given after the star rose";

    // The login list is the one message that may lower levels and power, so it is not compared
    // with what was known.
    push("onInitHeroes", heroes);
    EXPECT_EQ(levels(), "5 5 5 5 power 10") << "a new login brings the true levels";
}

TEST_F(HeroTest, AsksForTheGearOfAQualityThatRoseElsewhere)
{
    for (const int quality : {1, 2}) {
        // The second list raises the quality without a push of its own, and the slot must still
        // move from 600 to 601.
        push("onInitHeroes", text(R"({"heroes": [{"heroCardId": 21, "heroStar": 1, "equip1": 0, "heroQuality": )", quality, "}]}"));
        EXPECT_EQ(hero(21).equipment[0].itemId, 599 + quality);
    }
}
