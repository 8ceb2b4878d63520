#pragma once
#include "game/services/tables/Table.h"

// The attributes of hero cards, and what their upgrades need. The column with a card's id is heroCardId, in some tables heroId.
namespace game::tables
{

// A hero card with a certain number of stars. A column with "inc" before its name says what each level adds to the column without it.
COLUMNS(PropHeroStarColumns, int id, heroCardId, mainProp, heroStar, propStre, incPropStre, propDext, incPropDext, propInte, incPropInte,
        propEndu, incPropEndu, stance, attackMin, incAttackMin, attackMax, incAttackMax, attackSpeed, incAttackSpeed, skillIdA, skillIdQ,
        skillIdW, skillIdE, skillIdR, defaultStar, upgradeStarItemId, summonItemNeedNum, upgradeStarItemNeedNum, upgradeStarNeedCoin,
        incPeakPropDext, incPeakPropInte, incPeakPropEndu, incPeakAttackSpeed, incPeakAttackMax, incPeakAttackMin, incPeakPropStre,
        isLegend, needTotalExceedStar;
        double bangRate, incBangRate, bangDamage, incBangDamage; Text name, icon, skinRes;);
struct TBLPropHeroStarVO : Row<PropHeroStarColumns> {
};
class StcPropHeroStarModel : public Table<TBLPropHeroStarVO, &TBLPropHeroStarVO::heroCardId, &TBLPropHeroStarVO::heroStar>
{
public:
    StcPropHeroStarModel() : Table("PropHeroStar.json") {}
    Found<TBLPropHeroStarVO> getTBLByStar(Id heroCardId, Id star) { return getItem(heroCardId, star); }
    const std::vector<const TBLPropHeroStarVO*>& getAllHeros() // for each card the row with the fewest stars
    {
        checkDecode();
        return _allHeros;
    }

private:
    void decoded(std::span<TBLPropHeroStarVO> rows) override;
    std::vector<const TBLPropHeroStarVO*> _allHeros;
};

// What a card needs to advance from one quality to the next.
COLUMNS(HeroQualityUpgradeColumns, int id, heroCardId, quality, costCoin, needTotalQuality;
        Ints<1, 4> equipId, equipNeedNum, equipLevel, itemComposeId;);
struct TBLHeroQualityUpgradeVO : Row<HeroQualityUpgradeColumns> {
};
struct StcHeroQualityUpgradeModel
    : Table<TBLHeroQualityUpgradeVO, &TBLHeroQualityUpgradeVO::heroCardId, &TBLHeroQualityUpgradeVO::quality> {
    StcHeroQualityUpgradeModel() : Table("HeroQualityUpgrade.json") {}
    Found<TBLHeroQualityUpgradeVO> getTBLVOByQuality(Id heroCardId, Id quality) { return getItem(heroCardId, quality); }
};

// The attributes of a hero's card at one quality.
COLUMNS(PropHeroQualityColumns, int id, heroCardId, quality, propStre, propDext, propInte, propEndu, attackMin, attackMax,
        addBreakArmorDamage, addBreakResistDamage;);
struct TBLPropHeroQualityVO : Row<PropHeroQualityColumns> {
};
struct StcPropHeroQualityModel : Table<TBLPropHeroQualityVO, &TBLPropHeroQualityVO::heroCardId, &TBLPropHeroQualityVO::quality> {
    StcPropHeroQualityModel() : Table("PropHeroQuality.json") {}
    Found<TBLPropHeroQualityVO> getItemVO(Id heroCardId, Id quality) { return getItem(heroCardId, quality); }
};

// A devil fruit. A hero may eat upperLimit[quality] of them in all; useCount is how many the next request eats, set by the screen.
COLUMNS(HeroDevilFruitColumns, int id, heroId, fruitId, itemId, itemNum, propShow; Ints<1, 14> upperLimit; mutable int useCount;
        double propValue; Text fruitName, propName;);
struct TBLHeroDevilFruitVO : Row<HeroDevilFruitColumns> {
};
class StcHeroDevilFruitModel : public Table<TBLHeroDevilFruitVO, &TBLHeroDevilFruitVO::id>
{
public:
    StcHeroDevilFruitModel() : Table("PropHeroDevilFruit.json") {}
    const std::vector<const TBLHeroDevilFruitVO*>& getTBLListByHeroID(Id heroCardId) { return _byHero.find(rows(), heroCardId); }

private:
    Groups<TBLHeroDevilFruitVO, &TBLHeroDevilFruitVO::heroId> _byHero;
};

// The exclusive weapon: its levels and its qualities. propString has the bonus texts to show.
COLUMNS(PropHeroWonderLevelColumns, int id, heroId, wonderLevel, costCoin, itemId, itemNum, needTotalLevel; double armor; Text wonderName;
        Texts<1, 4> propString; ATTRIBUTE_COLUMNS_BUT_ARMOR);
struct TBLPropHeroWonderLevelVO : Row<PropHeroWonderLevelColumns> {
};
struct StcPropHeroWonderLevelModel
    : Table<TBLPropHeroWonderLevelVO, &TBLPropHeroWonderLevelVO::heroId, &TBLPropHeroWonderLevelVO::wonderLevel> {
    StcPropHeroWonderLevelModel() : Table("PropHeroWonderLevel.json") {}
};
COLUMNS(PropHeroWonderQualityColumns, int id, heroId, wonderQuality, costCoin, coinPrice, needTotalQuality;
        Ints<1, 4> itemId, itemNum, itemPrice, itemComposeId; Texts<1, 2> propString; ATTRIBUTE_COLUMNS);
struct TBLPropHeroWonderQualityVO : Row<PropHeroWonderQualityColumns> {
};
struct StcPropHeroWonderQualityModel
    : Table<TBLPropHeroWonderQualityVO, &TBLPropHeroWonderQualityVO::heroId, &TBLPropHeroWonderQualityVO::wonderQuality> {
    StcPropHeroWonderQualityModel() : Table("PropHeroWonderQuality.json") {}
};

// The wing: its stars and its qualities.
COLUMNS(PropHeroWingStarColumns, int id, heroId, wingStar, costCoin, itemId, itemNum, needTotalStar; Texts<1, 4> propString;
        ATTRIBUTE_COLUMNS);
struct TBLPropHeroWingStarVO : Row<PropHeroWingStarColumns> {
};
struct StcPropHeroWingStarModel : Table<TBLPropHeroWingStarVO, &TBLPropHeroWingStarVO::heroId, &TBLPropHeroWingStarVO::wingStar> {
    StcPropHeroWingStarModel() : Table("PropHeroWingStar.json") {}
};
COLUMNS(PropHeroWingQualityColumns, int id, heroId, wingName, wingQuality, costCoin, itemId, itemNum, coinPrice, itemPrice,
        needTotalQuality;
        Texts<1, 3> propString; ATTRIBUTE_COLUMNS);
struct TBLPropHeroWingQualityVO : Row<PropHeroWingQualityColumns> {
};
struct StcPropHeroWingQualityModel
    : Table<TBLPropHeroWingQualityVO, &TBLPropHeroWingQualityVO::heroId, &TBLPropHeroWingQualityVO::wingQuality> {
    StcPropHeroWingQualityModel() : Table("PropHeroWingQuality.json") {}
};

// The experience needed to rise from a peak level to the next. ExpPeakPlayer: for the player; ExpPeakHero: for heroes.
COLUMNS(ExpPeakPlayerColumns, int id; double exp;);
struct TBLExpPeakPlayerVO : Row<ExpPeakPlayerColumns> {
};
struct StcExpPeakPlayerModel : Table<TBLExpPeakPlayerVO, &TBLExpPeakPlayerVO::id> {
    StcExpPeakPlayerModel() : Table("ExpPeakPlayer.json") {}
    Found<TBLExpPeakPlayerVO> getVOByLevel(Id peakLevel) { return getItem(peakLevel); }
};
COLUMNS(ExpPeakHeroColumns, int id, exp;);
struct TBLExpPeakHeroVO : Row<ExpPeakHeroColumns> {
};
struct StcExpPeakHeroModel : Table<TBLExpPeakHeroVO, &TBLExpPeakHeroVO::id> {
    StcExpPeakHeroModel() : Table("ExpPeakHero.json") {}
    Found<TBLExpPeakHeroVO> getVOByLevel(Id peakLevel) { return getItem(peakLevel); }
};

}
