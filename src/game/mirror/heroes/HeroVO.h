#pragma once
#include "game/mirror/heroes/GuideHeroVO.h"
#include "game/mirror/heroes/HeroGrowth.h"
#include "game/mirror/heroes/HeroSlots.h"
#include "game/mirror/state/EmpiricalValueVO.h"
#include "game/mirror/state/NPCVO.h"

#include <map>

namespace game::recipes
{
class ComposeModel;
}
namespace game::tables
{
class StcPropHeroStarModel;
struct StcPropHeroQualityModel;
struct StcHeroQualityUpgradeModel;
class StcHeroDevilFruitModel;
struct TBLPropHeroStarVO;
struct TBLPropHeroQualityVO;
struct TBLHeroQualityUpgradeVO;
}

namespace game::heroes
{

// A hero as a fighter, with experience, weapon, wing, devil fruits and runes. Announces the changes of its parts too.
class HeroEntityVO : public NPCVO
{
public:
    HeroEntityVO();

    EmpiricalValueVO expValue;
    HeroWonderVO wonder;
    HeroWingVO wing;
    double heroId = 0;
    std::string userId;
    int heroCardId = 0;
    std::map<int, std::unique_ptr<HeroDevilFruitVO>> dicDevilFruit; // by fruitId; only those that a record has named

    Field<int> heroStar{this, VOSignal::TYPE_HERO_STAR_CHANGE}, heroQuality{this, VOSignal::TYPE_HERO_QUALITY_CHANGE};
    std::array<Field<int>, 4> equips{Field<int>{this, VOSignal::TYPE_HERO_EQUIP1, -1}, // worn in slots 1 to 4: 0 nothing, -1 unknown
                                     {this, VOSignal::TYPE_HERO_EQUIP2, -1},
                                     {this, VOSignal::TYPE_HERO_EQUIP3, -1},
                                     {this, VOSignal::TYPE_HERO_EQUIP4, -1}};

    const std::vector<int>& runes() const { return _runes; }
    // For slots 1 to 8; if there are nine ids, the first is dropped. A list without any rune is announced even if it changes nothing.
    void setRunes(std::vector<int> runes);
    void readFruit(const engine::Record& record);

    struct Total {
        int64_t value = 0, limit = 0;
    };
    Total getTotalDevilFruit() const; // sums over the fruits that a record has named; the limits are those of the hero's quality

protected:
    void keys(Keys& k) override;

private:
    std::vector<int> _runes;
    engine::Inject<tables::StcHeroDevilFruitModel> _fruits;
};

// One hero card: summoned or not, the player's or a rival's. Passes on what its entity announces.
class HeroVO : public VOBase, public IEntity
{
public:
    HeroVO();

    HeroEntityVO entity;
    std::array<HeroEquipmentVO, 4> equipment; // slot 1 first
    std::vector<std::unique_ptr<RuneVO>> runes;
    std::vector<std::unique_ptr<DevilFruitVO>> devilFruitItem; // what the hero can eat, in the order of the table

    double heroId = 0; // 0 while not summoned; the card's id if a record has no `heroId`
    bool summoned = false;
    int fightPos = 0;                                                             // in the farm team, from 1; 0 outside it
    const std::unique_ptr<GuideHeroVO> guideVO = std::make_unique<GuideHeroVO>(); // never null

    // Rows of the star and the quality, and of the next ones; at the limit both are the same.
    Found<tables::TBLPropHeroStarVO> tblPropHeroStarVO, tblPropHeroStarNextVO;
    Found<tables::TBLPropHeroQualityVO> tblHeroQualityVO, tblHeroQualityNextVO;
    Found<tables::TBLHeroQualityUpgradeVO> tblQualityUpgradeVO;
    Child<BagVO> itemUpgradeStar{this, &HeroVO::onSoulStones};
    BagVO* itemCoinStar = nullptr;

    void parse(const engine::Record& record) override; // also marks the hero as summoned
    void initNotSummoned();
    int heroCardId() const { return _heroCardId; }
    void setHeroCardId(int id);
    bool canSummon() const { return _canSummon(); } // there are enough soul stones; only of use for a card that is not summoned
    void changeRunes(const engine::Record& ids);

    int heroStar() const { return entity.heroStar(); }
    int heroQuality() const { return entity.heroQuality(); }
    int level() const { return entity.expValue.level(); }
    int peakLevel() const { return entity.expValue.peakLevel(); }
    int64_t power() const { return entity.power.power(); }

    VOSignal& eSignal() override { return entity.eSignal(); }
    int eID() const override { return entity.eID(); }
    int eType() const override { return entity.eType(); }
    std::string eName() const override { return entity.eName(); }
    int eLevel() const override { return entity.eLevel(); }
    HealthPointVO* hpVO() override { return entity.hpVO(); }

protected:
    void keys(Keys& k) override;
    void changed(int code) override;

private:
    void onSoulStones(int code);
    void bindStar();
    void bindQuality();
    void bindEquipment(size_t slot);
    void bindRunes();
    void bindDevilFruits();
    void updateCanSummon();

    int _heroCardId = 0;
    Field<bool> _canSummon{this, VOSignal::TYPE_HERO_CAN_SUMMON};
    engine::Inject<tables::StcPropHeroStarModel> _stars;
    engine::Inject<tables::StcPropHeroQualityModel> _qualities;
    engine::Inject<tables::StcHeroQualityUpgradeModel> _upgrades;
    engine::Inject<tables::StcHeroDevilFruitModel> _fruits;
    engine::Inject<tables::StcConstDefineModel> _limits;
    engine::Inject<recipes::ComposeModel> _recipes;
    engine::Inject<BagCells> _cells;
};

}
