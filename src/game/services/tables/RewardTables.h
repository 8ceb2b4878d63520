#pragma once
#include "game/services/tables/Table.h"

// What can be won or claimed, and the rankings.
namespace game::tables
{

// The reward of a rank: numMax for the first, then numInterval less for each further rank or group of ranks, down to numMin.
COLUMNS(RankRewardColumns, int id, typeId, numMax, numMin, numInterval;);
struct TBLRankRewardVO : Row<RankRewardColumns> {
    int getCount(int rank) const; // 0 for rank 0, which means unranked
};
struct StcRankRewardModel : Table<TBLRankRewardVO, &TBLRankRewardVO::id> {
    StcRankRewardModel() : Table("RankReward.json") {}
    Found<TBLRankRewardVO> getTBLVO(Id id) { return getItem(id); }
};

// A gift pack and who may claim it. distinctVipLevel: the only VIP level that may claim it; -1: any.
COLUMNS(GiftColumns, int id, giftType, limitLevel, limitDiamondLevel, limitYearDiamond, limitRecharge, limitLogin, distinctVipLevel,
        giftGroupId, isAchivement, limitGetCount, limitTodaySign, limitTotalSign, loopNum, limitConsume, limitCostGold, platform,
        limitTodayOLTime, limitTodayActive;
        Ints<1, 20> itemId, itemNum; Text tplName;);
struct TBLGiftVO : Row<GiftColumns> {
    static constexpr int itemIndexCount = 20;
    int getItemNum() const; // how many of the slots hold an item

    struct Item {
        int id, count;
        Found<TBLVO> row;
    };
    mutable bool isInited = false;
    mutable std::vector<Item> vecItemVO; // up to the first empty slot; filled by STCDataGet
};
class StcGiftModel : public Table<TBLGiftVO, &TBLGiftVO::id>
{
public:
    StcGiftModel() : Table("Gift.json") {}

    struct Fixed {
        const char* id;
        int level; // the player's level that it needs; in TYPE_SEVEN_DAY the day
    };
    static constexpr const char *TYPE_NEW_PLAYER = "1", *TYPE_YEAR_DAILY = "2", *TYPE_FIRST_RECHARGE = "24", *TYPE_COLLECTION = "33";
    static constexpr Fixed TYPE_ARR_GROW_UP[] = {{"11", 10}, {"12", 20}, {"13", 30}, {"14", 40}, {"15", 50}, {"16", 60}, {"17", 70}};
    static constexpr Fixed TYPE_LEVEL_PACKS[] = {{"18", 20}, {"19", 35}, {"20", 50}, {"21", 60}, {"22", 65}, {"23", 70}, {"34", 71}};
    static constexpr Fixed TYPE_SEVEN_DAY[] = {{"25", 1}, {"26", 2}, {"27", 3}, {"28", 4}, {"29", 5}, {"30", 6}, {"31", 7}};

    static int getLevel(std::string_view id); // of a gift in TYPE_ARR_GROW_UP, else 0
    // The id of the gift for a Sunmark level or a VIP level; "" if there is none.
    static std::string giftLevel(int level) { return level >= 1 && level <= 8 ? std::to_string(level + 2) : ""; }
    static std::string giftVIP(int level) { return level >= 1 && level <= 20 ? std::to_string(level + 40) : ""; }
};

// A ranking board. showIndex names the field that it shows. It is listed from day openTime of the server on; day 1 is the opening.
COLUMNS(RankingListColumns, int id, tabs, showType, openTime; Text rankName, showName, showIndex, resName;);
struct TBLRankingListVO : Row<RankingListColumns> {
};
struct StcRankingListModel : Table<TBLRankingListVO, &TBLRankingListVO::id> {
    StcRankingListModel() : Table("Rank.json") {}
    Found<TBLRankingListVO> getItemVO(Id id) { return getItem(id); }
    std::span<const TBLRankingListVO> getAllItems() { return rows(); }
};

// The rewards of a ranking. They can differ by server.
COLUMNS(RankTypeColumns, int id, rankScheMode, tmStatBegin, tmStatEnd, tmCleanRank, iseward, rewardTime, isHold, loopNum, isRankReward;
        Text rankName, title, rewardRegion1, rewardIndex1, rewardRegion2, rewardIndex2;);
struct TBLRankTypeVO : Row<RankTypeColumns> {
    std::vector<std::string> getReward() const; // the ids of rank rewards on the server that the player has chosen
};
class StcRankTypeModel : public Table<TBLRankTypeVO>
{
public:
    StcRankTypeModel() : Table("RankType.json") {}
    Found<TBLRankTypeVO> getTBLVOByName(std::string_view rankName) { return _byName.find(rows(), rankName); }

private:
    Names<TBLRankTypeVO, &TBLRankTypeVO::rankName> _byName;
};

// A kind of lottery. Ids 4 and 5 are the deep sea, for diamonds and for tickets; 6 is the lucky turntable.
COLUMNS(TreasureBayColumns, int id, costCoin, costGold, costItemId, costItemNum, limitVip, coinActionId, goldActionId, itemActionId,
        isAchivement, loopNum, boxId1, dropNum1, special1, boxId2, dropNum2, special2, rebateCoin5, rebateGold5, rebateItem5,
        open1NeedBagSpace, open10NeedBagSpace, open50NeedBagSpace, open5NeedBagSpace, rebateItem10, rebateCoin50, rebateItem50,
        rebateCoin10, rebateGold10, rebateGold50;
        Ints<0, 20> dayLimitVip; Text tplName;);
struct TBLTreasureBayVO : Row<TreasureBayColumns> {
};
struct StcTreasureBayModel : Table<TBLTreasureBayVO, &TBLTreasureBayVO::id> {
    StcTreasureBayModel() : Table("TreasureBay.json") {}
};

// A prize of a lottery: `boxId` 108 is the deep sea, 112 the turntable. dropId is its position on the screen, from 1.
COLUMNS(TreasureBoxColumns, int id, boxId, dropId, itemId, itemNum; double dropRate;);
struct TBLTreasureBoxVO : Row<TreasureBoxColumns> {
};
class StcTreasureBoxModel : public Table<TBLTreasureBoxVO, &TBLTreasureBoxVO::boxId, &TBLTreasureBoxVO::itemId>
{
public:
    StcTreasureBoxModel() : Table("TreasureBox.json") {}
    const std::vector<const TBLTreasureBoxVO*>& getItemsByBoxID(Id boxId) { return _byBox.find(rows(), boxId); }

private:
    Groups<TBLTreasureBoxVO, &TBLTreasureBoxVO::boxId> _byBox;
};

// A cell of the grid adventure.
COLUMNS(GridAdventureColumns, int id; Ints<1, 2> itemId, itemNum;);
struct TBLGridAdventureVO : Row<GridAdventureColumns> {
};
struct StcGridAdventureModel : Table<TBLGridAdventureVO, &TBLGridAdventureVO::id> {
    StcGridAdventureModel() : Table("GridAdventure.json") {}
    std::span<const TBLGridAdventureVO> allItems() { return rows(); }
};

}
