/*
 * Turns lists of name and key pairs into one getter per constant of a JSON file. The list that a
 * pair stands in decides the return type and the conversion: a double, a time scaled to
 * milliseconds, an int or a list of ints. The getters hold no values of their own; they hand the
 * key as text to the private helpers real(), value() and list(). The base class ties the model to
 * its file and calls decode(). The file is not made of rows, so columns() and allRows() keep their
 * empty defaults.
 */
#pragma once
#include "game/services/tables/Table.h"

namespace game::tables
{

// The named numbers of the game. Each is listed once: the name of its method, and its key in the file.
// clang-format off
#define REAL_CONSTANTS(X) \
    X(firstBurnMap, FirstBurnMap) X(firstProfession, FirstProfession) X(firstBagNum, FirstBagNum) \
    X(firstHaveHeroCard, FirstHaveHeroCard) X(armorDecDamageMax, ArmorDecDamageMax) X(resistDecDamageMax, ResistDecDamageMax) \
    X(weakStateDecDamage, WeakStateDecDamage) X(easyHurtStateAddDamage, EasyHurtStateAddDamage) \
    X(fightChipInterval, FightChipInterval) X(incSkillPointInterval, IncSkillPointInterval) \
    X(incSkillPointValPerInterval, IncSkillPointValPerInterval) \
    X(dropEquipQuality_1, DropEquipQuality_1) X(dropEquipQuality_2, DropEquipQuality_2) X(dropEquipQuality_3, DropEquipQuality_3) \
    X(dropEquipQuality_4, DropEquipQuality_4) X(dropEquipQuality_5, DropEquipQuality_5) X(dropEquipQuality_6, DropEquipQuality_6) \
    X(equipQualityPropNum_1, EquipQualityPropNum_1) X(equipQualityPropNum_2, EquipQualityPropNum_2) \
    X(equipQualityPropNum_3, EquipQualityPropNum_3) X(equipQualityPropNum_4, EquipQualityPropNum_4) \
    X(equipQualityPropNum_5, EquipQualityPropNum_5) X(equipQualityPropNum_6, EquipQualityPropNum_6) \
    X(equipQualityPropValRate_1, EquipQualityPropValRate_1) X(equipQualityPropValRate_2, EquipQualityPropValRate_2) \
    X(equipQualityPropValRate_3, EquipQualityPropValRate_3) X(equipQualityPropValRate_4, EquipQualityPropValRate_4) \
    X(equipQualityPropValRate_5, EquipQualityPropValRate_5) X(equipQualityPropValRate_6, EquipQualityPropValRate_6) \
    X(ExpPotion1ExpValue, ExpPotion1ExpValue) X(ExpPotion2ExpValue, ExpPotion2ExpValue) X(ExpPotion3ExpValue, ExpPotion3ExpValue) \
    X(ExpPotion4ExpValue, ExpPotion4ExpValue) X(ExpPotion5ExpValue, ExpPotion5ExpValue)
// Times: seconds in the file, milliseconds here.
#define TIME_CONSTANTS(X) \
    X(tempActivityDeadLine01, TempActivityDeadLine01) X(tempActivityDeadLine02, TempActivityDeadLine02) \
    X(tempActivityDeadLine03, TempActivityDeadLine03) X(tempActivityBeginTime01, TempActivityBeginTime01)
// The key must match the file to the letter, since #key turns it into a string as it stands:
// chatLevelLimit has a small first letter where the other keys have a capital. Name and key may
// also differ, as in saviorTowerFightLevelLimit, which reads "InsSaviorTowerFightLevelLimit".
// ActivityDeadLine and RechargeDeadLine belong to this list and not to the times, so they come
// back as ints and are not multiplied by 1000.
#define INTEGER_CONSTANTS(X) \
    X(heroStarLimit, HeroStarLimit) X(heroQualityLimit, HeroQualityLimit) \
    X(InsEmeraldDream1FightLevelLimit, InsEmeraldDream1FightLevelLimit) X(InsEmeraldDream2FightLevelLimit, InsEmeraldDream2FightLevelLimit) \
    X(InsEmeraldDream3FightLevelLimit, InsEmeraldDream3FightLevelLimit) \
    X(HeroWonderLevelLimit, HeroWonderLevelLimit) X(HeroWonderQualityLimit, HeroWonderQualityLimit) \
    X(HeroWingStarLimit, HeroWingStarLimit) X(HeroWingQualityLimit, HeroWingQualityLimit) X(RenameCostGold, RenameCostGold) \
    X(ActivityDeadLine, ActivityDeadLine) X(BgmMaxNum, BgmMaxNum) \
    X(gridAdventureCellNum, GridAdventureCellNum) X(gridAdventureRoundLimit, GridAdventureRoundLimit) \
    X(gridAdventureCostGold, GridAdventureCostGold) X(gridAdventureUseItemId, GridAdventureUseItemId) \
    X(gridAdventureUseItemNum, GridAdventureUseItemNum) X(saviorTowerFightLevelLimit, InsSaviorTowerFightLevelLimit) \
    X(enterInsSaviorTowerItemTypeId, EnterInsSaviorTowerItemTypeId) X(maxVipLevel, MaxVipLevel) X(rechargeDeadLine, RechargeDeadLine) \
    X(autoCreateRole, AutoCreateRole) X(limitPlayerSkinLevel, LimitPlayerSkinLevel) X(chatLevelLimit, chatLevelLimit) \
    X(peakLevelLimit, PeakLevelLimit) X(maxDamageCount, MaxDamageCount)
// Each call returns a vector of its own, so changing the result does not touch the model. Keep the
// result in a variable if you need begin() and end(): two calls give iterators into two different
// vectors.
#define LIST_CONSTANTS(X) \
    X(arrRecharge, Recharge) X(artifactUpgradeStep, ArtifactUpgradeStep) X(magicBookUpgradeStep, MagicBookUpgradeStep) \
    X(TotalRecharge, TotalRecharge) X(InsEmeraldDream1, InsEmeraldDream1) X(InsEmeraldDream2, InsEmeraldDream2) \
    X(InsEmeraldDream3, InsEmeraldDream3)
// clang-format on

class StcConstDefineModel : public TBLDataModel
{
public:
    // Stores the file name and reads nothing yet; reading waits for checkDecode().
    StcConstDefineModel() : TBLDataModel("DefineConst.json") {}

    // For a key that the file lacks, these return NaN, 0 or an empty list.
#define X(name, key)                                                                                                                       \
    double name()                                                                                                                          \
    {                                                                                                                                      \
        return real(#key);                                                                                                                 \
    }
    // X(firstBagNum, FirstBagNum) becomes double firstBagNum() { return real("FirstBagNum"); }. X
    // has to be undefined before the next list, because a macro cannot be defined again with a
    // different body.
    REAL_CONSTANTS(X)
#undef X
#define X(name, key)                                                                                                                       \
    double name()                                                                                                                          \
    {                                                                                                                                      \
        return real(#key) * 1000;                                                                                                          \
    }
    TIME_CONSTANTS(X)
#undef X
#define X(name, key)                                                                                                                       \
    int name()                                                                                                                             \
    {                                                                                                                                      \
        return value(#key).integer();                                                                                                      \
    }
    INTEGER_CONSTANTS(X)
#undef X
#define X(name, key)                                                                                                                       \
    std::vector<int> name()                                                                                                                \
    {                                                                                                                                      \
        return list(#key);                                                                                                                 \
    }
    LIST_CONSTANTS(X)
#undef X

    const std::map<int, int>& dicGrowUpLimit();  // the highest level of each grow-up line, by its id
    // For callers that have the quality as a number, beside the getters
    // equipQualityPropValRate_1() to equipQualityPropValRate_6(). The 0 makes a product 0, where
    // the NaN of a missing key would spread through the sum.
    double equipQualityPropValRate(int quality); // 0 outside 1 to 6

protected:
    // Can run more than once: if it throws, the table stays undecoded and the next checkDecode()
    // calls it again with newly fetched content. This class does not override forget(), so nothing
    // is cleared between the attempts.
    void decode(std::string_view content) override;

private:
    // Returns a reference and not a pointer, so the integer getters call integer() on the result
    // without a check, also for a missing key.
    const engine::Record& value(std::string_view key);
    // NaN survives the multiplication by 1000 in the time getters, and each <, > or == with it is
    // false: a missing deadline is neither ahead nor past. The times are doubles because
    // milliseconds do not fit an int: 1700000000 seconds become 1700000000000, and an int ends at
    // 2147483647.
    double real(std::string_view key);
    std::vector<int> list(std::string_view key);

    // There is no field per constant, so a new constant takes one more pair in a list above and
    // nothing here.
    engine::Record _values;
    // Kept as a member since dicGrowUpLimit() returns a reference, which needs a map that outlives
    // the call.
    std::map<int, int> _growUpLimit;
};

}
