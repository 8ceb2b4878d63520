#pragma once
#include "game/services/tables/SplitTable.h"

#include <optional>

namespace game::tables
{

// The attributes of the player's equipment. mainPropValue stands for strength, agility and intelligence.
#define EQUIPMENT_ATTRIBUTES                                                                                                               \
    mainPropValue, propEndu, attackMin, attackMax, attackSpeed, bangRate, bangDamage, addPhysics, addIce, addFire, addFlash, addPoison,    \
        addHoly, addSpriteDamage, addHeadDamage, armor, decDamageRate, decDamageMin, decDamageMax, decIce, decFire, decFlash, decPoison,   \
        decHoly, decBackDamage, decFrontDamage, decSpriteDamage, decHeadDamage, incHp, hitRecovery, incExp, incCoin, incDropEquipProp

// The player's equipment.
COLUMNS(ItemPlayerColumns, int id, qualityMin, pos, needLevel, needProfession, EQUIPMENT_ATTRIBUTES; Text name, icon, itemDesc;);
struct TBLItemPlayerVO : Row<ItemPlayerColumns> {
    int getProfession() const override { return needProfession; }
};
struct StcItemPlayerModel : Table<TBLItemPlayerVO, &TBLItemPlayerVO::id> {
    StcItemPlayerModel() : Table("ItemPlayer.json") {}
};

// What heroes wear.
COLUMNS(ItemHeroColumns, int id, quality, pos; Text name, icon, itemDesc; ATTRIBUTE_COLUMNS);
struct TBLItemHeroVO : Row<ItemHeroColumns> {
};
struct StcItemHeroModel : Table<TBLItemHeroVO, &TBLItemHeroVO::id> {
    StcItemHeroModel() : Table("ItemHero.json") {}
};

COLUMNS(ItemConsumeColumns, int id, useFor, quality, sortType, useType, level, useValue; Text icon, name, itemDesc;);
struct TBLItemConsumeVO : Row<ItemConsumeColumns> {
};
struct StcItemConsumeModel : Table<TBLItemConsumeVO, &TBLItemConsumeVO::id> {
    StcItemConsumeModel() : Table("ItemConsume.json") {}
};

// Runes. `useFor` is the slot, 1 to 8, and says which of the attributes count. The bag sorts by `pos` and `sortType`, which derive() sets:
// higher levels come first.
COLUMNS(ItemRuneColumns, int id, quality, useFor, runeLevel, pos, sortType; Text name, icon, itemDesc; ATTRIBUTE_COLUMNS);
struct TBLItemRuneVO : Row<ItemRuneColumns> {
    std::optional<PropertyValue> property1, property2; // the attributes after which the rune is named
    Properties vecProperty;                            // the attributes that its tip lists
    void derive() override;
};
class StcItemRuneModel : public Table<TBLItemRuneVO, &TBLItemRuneVO::id>
{
public:
    StcItemRuneModel() : Table("ItemRune.json") {}
    Found<TBLItemRuneVO> getItemByPosAndLevel(Id slot, Id level)
    {
        return findBy<&TBLItemRuneVO::useFor, &TBLItemRuneVO::runeLevel>(_byLevel, slot, level);
    }

private:
    Index _byLevel;
};

// The range of each attribute on the player's equipment of one level, as a text like "10-20".
COLUMNS(ItemPlayerValueColumns, int id; Text EQUIPMENT_ATTRIBUTES;);
struct TBLItemPlayerValueVO : Row<ItemPlayerValueColumns> {
    struct Range {
        double min, max;
    };
    static Range getRangeNumber(std::string_view range, double rate);      // `rate`: the share of the range to keep, from its minimum on
    Range getMinAndMax(std::string_view attribute, double rate = 1) const; // NaN if the attribute has no range
};
struct StcItemPlayerValueModel : Table<TBLItemPlayerValueVO, &TBLItemPlayerValueVO::id> {
    StcItemPlayerValueModel() : Table("ItemPlayerValue.json") {}
};

// What one unit of each attribute adds to the gear score of the player's equipment of one level.
COLUMNS(ItemGearScoreColumns, int id; double EQUIPMENT_ATTRIBUTES;);
struct TBLItemGearScoreVO : Row<ItemGearScoreColumns> {
    double scoreOf(std::string_view attribute, double value) const; // 0 if `value` is NaN or the attribute has no column
};
class StcItemGearScoreModel : public Table<TBLItemGearScoreVO, &TBLItemGearScoreVO::id>
{
public:
    StcItemGearScoreModel() : Table("ItemGearScore.json") {}

    // The gear score of all attributes in these lists, whose elements have a `key` and a `value`.
    template<class... Lists>
    static int calcGearScore(const TBLItemGearScoreVO& row, const Lists&... lists)
    {
        double sum = 0;
        const auto add = [&](const auto& list) {
            for (const auto& attribute : list) sum += row.scoreOf(attribute.key, attribute.value);
        };
        (add(lists), ...);
        return roundedUp(sum);
    }

private:
    static int roundedUp(double sum);
};

}
