#pragma once
#include "engine/base/Injector.h"
#include "engine/base/Record.h"
#include "game/mirror/heroes/HerosSignal.h"

#include <map>
#include <set>

namespace game
{
class BagVO;
}
namespace game::tables
{
class StcPropHeroStarModel;
}

namespace game::heroes
{

class HeroVO;

// The roster: a record for each hero card, summoned or not, the farm team, and sums over the summoned heroes. A record ends at the logout,
// or when the server's list no longer has a hero that was summoned.
class HerosModel : public engine::Listener
{
public:
    HerosModel();
    ~HerosModel() override;

    std::map<int, std::unique_ptr<HeroVO>> dicAllHeros; // by card
    std::vector<HeroVO*> arrAllFighted;                 // the farm team
    engine::Weak<HeroVO> heroCurrShow;                  // whom the hero screens show
    int showTabbar = -1;                                // the tab that the training screen opens with next time; -1: none is chosen

    using Heroes = std::vector<HeroVO*>;
    HeroVO* getHeroByHeroCardId(int cardId) const; // null if there is none, as for the next two
    HeroVO* getHeroByHeroId(double heroId) const;
    HeroVO* getFightedHero(double heroId) const;
    Heroes getAllSummoned(bool sorted = false) const;
    Heroes getAllCanSummon(bool sorted = false) const;
    Heroes getAllNotSummoned(bool sorted = false) const;
    Heroes getAllSortByPower() const;
    HeroVO* getMaxPowerHero() const;
    int summonedHerosCount() const;
    int64_t calcAllHerosAttack() const;
    int64_t calcAllHerosDefense() const;
    static bool onSortHeroVO(const HeroVO* a, const HeroVO* b); // whether a stands before b among the summoned ones

    // The heroes to leaf through, in the order in which they are shown.
    HeroVO* initHeroSummoned(); // fills the list; returns its first hero, or null
    enum Direction : int { PREVIOUS = 1, NEXT };
    HeroVO* getHeroVO(HeroVO* current, int direction) const;
    bool showAnother(int direction); // moves heroCurrShow on and announces it; false where nobody is shown

    HeroVO* getOneHeroByItem(const BagVO& cell) const; // who can wear the hero equipment in this cell now

    // Sums over the summoned heroes; some upgrades require a certain sum.
    int64_t totalQuality() const { return _totals[QUALITY]; }
    int64_t totalStar() const { return _totals[STAR]; }     // up to 5 stars of each hero
    int64_t totalAwaken() const { return _totals[AWAKEN]; } // the stars above 5 of each hero
    int64_t totalWonderLevel() const { return _totals[WONDER_LEVEL]; }
    int64_t totalWonderQuality() const { return _totals[WONDER_QUALITY]; }
    int64_t totalWingStar() const { return _totals[WING_STAR]; }
    int64_t totalWingQuality() const { return _totals[WING_QUALITY]; }
    void updateTotalQuality();

    // What the server sends.
    void initHeroListData(const engine::Record& body);
    HeroVO* addOneHero(const engine::Record& body);
    void heroFightPropChanged(const engine::Record& body);
    void levelChanged(const engine::Record& body);
    void peakLevelChanged(const engine::Record& body);
    void heroExpChange(const engine::Record& body);
    void heroPeakExpChange(const engine::Record& body);
    void starChanged(const engine::Record& body);
    void qualityChanged(const engine::Record& body);
    void wonderLevelChanged(const engine::Record& body);
    void wonderQualityChanged(const engine::Record& body);
    void wingStarChanged(const engine::Record& body);
    void wingQualityChanged(const engine::Record& body);
    void runesChanged(const engine::Record& body);
    void heroEquipsChanged(const engine::Record& body);
    void devilFruitChanged(const engine::Record& body);
    void upgradeSkillReturn(const engine::Record& reply);
    void qualityUpgradeReturn(const engine::Record& reply);
    void upgradeStarReturn(const engine::Record& reply);
    void heroWonderUpgrade(const engine::Record& reply);
    void heroWonderQuality(const engine::Record& reply);
    void heroWingUpgrade(const engine::Record& reply); // only announces the success: the new star or quality comes by push
    void farmHeroChanged();                            // announces TYPE_FARM_HERO_CHANGE: the farm seats its team anew

    // The farm team, by ids.
    void initFarmHeroData(const engine::Record& cardIds); // the heroes may arrive later
    void parseFightHero(const engine::Record& heroIds);   // ignored if the old team or the new list is empty, or if only the order differs
    void resetFightHero(const engine::Record& heroIds);

    void clearForLogout();

private:
    enum Total { QUALITY, WONDER_LEVEL, WONDER_QUALITY, WING_STAR, WING_QUALITY, STAR, AWAKEN, TOTALS }; // announced in this order

    HeroVO* heroOf(const engine::Record& body) const;
    HeroVO& makeHero(int cardId);
    void keepOnly(const std::set<int>& cards); // drops the summoned heroes whose cards are not among these
    void updateFarmTeam(const std::vector<double>& heroIds);
    void onPower(int code, const engine::Payload&);
    template<class Keep>
    Heroes all(Keep&& keep) const;

    engine::Inject<tables::StcPropHeroStarModel> _stars;
    engine::Inject<HerosSignal> _signal;
    std::array<int64_t, TOTALS> _totals{};
    std::vector<engine::Weak<HeroVO>> _browseList;
    engine::Record _awaitedTeam; // the farm team's ids, until all its heroes have arrived
};

}
