#pragma once
#include "engine/base/Injector.h"
#include "game/mirror/state/BagVO.h"

namespace game
{
class BagCells;
}
namespace game::tables
{
class StcConstDefineModel;
struct StcPropHeroWonderLevelModel;
struct StcPropHeroWonderQualityModel;
struct StcPropHeroWingStarModel;
struct StcPropHeroWingQualityModel;
struct TBLPropHeroWonderLevelVO;
struct TBLPropHeroWonderQualityVO;
struct TBLPropHeroWingStarVO;
struct TBLPropHeroWingQualityVO;
struct TBLHeroDevilFruitVO;
}

// A hero's exclusive weapon, wing and devil fruits. Weapon and wing keep the rows of the current and next step, and the materials needed.
namespace game::heroes
{

using tables::Found;

// The exclusive weapon. Level and quality are -1 until a record brings them.
class HeroWonderVO : public VOBase
{
public:
    Found<tables::TBLPropHeroWonderLevelVO> tblLevel, tblNextLevel; // at the limit both are the same
    Found<tables::TBLPropHeroWonderQualityVO> tblQuality, tblNextQuality;
    Child<BagVO> itemStrength{this, VOSignal::TYPE_ITEM_CHANGE}, itemQuality{this, VOSignal::TYPE_ITEM_CHANGE};
    BagVO *itemStrengthCoin = nullptr, *itemQualityCoin = nullptr;

    int wonderLevel() const { return _level(); }
    int wonderQuality() const { return _quality(); }
    void setWonderLevel(int level); // the step from 0 to 1 unlocks it
    void setWonderQuality(int quality) { _quality = quality; }
    void updateItems();

protected:
    void keys(Keys& k) override;
    void changed(int code) override;

private:
    void setCard(int heroCardId);
    void bindLevel();
    void bindQuality();

    int _card = 0;
    Field<int> _level{this, VOSignal::TYPE_HERO_WONDER_LEVEL, -1}, _quality{this, VOSignal::TYPE_HERO_WONDER_QUALITY, -1};
    engine::Inject<tables::StcPropHeroWonderLevelModel> _levels;
    engine::Inject<tables::StcPropHeroWonderQualityModel> _qualities;
    engine::Inject<tables::StcConstDefineModel> _limits;
    engine::Inject<BagCells> _cells;
};

// The wing, and which of its looks is worn.
class HeroWingVO : public VOBase
{
public:
    Found<tables::TBLPropHeroWingStarVO> tblStar, tblNextStar;
    Found<tables::TBLPropHeroWingQualityVO> tblQuality, tblNextQuality;
    Child<BagVO> itemStar{this, VOSignal::TYPE_ITEM_CHANGE}, itemQuality{this, VOSignal::TYPE_ITEM_CHANGE};
    BagVO *itemStarCoin = nullptr, *itemQualityCoin = nullptr;

    int wingStar() const { return _star(); }
    int wingQuality() const { return _quality(); }
    void setWingStar(int star); // the step from 0 to 1 unlocks it
    void setWingQuality(int quality);
    void updateItems();

    // A look is a number from 1 to the highest quality.
    int wingPos() const { return _wingPos; }
    int currShowWear() const { return _currShowWear; } // the look on show: wingPos(), until setCurrShowWear()
    void updateWingPos(int look);
    void setCurrShowWear(int look);

protected:
    void keys(Keys& k) override;
    void changed(int code) override;

private:
    void setCard(int heroCardId);
    void bindStar();
    void bindQuality();
    void show(int& shown, int look, int code);

    int _card = 0, _wingPos = 1, _currShowWear = 1;
    Field<int> _star{this, VOSignal::TYPE_HERO_WING_STAR, -1}, _quality{this, VOSignal::TYPE_HERO_WING_QUALITY, -1};
    engine::Inject<tables::StcPropHeroWingStarModel> _stars;
    engine::Inject<tables::StcPropHeroWingQualityModel> _qualities;
    engine::Inject<tables::StcConstDefineModel> _limits;
    engine::Inject<BagCells> _cells;
};

// How much of one devil fruit the hero has eaten.
class HeroDevilFruitVO : public VOBase
{
public:
    int fruitID = 0;
    Field<int> value{this, VOSignal::TYPE_DEVIL_FRUIT_VALUE_CHANGED};

protected:
    void keys(Keys& k) override { k("fruitId", fruitID)("curVal", value); }
};

// A devil fruit that the hero can eat, with the cell of its item.
class DevilFruitVO : public VOBase
{
public:
    DevilFruitVO(const tables::TBLHeroDevilFruitVO& row, BagVO* cell) : tbl(&row) { bag = cell; }
    const Found<tables::TBLHeroDevilFruitVO> tbl;
    Child<BagVO> bag{this, VOSignal::TYPE_ITEM_CHANGE};
};

}
