#include "Gear.h"
#include "game/mirror/recipes/ComposeModel.h"
#include "game/services/core/AlertMsg.h"
#include "game/services/core/Core.h"
#include "game/services/core/QuickBuySignal.h"
#include "game/services/tables/HeroTables.h"
#include "game/services/tables/ItemTables.h"
#include "game/toolkit/ui/AsyncImage.h"
#include "support/LateAnswers.h"
#include "support/followArrow.h"

using namespace engine;
using namespace game;

struct HeroEquipmentTest : Gear {
    // The last digit of each slot's flag; "-" for a slot that is filled.
    std::string flags()
    {
        std::string all;
        for (int n = 1; n <= 4; ++n) {
            const auto* flag = dynamic_cast<Control*>(find(text("uihero_item.item", n, ".scr2")));
            all += flag ? dynamic_cast<ui::AsyncImage&>(*flag->background()).index().back() : '-';
        }
        return all;
    }
    std::string buttons()
    {
        std::string all;
        for (const char* name : {"btnCompose", "btnEquip", "btnUpgrade"})
            if (find(name)) all += text(name, find(text(name, ".dot")) ? "* " : " ");
        return all;
    }
};

TEST_F(HeroEquipmentTest, WearsAllThatTheBagHas)
{
    train(24, EQUIPMENT);
    EXPECT_EQ(flags(), "-222");
    EXPECT_EQ(buttons(), "btnCompose btnEquip* ");
    EXPECT_TRUE(refuses("btnCompose", "当前有可穿戴装备，请先穿戴。"));
    act("btnEquip");
    EXPECT_EQ(asked("equipUpByPosList"), Sent{R"({"heroId":24,"posList":[2,3,4]})"});
    EXPECT_EQ(flags(), "----");
    EXPECT_EQ(buttons(), "btnCompose btnUpgrade* ");
    EXPECT_TRUE(refuses("btnCompose", "装备已全部穿戴，请先进阶。"));
    EXPECT_EQ(reports, 3);
    turnTo(22);
    EXPECT_EQ(buttons(), "btnCompose* btnEquip ") << "the dots wait no longer than for the reply";
}

TEST_F(HeroEquipmentTest, NoRefusalLeavesTheDotsWaiting)
{
    train(24, EQUIPMENT);
    act("btnEquip");
    silver(53999);
    EXPECT_TRUE(refuses("btnUpgrade", "银币不足54000"));
    silver(54000);
    set(R"({"refuse":{"areasrv.heroHandler.upgradeQuality":1}})");
    hero().heroId = 1024; // the request names the hero, not its card
    for (const char* answer : {"alert.cancel", "alert.ok"}) { // the player's refusal, and the server's
        act("btnUpgrade");
        act(answer);
        turnTo(22);
        EXPECT_EQ(buttons(), "btnCompose* btnEquip ") << answer;
        turnTo(24);
    }
    EXPECT_EQ(asked("upgradeQuality"), Sent{R"({"heroId":1024})"});
}

TEST_F(HeroEquipmentTest, AdvancesAndAsksForNewPieces)
{
    train(24, EQUIPMENT);
    act("btnEquip");
    const std::string next = shown("nextProp.prop2");
    act("btnUpgrade");
    EXPECT_TRUE(sees("消耗: 54000 银币"));
    set(R"({"pace":{"replies":[200,200]}})"); // the pushes come first
    act("alert.ok");
    EXPECT_EQ(asked("upgradeQuality"), Sent{R"({"heroId":24})"});
    EXPECT_EQ(shown("currProp.prop2"), next);
    EXPECT_EQ(flags(), "3333");
    EXPECT_EQ(buttons(), "btnCompose* btnEquip ");
    EXPECT_TRUE(find("strengSuccess"));
    pass(0.4);
    look("advanced");
    pass(1);
    EXPECT_FALSE(find("strengSuccess"));
}

TEST_F(HeroEquipmentTest, ADoubleTapComposesEachPieceOnce)
{
    train(24, EQUIPMENT);
    act("btnEquip");
    push("onHeroQualityChanged", R"({"heroId":24,"heroQuality":6})");
    push("onHeroEquipsChanged", R"({"heroId":24})");
    hold(hero().equipment[0].compose()->item(1)->typeId(), 99); // plans, which all pieces need
    EXPECT_EQ(flags(), "3333");
    for (int taps = 0; taps < 2; ++taps) touch("btnCompose");
    sync();
    EXPECT_EQ(asked("composeItem").size(), 4u) << "one for each slot";
    turnTo(22);
    act("btnCompose");
    EXPECT_EQ(asked("composeItem").size(), 5u) << "the next hero need not wait";
}

TEST_F(HeroEquipmentTest, ASlowAnswerDoesNotLeadToAnotherSetOfPieces)
{
    train(22, EQUIPMENT);
    LateAnswers late;
    set(R"({"delay":{"areasrv.itemHandler.composeItem":1}})");
    const auto compose = [&] {
        act("btnCompose");
        return asked("composeItem").size();
    };
    EXPECT_EQ(compose(), 1u);
    for (const int id : {24, 22}) turnTo(id);
    for (const char* tab : {"tab1", "tab5"}) act(text("uihero_base.", tab));
    EXPECT_EQ(compose(), 1u) << "another hero and another tab were shown meanwhile";
    act("item1.scr2");
    act("heroItemComponent2.btnEquip");
    EXPECT_FALSE(find("heroItemComponent2"));
    EXPECT_EQ(asked("composeItem").size(), 1u);
    pass(5.5);
    EXPECT_EQ(compose(), 2u) << "an answer that is lost is given up";
    late.come({0});
    sync();
    EXPECT_TRUE(refuses("btnCompose", "当前有可穿戴装备，请先穿戴。")) << "the piece has come";
}

TEST_F(HeroEquipmentTest, NewMaterialCountsAtOnceAfterARefusal)
{
    train(22, EQUIPMENT);
    set(R"({"refuse":{"areasrv.itemHandler.composeItem":1330}})");
    act("btnCompose");
    const int material = hero().equipment[0].compose()->item(1)->typeId();
    hold(material, 0);
    EXPECT_TRUE(refuses("btnCompose", "当前有可穿戴装备，请先穿戴。"));
    hold(material, 30);
    act("btnCompose");
    EXPECT_EQ(asked("composeItem").size(), 1u);
}

TEST_F(HeroEquipmentTest, APieceInTheBagCanBePutOnByItself)
{
    train(22, EQUIPMENT);
    EXPECT_EQ(flags(), "3211");
    EXPECT_EQ(buttons(), "btnCompose* btnEquip ");
    look("places");
    hold(hero().equipment[1].itemId, 3); // one is needed
    act("item2.scr2");
    EXPECT_EQ(shown("itemCount"), "拥有数量:3");
    look("wear");
    set(R"({"refuse":{"areasrv.heroHandler.equipUpByPosList":1}})");
    act("heroItemComponent1.btnEquip");
    EXPECT_FALSE(find("heroItemComponent1")) << "it closes even if the server refuses";
    set(R"({"refuse":{}})");
    served.clear();
    act("item2.scr2");
    act("heroItemComponent1.btnEquip");
    EXPECT_EQ(asked("equipUpByPosList"), Sent{R"({"heroId":22,"posList":[2]})"});
    EXPECT_EQ(flags(), "3-11");
}

TEST_F(HeroEquipmentTest, APieceCanBeComposedByItself)
{
    train(22, EQUIPMENT);
    act("item1.scr2");
    EXPECT_EQ(shown("heroItemComponent2.item1.count"), "30/11");
    silver(4499);
    EXPECT_TRUE(refuses("heroItemComponent2.btnEquip", "银币不足") && find("heroItemComponent2"));
    silver(4500);
    act("heroItemComponent2.btnEquip");
    EXPECT_EQ(asked("composeItem"), Sent{R"({"composeId":2081,"itemCount":1})"});
    EXPECT_EQ(flags(), "2211");
}

TEST_F(HeroEquipmentTest, ARecipeShowsWhatIsLacking)
{
    train(22, EQUIPMENT);
    act("item3.scr2");
    EXPECT_EQ(shown("heroItemComponent2.item2.count"), "0/1");
    EXPECT_FALSE(find("heroItemComponent2.item3.scr2"));
    hold(421008, 1000);
    EXPECT_EQ(shown("heroItemComponent2.item1.count"), "*/11");
    EXPECT_TRUE(refuses("heroItemComponent2.btnEquip", "材料不足，无法合成"));
    hold(421008, 2);
    look("compose");
    act("heroItemComponent2.item1.scr2");
    EXPECT_EQ(get<QuickBuySignal>().obj.integer(), 421008);
}

TEST_F(HeroEquipmentTest, ThePopupFollowsItsPiece)
{
    train(22, EQUIPMENT);
    act("item3.scr2");
    const int ring = hero().equipment[2].itemId;
    const_cast<int&>(get<tables::StcItemHeroModel>().getItem(ring)->addBreakResistDamage) = 7; // in the tables it equals the other
    hold(ring, 1);
    EXPECT_TRUE(find("heroItemComponent1") && !find("heroItemComponent2")) << "the piece has come meanwhile";
    std::string gains;
    for (int n = 4; n <= 7; ++n) gains += shown(text("heroItemComponent1.prop", n)) + " ";
    EXPECT_EQ(gains, "敏捷 +26 智力 +5 破甲值 +5 穿透值 +7 ");
    push("onHeroEquipsChanged", text(R"({"heroId":22,"equip3":)", ring, "}"));
    EXPECT_FALSE(find("heroItemComponent1")) << "the piece is worn by now";
}

TEST_F(HeroEquipmentTest, AMissingPieceLeadsToItsRecipe)
{
    train(22, EQUIPMENT);
    act("item3.scr2");
    act("heroItemComponent2.item2.scr2");
    look("way");
    act("access2.btnqianwang1");
    pass(1.5);
    EXPECT_TRUE(find("mix"));
    look("recipes");
}

TEST_F(HeroEquipmentTest, ComposingAllAsksForRoomAndSilver)
{
    train(22, EQUIPMENT);
    leaveFree(0);
    EXPECT_TRUE(refuses("btnCompose", "背包格子不足,请清理背包"));
    leaveFree(1);
    silver(4499);
    EXPECT_TRUE(refuses("btnCompose", "银币不足"));
    silver(4500);
    act("btnCompose");
    EXPECT_EQ(asked("composeItem"), Sent{R"({"composeId":2081,"itemCount":1})"});
    const_cast<int&>(roster.getHeroByHeroCardId(35)->tblHeroQualityVO->addBreakResistDamage) = 9;
    turnTo(35);
    EXPECT_EQ(shown("currProp.prop1") + shown("currProp.prop5") + shown("currProp.prop6"), "智力 +60破甲值 +12穿透值 +9");
    EXPECT_TRUE(refuses("btnCompose", "缺少材料，无法合成。"));
    EXPECT_TRUE(refuses("btnEquip", "没有装备可以穿戴"));
    EXPECT_EQ(reports, 5);
}

TEST_F(HeroEquipmentTest, AHeroThatCannotAdvanceShowsWhy)
{
    train(23, EQUIPMENT);
    const auto atQuality = [&](int quality) {
        push("onHeroQualityChanged", text(R"({"heroId":23,"heroQuality":)", quality, "}"));
        turnTo(23);
        return buttons() + shown("upgradeLimit");
    };
    EXPECT_EQ(atQuality(14), "当前品质已达上限.");
    const std::string gated = atQuality(13);
    EXPECT_EQ(gated, text("佣兵总品质达到84可继续进阶(", roster.totalQuality(), "/84)"));
    look("gated");
    push("onHeroQualityChanged", R"({"heroId":22,"heroQuality":12})"); // a late push about the previous hero
    EXPECT_EQ(shown("upgradeLimit"), text("佣兵总品质达到84可继续进阶(", roster.totalQuality(), "/84)"));
    push("onHeroQualityChanged", R"({"heroId":21,"heroQuality":14})");
    push("onHeroQualityChanged", R"({"heroId":24,"heroQuality":13})");
    EXPECT_EQ(shown("upgradeLimit"), "佣兵总品质达到84可继续进阶(83/84)");
    push("onHeroQualityChanged", R"({"heroId":24,"heroQuality":14})");
    EXPECT_EQ(buttons(), "btnCompose btnUpgrade* ");
}

TEST_F(HeroEquipmentTest, WhatTheTablesLackOpensAndSendsNothing)
{
    train(22, EQUIPMENT);
    hero().equipment[0].setCompose(nullptr);
    EXPECT_EQ(flags(), "1211");
    act("item1.scr2");
    EXPECT_FALSE(find("heroItemComponent2"));

    turnTo(23);
    hero().tblQualityUpgradeVO = nullptr;
    act("btnUpgrade");
    EXPECT_FALSE(AlertMsg::isShowing());
}

TEST_F(HeroEquipmentTest, AMissingReplyBlocksOnlyUntilTheTabIsShownAgain)
{
    train(24, EQUIPMENT);
    hero().heroId = 1024; // the requests name the hero, not its card
    set(R"({"drop":{"areasrv.heroHandler.equipUpByPosList":true}})");
    act("btnEquip");
    act("btnEquip");
    EXPECT_EQ(asked("equipUpByPosList"), Sent{R"({"heroId":1024,"posList":[2,3,4]})"});
    act("uihero_base.tab7");
    act("uihero_base.tab5");
    EXPECT_EQ(buttons(), "btnCompose btnEquip* ");

    set(R"({"drop":{},"refuse":{"areasrv.heroHandler.equipUpByPosList":1}})");
    act("btnEquip");
    act("btnEquip");
    EXPECT_EQ(asked("equipUpByPosList").size(), 3u);
}

TEST_F(HeroEquipmentTest, TheTutorialAsksOnceForEachHero)
{
    train(23, EQUIPMENT);
    const auto asks = [&] {
        act("btnUpgrade");
        const bool asked = AlertMsg::isShowing();
        AlertMsg::hideSelf();
        return asked;
    };
    EXPECT_TRUE(asks() && asks());
    Core::startGuide = true;
    EXPECT_FALSE(asks());
    Core::startGuide = false;
    turnTo(23);
    Core::startGuide = true;
    EXPECT_TRUE(asks());
    Core::startGuide = false;
}

TEST_F(HeroEquipmentTest, TheTutorialLeadsThroughAnAdvance)
{
    train(24, EQUIPMENT);
    const guide::GuideGroup lesson = get<guide::GuideArrowModel>().getHeroTrainGuide();
    lesson->arrSteps = {lesson->arrSteps.end() - 6, lesson->arrSteps.end() - 3}; // the last hero's
    EXPECT_EQ(followArrow(*this, stage, lesson), "btnCompose btnEquip btnUpgrade ");
    act("alert.ok");
    EXPECT_EQ(asked("upgradeQuality"), Sent{R"({"heroId":24})"});
}

TEST_F(HeroEquipmentTest, TheTutorialWaitsForThePiecesAsLongAsTheTabIsThere)
{
    train(24, EQUIPMENT);
    LateAnswers late;
    set(R"({"pace":{"pushes":[1,1]}})");
    get<guide::GuideArrowModel>().setGuideSequence({});
    Core::startGuide = true; // without steps, the next report ends the tutorial
    act("btnEquip");
    EXPECT_EQ(get<guide::GuideCmdSignal>().type, guide::GuideCmdSignal::TYPE_GUIDE_GUIDE_SHOW_WAITING) << "touches do nothing meanwhile";
    pass(1);
    EXPECT_TRUE(Core::startGuide);
    get<ui::UILayerSignal>().dispatch(ui::UILayerSignal::TYPE_HIDEL_ALL, nullptr);
    pass(0.5);
    EXPECT_FALSE(Core::startGuide);

    set(R"({"pace":{},"delay":{"areasrv.heroHandler.equipUpByPosList":1}})");
    late.held.clear();
    train(22, EQUIPMENT);
    Core::startGuide = true;
    act("btnEquip");
    get<ui::UILayerSignal>().dispatch(ui::UILayerSignal::TYPE_HIDEL_ALL, nullptr);
    pass(0.5);
    EXPECT_TRUE(Core::startGuide);
    late.come({0, 1, 2});
    sync();
    EXPECT_FALSE(Core::startGuide) << "the reply counts also after the tab has been left";

    set(R"({"pace":{"pushes":[1,1]},"delay":{}})");
    late.held.clear();
    train(21, EQUIPMENT);
    Core::startGuide = true;
    act("btnEquip");
    pass(4.5);
    EXPECT_TRUE(Core::startGuide);
    pass(1);
    EXPECT_FALSE(Core::startGuide) << "it goes on without the pieces";
    Core::startGuide = false;
}
