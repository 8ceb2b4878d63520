/*
 * Checks the texts shown for items, from single lines up to whole tips. The first tests call
 * ItemFormatting directly, while the later ones parse a server record into a BagVO, let
 * updateItemTips() fill its tips and read them from there. They share small tables and a player of
 * profession 11 and level 5, and the expected colours, ranges and comparisons follow from these.
 * Most comparisons go through plain(), so that only the words count.
 */
#include "game/mirror/player/PlayerVO.h"
#include "game/services/core/HTMLFormatting.h"
#include "game/toolkit/tips/ItemFormatting.h"
#include "game/toolkit/tips/ItemTipsFormattingModel.h"
#include "game/toolkit/tips/ItemTipsVO.h"
#include "support/GameState.h"

#include <regex>

using namespace engine;
using namespace game;
using namespace game::tips;

namespace
{

std::string plain(const std::string& html)
{
    return std::regex_replace(html, std::regex("<[^>]*>"), "");
}
// Ends each line with a bar, so the number of lines can be checked as well: two lines "a" and "b"
// give "a|b|", and an empty line would show as a bar of its own.
std::string plain(const std::vector<std::string>& lines)
{
    std::string all;
    for (const std::string& line : lines) all += plain(line) + "|";
    return all;
}

// The tables hold only the rows that the tests need. Level 5 has value ranges and level 9 has
// none, and a needProfession of 0 fits everybody. The descriptions hold a backslash and a t, which
// must come out as a real tab.
struct ItemTextsTest : GameState {
    ItemTextsTest()
        : GameState({{"ItemPlayer.json",
                      "id name pos needProfession itemDesc\n 1 Helm 1 0 a\\tb\n 2 Bow 11 11 x\n 3 Wand 11 13 y\n 4 Tome 12 0 z"},
                     {"ItemPlayerValue.json", "id mainPropValue armor attackMin attackMax bangRate decDamageRate\n"
                                              " 5 10-30 20-40 10-20 30-50 0.01-0.05 0.1-0.2"},
                     {"ItemGearScore.json", "id armor\n 5 1\n 9 1"},
                     {"ItemHero.json", "id name itemDesc propStre attackMin attackMax\n 7 Blade d 4 5 9"},
                     {"ItemConsume.json", "id name itemDesc\n 101 Gem g\n 102 Coin c\n 8 Potion p\\tq"},
                     {"ItemRune.json", "id name itemDesc useFor attackMin attackMax addPhysics addIce addFire addFlash addPoison addHoly\n"
                                       " 21 Edge e 2 8 12 0 0 0 0 0 0\n 22 Six s 6 0 0 0.1 0.2 0.3 0.4 0.5 0.6"},
                     {"DefineConst.json", R"({"EquipQualityPropValRate_3": 0.5, "EquipQualityPropValRate_5": 1})"}})
    {
        push("onInitData", R"({"data": {"profession": 11, "name": "x", "level": 5}})");
        reply(network::GatewayRespSignal::TYPE_PLAYER_USE_PROFESSION, R"({"profession": 11})");
    }
    ItemTipsFormattingModel& texts = get<ItemTipsFormattingModel>();
    player::PlayerVO& player = get<player::PlayerVO>();

    // Equipment: its armour is its gear score.
    std::string piece(int typeId, int itemId, int pos, int armour, const char* more = "")
    {
        return text(R"({"type": 41, "typeId": )", typeId, R"(, "itemId": )", itemId, R"(, "level": 5, "quality": 3, "info": {"pos": )", pos,
                    R"(, "baseProp": {"armor": )", armour, "}}", more, "}");
    }
    // The result belongs to the cell, so it must not be used after the cell or its tips are gone.
    // The cast throws if the cell got tips of another kind.
    const ItemTipsPlayerVO& tipsOf(BagVO& cell)
    {
        texts.updateItemTips(&cell);
        return dynamic_cast<const ItemTipsPlayerVO&>(*cell.tips);
    }
    // Joins name, count, description and basic attributes, so one string such as "Gem|钻石350|g|"
    // covers the whole tip.
    std::string goods(const std::string& record)
    {
        BagVO cell;
        cell.parse(json(record));
        texts.updateItemTips(&cell);
        const auto& tips = dynamic_cast<const ItemTipsVO&>(*cell.tips);
        return plain({tips.strName, tips.strCount, tips.strDesc}) + plain(tips.attribute.basics.normal);
    }
};

}

TEST(ItemFormatting, NamesQualities)
{
    EXPECT_EQ(ItemFormatting::getQualityName(6), "<span class='f14_#e5cc80_ld4_ls1'>暗金</span>");
    EXPECT_EQ(ItemFormatting::getQualityName(2), "<span class='f14_#1eff00_ld4_ls1'>绿</span>");
    std::string all;
    for (int quality = 1; quality <= 6; ++quality) all += plain(ItemFormatting::getQualityName(quality));
    EXPECT_EQ(all, "白绿蓝紫橙暗金");
    // Values outside 1 to 6 fall back to white, the name of quality 1.
    for (const int other : {-1, 0, 1, 7}) EXPECT_EQ(ItemFormatting::getQualityName(other), "<span class='f14_#ffffff_ld4_ls1'>白</span>");
}

TEST(ItemFormatting, WritesAttributes)
{
    // A high value of 0 means that there is no partner, and a null pointer is passed. Otherwise
    // the two values make one span, as 3 and 8 give +3-8.
    const auto basic = [](std::string_view key, double value, double high = 0) {
        const tables::PropertyValue attribute{key, value}, partner{"", high};
        return ItemFormatting::getItemTipsBasicAttrib(attribute, high ? &partner : nullptr);
    };
    const auto added = [](std::string_view key, double value, double maximum = 999999999, double high = 0, bool bullet = true) {
        const tables::PropertyValue attribute{key, value}, partner{"", high};
        return ItemFormatting::getItemTipsAdditionalAttrib(attribute, high ? &partner : nullptr, maximum, bullet);
    };
    EXPECT_EQ(basic("armor", 120.9), "<span class='f10_#bda6c1_ld4'>◆  </span><span class='f14_#bda6c1_ld4_ml10_ls1'>+120</span> "
                                     "<span class='f14_#bda6c1_ld4_ml10_ls1'>护甲</span>");
    EXPECT_EQ(basic("bangRate", 0.05), "<span class='f10_#bda6c1_ld4'>◆  </span><span class='f14_#6969ff_ld4_ml10_ls1'>暴击概率提高</span> "
                                       "<span class='f14_#bda6c1_ld4_ml10_ls1'>5.00%</span>");
    EXPECT_EQ(added("luck", 1), "<span class='f14_#6969ff_ld4_ml10_ls1'>未知的附加属性luck</span>");

    // Values lose their fraction, so 10.7 and 20.2 give +10-20, while rates become percentages
    // with two decimals. An upper bound alone gives no line, as the line of its lower bound shows
    // it. MAX appears when a single value reaches its maximum: strength 30 has it with 30, but not
    // with 31. A span goes without it.
    const std::pair<std::string, std::string> cases[] = {
        {basic("decDamageMin", 3, 8), "◆  +3-8 格挡值"},
        {basic("propStre", 3), "未知的基础属性propStre"},
        {basic("attackMax", 3), ""},
        {basic("decDamageMax", 3), ""},
        {basic("attackSpeed", 3), "◆  +3 攻速"},
        {basic("bangDamage", 0.3), "◆  暴击效果提高 30.00%"},
        {basic("decDamageRate", 0.3), "◆  格挡概率提高 30.00%"},
        {added("attackMin", 10.7, 10.7, 20.2), "◆  +10-20 攻击"},
        {added("decDamageMin", 3, 0, 8), "◆  +3-8 格挡"},
        {added("propStre", 30, 30), "◆  +30 力量 (MAX)"},
        {added("propStre", 30, 31, 0, false), "+30 力量"},
        {added("bangRate", 0.5, 0.5), "◆  暴击概率提高 50.00% (MAX)"},
        {added("incExp", 15), "◆  击杀经验提高 15"},
        {added("addPhysics", 0.1), "◆  物理伤害提高 10.00%"},
        {added("decFrontDamage", 1), ""},
        {added("decBackDamage", 1), ""},
        {added("attackMax", 1), ""},
        {added("decDamageMax", 1), ""},
    };
    for (const auto& [line, expected] : cases) EXPECT_EQ(plain(line), expected);
}

TEST_F(ItemTextsTest, CompareEquipmentWithWhatIsWorn)
{
    // A reference to the player's own cell, so parsing into it puts the piece on.
    BagVO& worn = *player.equipment(11)->getEquipItemByPos(1);
    worn.parse(json(piece(1, 50, 1, 30, R"(, "inUse": 1)")));
    EXPECT_EQ(tipsOf(worn).strInUse, "<span class='f14_#ffffff_ld4'>已装备</span>");
    EXPECT_FALSE(worn.compareItem);
    // Dropped so that the first comparison below has to make them anew.
    worn.tips.reset();

    struct {
        int armour;
        int arrow;
        const char* score;
    } cases[] = {{40, ItemTipsPlayerVO::BETTER, "<span class='f12_#00ff00_ld4'>40</span>"},
                 {20, ItemTipsPlayerVO::WORSE, "<span class='f12_#ff0000_ld4'>20</span>"},
                 {30, ItemTipsPlayerVO::SAME, "<span class='f14_#ffffff_ld4'>30</span>"}};
    // Armour alone decides here: against the worn 30, a piece of 40 is better and green, 20 is
    // worse and red, and 30 stays white.
    for (const auto& c : cases) {
        BagVO cell;
        cell.parse(json(piece(1, 60, 1, c.armour)));
        const auto& tips = tipsOf(cell);
        EXPECT_EQ(tips.showUpDown, c.arrow);
        EXPECT_EQ(tips.strScore, c.score);
        EXPECT_EQ(cell.compareItem.get(), &worn);
        EXPECT_TRUE(worn.tips) << "the worn piece has its texts too";
    }
    BagVO other;
    other.parse(json(piece(1, 60, 2, 10)));
    EXPECT_EQ(tipsOf(other).showUpDown, ItemTipsPlayerVO::SAME);
    EXPECT_FALSE(other.compareItem) << "nothing is worn there";
    // Item id 50 is that of the worn piece, though the armour differs: the id decides whether it
    // is the same item.
    other.parse(json(piece(1, 50, 1, 10)));
    tipsOf(other);
    EXPECT_FALSE(other.compareItem) << "an item is not compared with itself";
}

TEST_F(ItemTextsTest, TellWhatThePlayerLacks)
{
    BagVO cell;
    // Wand needs profession 13 and the player has 11, so the profession is red. Its level 5 is
    // just what he has reached, so that stays white; the 9 further down is too high.
    cell.parse(json(piece(3, 60, 11, 10)));
    EXPECT_EQ(tipsOf(cell).strProfession, "<span class='f12_#ff0000_ld4'>魔法师</span>");
    EXPECT_TRUE(tipsOf(cell).strName.find("'" + ItemType::getStyleByItemQuality(3) + "_") != std::string::npos) << tipsOf(cell).strName;
    EXPECT_EQ(tipsOf(cell).strWearGrade, "<span class='f14_#ffffff_ld4'>5</span>");
    EXPECT_EQ(plain(tipsOf(cell).strQuality), "蓝");
    cell.parse(json(R"({"type": 41, "typeId": 1, "level": 9, "quality": 9, "info": {"pos": 1, "baseProp": {"armor": 5}}})"));
    const auto& tips = tipsOf(cell);
    EXPECT_EQ(tips.strWearGrade, "<span class='f12_#ff0000_ld4'>9</span>");
    EXPECT_EQ(tips.strProfession, "<span class='f14_#ffffff_ld4'>通用</span>");
    EXPECT_EQ(plain(tips.strDesc), "a\tb");
    EXPECT_EQ(plain(tips.strCategory), "头盔");
    EXPECT_TRUE(tips.attribute.basics.withRange.empty()) << "level 9 has no ranges";
    cell.parse(json(piece(4, 70, 12, 10)));
    EXPECT_EQ(plain(tipsOf(cell).strCategory), "副手");
}

TEST_F(ItemTextsTest, ShowWhatCouldHaveBeenRolled)
{
    // The upper end of a range grows with quality: low + (high - low) * rate. Quality 3 has the
    // rate 0.5, so strength from 10-30 becomes 10-20, the crit rate 0.01-0.05 becomes 1.0%-3.0%,
    // and the upper attack 30-50 ends at 40.
    BagVO cell;
    const auto roll = [&](int quality) -> const ItemTipsAttributesVO& {
        cell.parse(json(text(R"({"type": 41, "typeId": 2, "level": 5, "quality": )", quality, R"(, "info": {"pos": 11,
            "baseProp": {"attackMin": 10, "attackMax": 40},
            "addProp": {"attackMin": 3, "attackMax": 8, "propStre": 30, "bangRate": 0.02, "decDamageRate": 0.1, "realDamage": 7, "decBackDamage": 1}}})")));
        return tipsOf(cell).attribute;
    };
    EXPECT_EQ(plain(roll(3).basics.normal), "◆  +10-40 攻击|");
    EXPECT_EQ(plain(roll(3).basics.withRange), "◆  +10-40 攻击 (10-40)|");
    EXPECT_EQ(plain(roll(3).additional.normal),
              "◆  +3-8 攻击|◆  +30 力量 (MAX)|◆  暴击概率提高 2.00%|◆  格挡概率提高 10.00%|◆  +7 无视防御伤害|");
    EXPECT_EQ(plain(roll(3).additional.withRange), "◆  +3-8 攻击 (10-40)|◆  +30 力量 (MAX) (10-20)|◆  暴击概率提高 2.00% (1.0%-3.0%)|");
    // Quality 0 has no rate in the table, so the upper end stays at the low value: strength 10-10,
    // and attack 10-30.
    EXPECT_EQ(plain(roll(0).additional.withRange), "◆  +3-8 攻击 (10-30)|◆  +30 力量 (MAX) (10-10)|◆  暴击概率提高 2.00% (1.0%-1.0%)|");
}

TEST_F(ItemTextsTest, DescribeAllOtherGoods)
{
    EXPECT_EQ(goods(R"({"type": 42, "typeId": 7, "itemCount": 3})"), "Blade|拥有3件|d|◆  +4 力量|◆  +5-9 攻击|");
    // Goods 101 and 102 are currencies and show their own name before the amount; the potion, of
    // the same type, shows how many are owned.
    EXPECT_EQ(goods(R"({"type": 43, "typeId": 101, "itemCount": 350})"), "Gem|钻石350|g|");
    EXPECT_EQ(goods(R"({"type": 43, "typeId": 102, "itemCount": 5})"), "Coin|银币5|c|");
    EXPECT_EQ(goods(R"({"type": 43, "typeId": 8, "itemCount": 2})"), "Potion|拥有2件|p\tq|");
    // The first rune has only attack and the second only rates. Their zero columns must give no
    // lines.
    EXPECT_EQ(goods(R"({"type": 45, "typeId": 21, "itemCount": 1})"), "Edge|拥有1件|e|◆  +8-12 攻击|");
    EXPECT_EQ(goods(R"({"type": 45, "typeId": 22, "itemCount": 1})"),
              "Six|拥有1件|s|◆  物理伤害提高 10.00%|◆  冰霜伤害提高 20.00%|◆  火焰伤害提高 30.00%|◆  雷电伤害提高 40.00%|"
              "◆  毒素伤害提高 50.00%|◆  神圣伤害提高 60.00%|");
}

TEST_F(ItemTextsTest, BearEmptyCells)
{
    texts.updateItemTips(nullptr);
    BagVO cell;
    texts.updateItemTips(&cell);
    EXPECT_FALSE(cell.tips) << "of no known kind";
    // With a type but no item behind it, the cell still gets equipment tips, and they must be
    // empty and not fail.
    cell.setTypeId(1);
    EXPECT_EQ(tipsOf(cell).strName, "") << "equipment that the player does not have";

    // The texts go back to their pool, also with their cell.
    auto& pool = ObjectPoolMgr::inst().pool<ItemTipsPlayerVO>();
    // Counted while the cell above still holds its tips, so only the change made by the next line
    // matters.
    const int inUse = pool.numInUse();
    // The temporary cell dies at the end of this statement with borrowed tips in it, which must go
    // back to the pool and leave the count as it was.
    std::make_unique<BagVO>()->tips.reset(&ObjectPoolMgr::inst().borrowObj<ItemTipsPlayerVO>());
    EXPECT_EQ(pool.numInUse(), inUse);
}
