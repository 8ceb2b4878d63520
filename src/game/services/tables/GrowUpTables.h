#pragma once
#include "game/services/tables/SplitTable.h"

// A grow-up line is something that the player raises level by level: reputation, equipment slots, artifacts, magic books, skins.
namespace game::tables
{

// What it costs to raise a grow-up line from `level` to the next.
COLUMNS(GrowUpBaseColumns, int id, growUpId, growUpType, clear, level, costCoin, itemId, itemNum, maxValue, minValue, showPoint, realPoint,
        coinPrize, canUseGold, itemPrize, limitPlayerPeakLevel, coinPrice, itemPrice, limitType, param1;
        double bangRate1X, bangRate2X, bangRate3X, bangRate5X, bangRate10X;);
struct TBLGrowUpBaseVO : Row<GrowUpBaseColumns> {
};
struct StcGrowUpBaseModel : SplitTable<TBLGrowUpBaseVO, &TBLGrowUpBaseVO::growUpId, &TBLGrowUpBaseVO::level> {
    StcGrowUpBaseModel() : SplitTable("growupbase/base_index") {}
    Found<TBLGrowUpBaseVO> getItemVO(Id growUpId, Id level) { return getItem(growUpId, level); }
};

// What the player gains from a grow-up line at one level. The file has short column names.
inline constexpr ShortName GROW_UP_PLAYER_NAMES[] = {
    {"id", "id"},
    {"gi", "growUpId"},
    {"lv", "level"},
    {"sd", "skillDesc"},
    {"pe", "propEndu"},
    {"mi", "attackMin"},
    {"ma", "attackMax"},
    {"ph", "addPhysics"},
    {"ic", "addIce"},
    {"fi", "addFire"},
    {"fl", "addFlash"},
    {"po", "addPoison"},
    {"ho", "addHoly"},
    {"sp", "addSpriteDamage"},
    {"he", "addHeadDamage"},
    {"rd", "realDamage"},
    {"ab", "addAbsBangDamage"},
    {"aa", "addBreakArmorDamage"},
    {"da", "decBreakArmorDamage"},
    {"ar", "addBreakResistDamage"},
    {"dr", "decBreakResistDamage"},
};
COLUMNS(GrowUpPropPlayerColumns, int id, growUpId, level; Text skillDesc; Properties vecProp;);
struct TBLGrowUpPropPlayerVO : Row<GrowUpPropPlayerColumns, GROW_UP_PLAYER_NAMES> {
    const PropertyValue* getProperty(std::string_view key) const; // null if the level gives nothing for it
};
struct StcGrowUpPropPlayerModel : SplitTable<TBLGrowUpPropPlayerVO, &TBLGrowUpPropPlayerVO::growUpId, &TBLGrowUpPropPlayerVO::level> {
    StcGrowUpPropPlayerModel() : SplitTable("growupplayer/player_index") {}
    Found<TBLGrowUpPropPlayerVO> getItemVO(Id growUpId, Id level); // level 0 reads as 1
};

// What the heroes gain from a grow-up line at one level.
COLUMNS(GrowUpPropHeroColumns, int id, growUpId, level; Properties vecProp;);
struct TBLGrowUpPropHeroVO : Row<GrowUpPropHeroColumns> {
    const PropertyValue* getProperty(std::string_view key) const;
};
struct StcGrowUpPropHeroModel : SplitTable<TBLGrowUpPropHeroVO, &TBLGrowUpPropHeroVO::growUpId, &TBLGrowUpPropHeroVO::level> {
    StcGrowUpPropHeroModel() : SplitTable("growuphero/hero_index") {}
    Found<TBLGrowUpPropHeroVO> getItemVO(Id growUpId, Id level);
};

// The levels that a grow-up line needs in other lines to reach `level`, which is a text and is compared as such.
COLUMNS(GrowUpAssistColumns, int id, growUpId, loopNum; Ints<1, 12> needGrowUpId, needGrowUpLevel; Text level;);
struct TBLGrowUpAssistVO : Row<GrowUpAssistColumns> {
};
class StcGrowUpAssistModel : public Table<TBLGrowUpAssistVO>
{
public:
    StcGrowUpAssistModel() : Table("GrowUpAssist.json") {}
    Found<TBLGrowUpAssistVO> getItem(Id growUpId, std::string_view level);
    Found<TBLGrowUpAssistVO> getItem(Id growUpId, int level) { return getItem(growUpId, std::to_string(level)); }

private:
    void decoded(std::span<TBLGrowUpAssistVO> rows) override;
    std::map<std::pair<int, std::string_view>, const TBLGrowUpAssistVO*> _byLevel;
};

}
