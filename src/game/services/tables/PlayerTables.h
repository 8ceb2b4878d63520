#pragma once
#include "game/services/tables/Table.h"

// The player's own character, and privileges.
namespace game::tables
{

// A skin at one level: what it gives, and what the next level costs.
COLUMNS(PlayerSkinStarColumns, int id, profession, skinId, sortId, level, itemId, itemNum, skillIdA, skillIdQ, skillIdW, skillIdE, skillIdR,
        vipLimit;
        ATTRIBUTE_COLUMNS);
struct TBLPlayerSkinStarVO : Row<PlayerSkinStarColumns> {
};
class StcPlayerSkinStarModel : public Table<TBLPlayerSkinStarVO, &TBLPlayerSkinStarVO::id>
{
public:
    StcPlayerSkinStarModel() : Table("PropPlayerSkinStar.json") {}
    Found<TBLPlayerSkinStarVO> getItemByLevel(Id skinId, Id level)
    {
        return findBy<&TBLPlayerSkinStarVO::skinId, &TBLPlayerSkinStarVO::level>(_byLevel, skinId, level);
    }

private:
    Index _byLevel;
};

// A skin. uitipsid and tips are ids of help texts; growUpId is the grow-up line that raises its quality.
COLUMNS(PlayerSkinNameColumns, int id, uitipsid, growUpId, isOpen, openTime; Ints<1, 6> tips; Text name; Texts<1, 6> icon;);
struct TBLPlayerSkinNameVO : Row<PlayerSkinNameColumns> {
};
struct StcPlayerSkinNameModel : Table<TBLPlayerSkinNameVO, &TBLPlayerSkinNameVO::id> {
    StcPlayerSkinNameModel() : Table("PlayerSkinName.json") {}
};

COLUMNS(PlayerSysBuffColumns, int id, buffType, isRunning; Reals<1, 5> param;);
struct TBLPlayerSysBuffVO : Row<PlayerSysBuffColumns> {
};
struct StcPlayerSysBuffModel : Table<TBLPlayerSysBuffVO, &TBLPlayerSysBuffVO::id> {
    StcPlayerSysBuffModel() : Table("PlayerSysBuff.json") {}
};

// What a VIP level brings.
COLUMNS(VIPDetailColumns, int id, vipMoney, offlineTimespan, quickFarmTickets, midasTickets, skillPointLimit, bagNumLimit,
        skillPointTickets, rebuiltCount, rebuiltLockCount, tickets_InsFaithTemple, buyCount_InsFaithTemple, coinCredit, limitItemUseCount1,
        limitItemNum, limitItemId1, offlineBaseExp, offlineBaseCoin, offlineInterval, offlineCoinPerHour, offlineExpPerHour,
        tickets_InsHellCircle, param1_InsHellCircle, tickets_InsSaviorTower;
        Ints<1, 4> itemId, itemNum; double expAddition, coinAddition, offlineItemPercent; Text desc, picName;);
struct TBLVIPDetailVO : Row<VIPDetailColumns> {
    int testItem(int item) const { return item == limitItemId1 ? limitItemUseCount1 : -1; } // allowed uses a day; -1: without limit
};
class StcVIPDetailModel : public Table<TBLVIPDetailVO, &TBLVIPDetailVO::id>
{
public:
    StcVIPDetailModel() : Table("VipDetail.json") {}
    Found<TBLVIPDetailVO> getVipDetail(Id level) { return getItem(level); }
    int getQuickBattleCount(Id level) { return getItem(level)->quickFarmTickets; }
    int getMaxBagNum(); // the largest bag of all levels
};

// A head icon. It is unlocked by a level or by a skin.
COLUMNS(PlayerHeadIconColumns, int id, needLevel, needSkinId; Text name;);
struct TBLPlayerHeadIconVO : Row<PlayerHeadIconColumns> {
};
struct StcPlayerHeadIconModel : Table<TBLPlayerHeadIconVO, &TBLPlayerHeadIconVO::id> {
    StcPlayerHeadIconModel() : Table("PlayerHeadIcon.json") {}
    Found<TBLPlayerHeadIconVO> getVOByID(Id id) { return getItem(id); }
};

// Peak attributes. Page 1 has those of attack, 2 those of damage.
COLUMNS(PropPlayerPeakColumns, int id, page, pointLimit, propStre, propDext, propInte, propEndu, attackMin, attackMax, attackSpeed,
        hitRecovery, incExp;
        double bangRate, bangDamage, addPhysics, addIce, addFire, addFlash, addPoison, addHoly, addSpriteDamage, addHeadDamage, armor,
        decDamageRate, decDamageMin, decDamageMax, decIce, decFire, decFlash, decPoison, decHoly, decBackDamage, decFrontDamage,
        decSpriteDamage, decHeadDamage, incHp, incCoin, incDropEquipProp;
        Text name, icon;);
struct TBLPropPlayerPeakVO : Row<PropPlayerPeakColumns> {
};
class StcPropPlayerPeakModel : public Table<TBLPropPlayerPeakVO, &TBLPropPlayerPeakVO::id>
{
public:
    StcPropPlayerPeakModel() : Table("PropPlayerPeak.json") {}
    std::span<const TBLPropPlayerPeakVO> all() { return rows(); }
    const std::vector<const TBLPropPlayerPeakVO*>& attack() { return page(1); }
    const std::vector<const TBLPropPlayerPeakVO*>& damage() { return page(2); }

private:
    const std::vector<const TBLPropPlayerPeakVO*>& page(int number) { return _byPage.find(rows(), number); }
    Groups<TBLPropPlayerPeakVO, &TBLPropPlayerPeakVO::page> _byPage;
};

// What the professions start with. Nothing in the game reads this table yet.
COLUMNS(PropPlayerColumns, int id, mainProp, propStre, incPropStre, propDext, incPropDext, propInte, incPropInte, propEndu, incPropEndu,
        stance, attackMin, incAttackMin, attackMax, incAttackMax, attackSpeed, incAttackSpeed, skillIdA, skillIdQ, skillIdW, skillIdE,
        skillIdR;
        double bangRate, incBangRate, bangDamage, incBangDamage; Text name, icon;);
struct TBLPropPlayerVO : Row<PropPlayerColumns> {
};
struct StcPropPlayerModel : Table<TBLPropPlayerVO, &TBLPropPlayerVO::id> {
    StcPropPlayerModel() : Table("PropPlayer.json") {}
};

// A level of the reputation, found by `id`. The column `level` is its tier, with a bar of 3, 5 or 10 stars.
COLUMNS(ReputationAssistColumns, int id, level, currentStar, maxStar;);
struct TBLReputationAssistVO : Row<ReputationAssistColumns> {
};
struct StcReputationAssistModel : Table<TBLReputationAssistVO, &TBLReputationAssistVO::id> {
    StcReputationAssistModel() : Table("ReputationAssist.json") {}
    Found<TBLReputationAssistVO> getTBLByID(Id level) { return getItem(level); }
};

// A recharge offer.
COLUMNS(RechargeColumns, int id, RMBNeed, goldCount, firstRebate, normalRebate, recommend; Text itemIcon, name, des, firstRes, normalRes;);
struct TBLRechargeVO : Row<RechargeColumns> {
};
struct StcRechargeModel : Table<TBLRechargeVO, &TBLRechargeVO::id> {
    StcRechargeModel() : Table("Recharge.json") {}
    Found<TBLRechargeVO> getRecharege(Id id) { return getItem(id); }
    std::span<const TBLRechargeVO> getAll() { return rows(); }
};

// A task that earns honor, which the player needs to raise the reputation.
COLUMNS(TaskColumns, int id, needId, taskType, param1, param2, param3, rewardCoin, rewardGold, rewardHonor, loopNum, itemId1, itemNum1;
        double targetVal;);
struct TBLTaskVO : Row<TaskColumns> {
};
struct StcTaskModel : Table<TBLTaskVO, &TBLTaskVO::id> {
    StcTaskModel() : Table("Task.json") {}
    Found<TBLTaskVO> getTBLById(Id id) { return getItem(id); }
};

// Artifacts and magic books. growUpId is the grow-up line that holds their level.
COLUMNS(ArtifactColumns, int id, growUpId, open; Text artifactName, skillName, skillIcon;);
struct TBLArtifactVO : Row<ArtifactColumns> {
};
struct StcArtifactTBLModel : Table<TBLArtifactVO, &TBLArtifactVO::growUpId> {
    StcArtifactTBLModel() : Table("Artifact.json") {}
    Found<TBLArtifactVO> getItemVO(Id growUpId) { return getItem(growUpId); }
    std::span<const TBLArtifactVO> getAllItems() { return rows(); }
};
COLUMNS(MagicBookColumns, int id, growUpId; Text artifactName;);
struct TBLMagicBookVO : Row<MagicBookColumns> {
};
struct StcMagicBookModel : Table<TBLMagicBookVO, &TBLMagicBookVO::id> {
    StcMagicBookModel() : Table("MagicBook.json") {}
    std::span<const TBLMagicBookVO> getAllItems() { return rows(); }
};

}
