#pragma once
#include "engine/base/Injector.h"
#include "game/services/tables/Table.h"

// The places where battles happen, and the enemies there.
namespace game::tables
{

// A kind of monster. kindType: 1 ordinary, 2 elite, 3 chief.
COLUMNS(PropMobTypeColumns, int id, kindType, phyle, mainProp, propStre, propDext, propInte, propEndu, stance, attackMin, attackMax,
        attackSpeed, bangRate, bangDamage, armor, decDamageRate, decDamageMin, decDamageMax, decBackDamage, decFrontDamage, hitRecovery,
        skillIdA, skillIdQ, skillIdW, skillIdE, skillIdR, baseExp, baseCoin;
        Ints<1, 5> dropIdx; double decIce, decFire, decFlash, decPoison, decHoly; Text name, icon, tipsStr;);
struct TBLPropMobTypeVO : Row<PropMobTypeColumns> {
};
class StcPropMobTypeModel : public Table<TBLPropMobTypeVO, &TBLPropMobTypeVO::id>
{
public:
    StcPropMobTypeModel() : Table("PropMobType.json") {}
    Found<TBLPropMobTypeVO> getTBLVO(Id id) { return getItem(id); }
    Found<TBLPropMobTypeVO> getTBLVOByName(std::string_view name) { return _byName.find(rows(), name); }

private:
    Names<TBLPropMobTypeVO, &TBLPropMobTypeVO::name> _byName;
};

// A floor of the savior tower, by its number from 1. mobType is its boss, a row of StcPropMobTypeModel.
COLUMNS(SaviorTowerColumns, int id, mobMode, mobLevel, mobType, needProfession, roundLimit, serversFdloopNum, fdloopNum, farmloopNum,
        suggestAtt, suggestDef, prizeSymbol;
        Ints<0, 6> serversFdId, serversFdNum, fdId, fdNum; Ints<1, 6> farmId, farmNum; Reals<1, 6> defenceValue; Text monsterMaxHp;);
struct TBLSaviorTowerVO : Row<SaviorTowerColumns> {
};
struct StcInsSaviorTowerModel : Table<TBLSaviorTowerVO, &TBLSaviorTowerVO::id> {
    StcInsSaviorTowerModel() : Table("InsSaviorTower.json") {}
    std::span<const TBLSaviorTowerVO> getAllItems() { return rows(); }
};

// An instance that opens on some days of the week, at some hours. Times are hours * 100 + minutes; week0Open is Sunday.
COLUMNS(InsTemporaryColumns, int id, openTime, closeTime, week0Open, week1Open, week2Open, week3Open, week4Open, week5Open, week6Open,
        defaultTickets, isRankReward, isClearRank;
        Text name, title, rankRewardIndex;);
struct TBLInsTemporaryVO : Row<InsTemporaryColumns> {
    std::string openDay, strOpenTime;              // the open days and hours, as texts to show
    bool isOpenTime(int hours, int minutes) const; // strictly between opening and closing
    void derive() override;
};
struct StcInsTemporaryModel : Table<TBLInsTemporaryVO, &TBLInsTemporaryVO::id> {
    StcInsTemporaryModel() : Table("InstanceTemporary.json") {}
    Found<TBLInsTemporaryVO> getItemVO(Id id) { return getItem(id); }
};

// A map of the idle farm. Its tier, areaDifficulty, follows from the id: 1 for 1001, 2 for 2001.
COLUMNS(AreaDataColumns, int id, mobKindType, tipsId, fightChipMin, fightChipMax, mobLevelMin, mobLevelMax, dropNumMin, dropNumMax,
        areaDifficulty;
        double power; Text mapName, icon, difficulty, areaName, miniMap;);
struct TBLAreaDataVO : Row<AreaDataColumns> {
    void derive() override;
};
class StcAreaDataModel : public Table<TBLAreaDataVO, &TBLAreaDataVO::id>
{
public:
    StcAreaDataModel() : Table("AreaData.json") {}
    Found<TBLAreaDataVO> getAreaDataVO(Id id) { return getItem(id); }
    struct Named {
        std::string name; // mapName and id, with a dot between
        int id;
    };
    std::vector<Named> getAllMapList();
    const std::vector<const TBLAreaDataVO*>& getMapListByKindType(Id tier);
    const std::vector<const TBLAreaDataVO*>& getAllMap();      // sorted by the power that they need, the lowest first
    int getIndexByID(int id);                                  // the index in getAllMap(); -1 if there is no such map
    Found<TBLAreaDataVO> getAreaDataByPower(double power);     // the hardest map for which the power is enough
    Found<TBLAreaDataVO> getNextAreaDataByPower(double power); // the easiest map that needs more power

private:
    void decoded(std::span<TBLAreaDataVO> rows) override;
    Groups<TBLAreaDataVO, &TBLAreaDataVO::areaDifficulty> _byTier;
    std::vector<const TBLAreaDataVO*> _byPower;
};

// An enemy of the personal challenges, for ten peak levels and one profession.
COLUMNS(InsHeartDevilColumns, int id, fightMode, fightPeakLevel, mobMode, mobType, mobLevel, roundLimit, minRewardCoin, maxRewardCoin,
        fightProfession, skinID, loopNum;
        Ints<1, 2> itemId, itemNum;);
struct TBLInsHeartDevilVO : Row<InsHeartDevilColumns> {
};
struct StcInsHeartDevilModel : Table<TBLInsHeartDevilVO, &TBLInsHeartDevilVO::fightPeakLevel, &TBLInsHeartDevilVO::fightProfession> {
    StcInsHeartDevilModel() : Table("InsHeartDevil.json") {}
    Found<TBLInsHeartDevilVO> getItem(int peakLevel, int profession); // rounds the player's peak level up to a multiple of ten
};

// A floor of the emerald dream. fightMode is the id of its instance in StcInsTemporaryModel.
COLUMNS(EmeraldDreamColumns, int id, fightMode, fightLevel, mobMode, mobLevel, fightChip, power, suggestAtt, suggestDef, totalPrizeLoopNum,
        needHeroMainProp, needPlayerProfession;
        Ints<1, 5> mobId, teamA, teamB; Ints<0, 4> serversFdId, serversFdNum, fdId, fdNum, farmId, farmNum;
        Ints<0, 7> totalPrizeId, totalPrizeNum;);
struct TBLEmeraldDreamVO : Row<EmeraldDreamColumns> {
};
class StcEmeraldDreamModel : public Table<TBLEmeraldDreamVO, &TBLEmeraldDreamVO::id>
{
public:
    StcEmeraldDreamModel() : Table("InsEmeraldDream.json") {}
    Found<TBLEmeraldDreamVO> getItemVO(Id id) { return getItem(id); }
    std::span<const TBLEmeraldDreamVO> getAllVO() { return rows(); } // in the order of their ids

private:
    void decoded(std::span<TBLEmeraldDreamVO> rows) override;
};

// The n-th quick fight of the day: its price, and the hours that it grants.
COLUMNS(QuicklyFightColumns, int id, costGold, fightNumMin, fightNumMax, fightTime;);
struct TBLQuicklyFightVO : Row<QuicklyFightColumns> {
};
struct StcQuicklyFightModel : Table<TBLQuicklyFightVO, &TBLQuicklyFightVO::id> {
    StcQuicklyFightModel() : Table("QFData.json") {}
    Found<TBLQuicklyFightVO> getTBLVOByID(Id ordinal) { return getItem(ordinal); }
};

// The boss of the faith temple on a day of the month.
COLUMNS(InsFaithTempleColumns, int id, mobType, mobMode, mobLevel, roundLimit, needProfession; Reals<1, 6> percent; Text name, defendProp;);
struct TBLInsFaithTempleVO : Row<InsFaithTempleColumns> {
    Found<TBLPropMobTypeVO> mobTypeVO;
};
class StcFaithTempleModel : public Table<TBLInsFaithTempleVO, &TBLInsFaithTempleVO::id>
{
public:
    StcFaithTempleModel() : Table("InsFaithTemple.json") {}
    Found<TBLInsFaithTempleVO> getTBLVO(Id day) { return getItem(day); }

private:
    void decoded(std::span<TBLInsFaithTempleVO> rows) override;
    engine::Inject<StcPropMobTypeModel> _monsters;
};

// A chapter of the hell circle. STCDataGet fills itemVO.
COLUMNS(InsHellCircleColumns, int id, mobMode, mobLevel, roundLimit, fightProfession, reborn, mobNum, loopNum; Ints<1, 5> itemId, itemNum;
        Ints<1, 8> mobType; Text chapName; Texts<1, 8> des;);
struct TBLInsHellCircleVO : Row<InsHellCircleColumns> {
    mutable bool inited = false;
    mutable Numbered<Found<TBLVO>, 1, 4> itemVO;
};
class StcInsHellCircleModel : public Table<TBLInsHellCircleVO, &TBLInsHellCircleVO::id>
{
public:
    StcInsHellCircleModel() : Table("InsHellCircle.json") {}
    int maxID = 0; // of the last row; 0 until the table has been read
    Found<TBLInsHellCircleVO> getMaxIDItem();

private:
    void decoded(std::span<TBLInsHellCircleVO> rows) override { maxID = rows.empty() ? 0 : rows.back().id; }
};

}
