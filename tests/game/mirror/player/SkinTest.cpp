/*
 * Checks how a player's skins follow the server's messages, against small made-up tables. The
 * fixture supplies the tables and pushes a first list of skins; a test then pushes a change or
 * alters the bag and reads the outcome from the models. A skin draws on its own level, on a
 * grow-up line for its quality bonus, on the bag's count of its material and on skill levels
 * shared between professions. The codes heard from a skin's or a line's signal tell which of these
 * has changed.
 */
#include "game/mirror/player/GrowUpModel.h"
#include "game/mirror/player/PlayerSkinModel.h"
#include "game/mirror/player/PlayerVO.h"
#include "game/mirror/state/BagCells.h"
#include "game/services/tables/GrowUpTables.h"
#include "game/services/tables/PlayerTables.h"
#include "support/GameState.h"

using namespace engine;
using namespace game;
using namespace game::player;

namespace
{

// In a star row, itemNum and vipLimit are the price of leaving that level, while attackMax and
// skillIdQ belong to the level itself. Skin 1101 at level 0 thus needs 2 of item 70 and VIP 5 to
// reach the attackMax of 10 in the row below.
struct SkinTest : GameState {
    SkinTest()
        : GameState({{"PlayerSkinName.json", "id growUpId isOpen\n 1101 501 1\n 1102 502 1\n 1103 503 0\n 1201 504 1"},
                     {"PropPlayerSkinStar.json", "id skinId level sortId itemId itemNum vipLimit skillIdQ attackMax\n"
                                                 " 1 1101 0 9 70 2 5 0 0\n 2 1101 1 9 70 3 0 5 10\n 3 1101 2 9 70 4 0 5 20\n"
                                                 " 4 1102 9 1 71 1 0 0 90\n 5 1201 7 1 71 1 8 0 5\n 6 1201 8 1 72 1 8 6 6"},
                     {"growupbase/base_index", "growUpId level itemId itemNum\n 501 0 80 1\n 501 1 80 2\n 501 2 80 2"},
                     {"growupplayer/player_index", "gi lv ma\n 501 1 3\n 501 2 4"},
                     {"skills/skill_index", "id skillName\n 5 slash"},
                     {"DefineConst.json", R"({"LimitPlayerSkinLevel": 9, "GrowUpLimit": [{"growUpId": 501, "limitLevel": 2}]})"}})
    {
        // 1103 is closed in the table, and 1401 and 1300 are not in it at all, so the list must be
        // read past them. Levels 0, 7 and 9 give a skin without a star, one with all its stars and
        // one that is fully awakened.
        push("onInitPlayerSkins", R"({"skins": [{"skinId": 1101, "level": 0}, {"skinId": 1103, "level": 1}, {"skinId": 1102, "level": 9},
            {"skinId": 1201, "level": 7}, {"skinId": 1401, "level": 1}], "prof11SkinId": 1102, "prof12SkinId": 1201, "prof13SkinId": 1300})");
    }
    PlayerSkinModel& skins = get<PlayerSkinModel>();
};

}

TEST_F(SkinTest, ListsTheOpenSkinsOfEachProfession)
{
    ASSERT_EQ(skins.skin11.skinList.size(), 2u);
    EXPECT_EQ(skins.getSkinDataVOByID(1101).first, 1) << "sorted by the table";
    EXPECT_EQ(skins.getProfessionBySkinId(1201), 12);
    // A closed skin belongs to no profession, which reads as 0.
    EXPECT_EQ(skins.getProfessionBySkinId(1103), 0);
    EXPECT_EQ(skins.skin11.useSkin(), skins.getPlayerSkinDataByID(1102));
    EXPECT_EQ(skins.getUseSkinByProfession(12), skins.getPlayerSkinDataByID(1201));
    // Both ids are read as one number, 1201 + 1300 * 10000. The id in use is kept even where the
    // table has no such skin.
    EXPECT_EQ(skins.skin12.currUsing() + skins.skin13.currUsing() * 10000, 13001201);
    const SkinInfoVO& awakened = *skins.getPlayerSkinDataByID(1102)->skinInfo();
    // Level 9 splits into 7 stars and 2 awakenings, hence 7 * 10 + 2.
    EXPECT_EQ(awakened.star() * 10 + awakened.awaken(), 72);
    EXPECT_TRUE(skins.getPlayerSkinDataByID(1102)->starMax);
    push("onInitPlayerSkins", R"({"skins": [{"skinId": 1102, "level": 8}]})"); // after a lost connection
    // The reference was taken before the second list, so a repeated list must update the skins in
    // place: level 8 is 7 stars and 1 awakening.
    EXPECT_EQ(awakened.awaken(), 1);

    get<PlayerVO>().skinList.clearForLogout(); // at the next login, an update may name the skins in use before the list comes
    push("onInitPlayerSkins", R"({"skins": [{"skinId": 1101, "level": 1}, {"skinId": 1102, "level": 9}]})");
    // This list names no skin in use. The id 1102, known from the first list, has to outlive the
    // clearing and find its skin again.
    ASSERT_TRUE(skins.skin11.useSkin());
    EXPECT_EQ(skins.skin11.useSkin()->skinInfo()->skinid, 1102);
}

TEST_F(SkinTest, AStarAsksForItsMaterialAndBringsItsSkill)
{
    PlayerSkinDataVO& skin = *skins.getPlayerSkinDataByID(1101);
    EXPECT_EQ(skin.starPropertyNext.getPropertyValue("attackMax"), 10);
    BagVO* stones = get<BagCells>().fill(json(R"({"type": 43, "typeId": 70, "itemCount": 2})"));
    EXPECT_EQ(skin.starItem()->item(), stones->item());
    EXPECT_FALSE(skin.canStar(4)) << "a VIP level is asked for";
    EXPECT_TRUE(skin.canStar(5));

    Heard heard(skin.signal);
    push("onPlayerSkinChanged", R"({"skin": {"skinId": 1101, "level": 1}})");
    const Codes codes = heard.take();
    EXPECT_EQ(std::ranges::count(codes, int(VOSignal::TYPE_SKIN_STAR)), 1);
    EXPECT_EQ(std::ranges::count(codes, int(VOSignal::TYPE_SKIN_STAR_CHANGE)), 1);
    EXPECT_EQ(skin.skillQ.skillId(), 5) << "the first star brings a skill";
    // The row for level 1 asks for 3 stones and only 2 are held; its VIP limit is 0.
    EXPECT_FALSE(skin.canStar(5));
    stones->setItemCount(3);
    EXPECT_TRUE(skin.canStar(5) && !skin.canAwaken());
    // take() has emptied the record above, so this single code comes from the new count alone: the
    // skin passes the bag's change on through its own signal.
    EXPECT_EQ(heard.take(), Codes{VOSignal::TYPE_STAR_ITEM_CHANGE});
}

TEST_F(SkinTest, QualityAddsItsBonusUpToTheLimit)
{
    PlayerSkinDataVO& skin = *skins.getPlayerSkinDataByID(1101);
    get<BagCells>().fill(json(R"({"type": 43, "typeId": 80, "itemCount": 1})"));
    EXPECT_FALSE(skin.canQuality()) << "the skin is not the player's yet";
    push("onPlayerSkinChanged", R"({"skin": {"skinId": 1101, "level": 1}})");
    EXPECT_TRUE(skin.canQuality());
    EXPECT_EQ(skin.qualityProperty.getPropertyValue("attackMax"), 10);
    EXPECT_EQ(skin.qualityPropertyNext.getPropertyValue("attackMax"), 13) << "the first quality adds its bonus";
    push("onGrowUpLevelChanged", R"({"growUp": {"growUpId": 501, "level": 1}})");
    EXPECT_EQ(skin.starProperty.getPropertyValue("attackMax"), 13);
    EXPECT_FALSE(skin.canQuality()) << "the next quality takes two";
    // The second quality adds 4 where the first adds 3, so the next value is marked as a rise.
    EXPECT_TRUE(skin.qualityPropertyNext.getProperty("attackMax")->upFlag);
    push("onGrowUpLevelChanged", R"({"growUp": {"growUpId": 501, "level": 2}})");
    get<BagCells>().getItemsByTypeId(80)->setItemCount(9);
    EXPECT_TRUE(skin.qualityMax && !skin.canQuality());
    EXPECT_FALSE(skin.qualityPropertyNext.getProperty("attackMax")->upFlag);
}

TEST_F(SkinTest, ASkinWithAllStarsAwakens)
{
    PlayerSkinDataVO& skin = *skins.getPlayerSkinDataByID(1201);
    get<BagCells>().fill(json(R"({"type": 43, "typeId": 71, "itemCount": 1})"));
    EXPECT_TRUE(skin.canAwaken()) << "awakening asks for no VIP level";
    EXPECT_FALSE(skin.canStar(9)) << "it has all its stars";
    EXPECT_FALSE(skins.getPlayerSkinDataByID(1102)->canAwaken()) << "nothing is left to awaken";
    Heard heard(skin.signal);
    push("onPlayerSkinChanged", R"({"skin": {"skinId": 1201, "level": 8}})");
    const Codes codes = heard.take();
    EXPECT_TRUE(std::ranges::count(codes, int(VOSignal::TYPE_SKIN_AWAKEN_CHANGE)));
    // From level 7 to 8 the stars stay at 7, so listeners must hear of an awakening and not of a
    // star.
    EXPECT_FALSE(std::ranges::count(codes, int(VOSignal::TYPE_SKIN_STAR)));
    EXPECT_EQ(text(skin.starItem()->typeId(), " ", skin.skillQ.skillId()), "72 6") << "the next step takes another material";
}

TEST_F(SkinTest, SkillsFollowTheHighestOfAllProfessions)
{
    PlayerSkinDataVO& skin = *skins.getPlayerSkinDataByID(1101);
    get<PlayerSkillLevelVO>().offer(1, 6);
    // The lower offer comes last: a slot keeps the highest level it was offered, here 6, whatever
    // the order.
    get<PlayerSkillLevelVO>().offer(1, 3);
    get<PlayerSkillLevelVO>().skillMaxLevel = 141;
    EXPECT_EQ(skin.skillQ.skillLevel(), 6);
    EXPECT_EQ(skin.skillR.skillMaxLevel(), 141);
    // Slot 1 is skillQ, whose 11 now overtakes the 6. The string below also pins skills() to the
    // order of the slots.
    for (const size_t slot : {0, 1, 2, 3, 4}) get<PlayerSkillLevelVO>().offer(slot, 10 + int(slot));
    std::string levels;
    for (const SkillVO* skill : skin.skills()) levels += text(skill->skillLevel(), " ");
    EXPECT_EQ(levels, "10 11 12 13 14 ");

    PlayerVO& player = get<PlayerVO>();
    player.setUseProf(&player.addOneProfession(11));
    player.useProf()->skillQ.skillLevel = 56;
    player.addOneProfession(12).skillQ.skillLevel = 58;
    push("onPlayerSkinChanged", R"({"skin": {"skinId": 1101, "level": 2}})");
    // The 58 comes from profession 12, although 11 is in use and the skin is one of 11's.
    EXPECT_EQ(skin.skillQ.skillLevel(), 58) << "a new star lowers no skill";
    EXPECT_EQ(skin.starPropertyNext.getPropertyValue("attackMax"), 20) << "the tables have no further star";
    player.skinList.clearForLogout();
    push("onInitPlayerSkins", R"({"skins": [{"skinId": 1101, "level": 2}]})");
    EXPECT_EQ(skins.getPlayerSkinDataByID(1101)->skillQ.skillLevel(), 58) << "a login lowers no skill either";
}

TEST_F(SkinTest, GrowUpLinesKeepTheirHolders)
{
    GrowUpModel& lines = get<GrowUpModel>();
    push("onGrowUpLevelChanged", R"({"growUp": {"growUpId": 405, "level": 4}})");
    GrowUpVO& line = lines.getGrowUpById(405);
    EXPECT_EQ(line.level(), 0) << "the push came before anybody had asked for the line";
    Heard heard(line.signal);
    push("onGrowUpValChanged", R"({"growUp": {"growUpId": 405, "curVal": 2, "level": 4}})");
    EXPECT_EQ(heard.take(), (Codes{VOSignal::TYPE_GROW_UP_VALUE, VOSignal::TYPE_GROW_UP_LEVEL}));

    GrowUpVO& limited = lines.getGrowUpById(501);
    limited.setGrowUpLevel(0);
    // The base table has a row for level 0, and it must be the one used: level 1 would cost 2.
    EXPECT_EQ(limited.tblBase->itemNum, 1);
    EXPECT_EQ(limited.tblPlayer, limited.tblPlayerNext) << "level 0 reads as 1";
    limited.setGrowUpLevel(9);
    // 9 is cut down to 2, and as no player row follows, the next row stays at level 2 as well.
    EXPECT_EQ(limited.growUpLevel(), 2);
    EXPECT_EQ(limited.tblPlayerNext->level, 2);
}
