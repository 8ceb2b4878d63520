#pragma once
#include "engine/base/Injector.h"
#include "game/mirror/state/VOBase.h"

namespace game::tables
{
struct StcExpPeakHeroModel;
struct StcExpPeakPlayerModel;
}

namespace game
{

// Level and experience of the player or of a hero. Peak levels follow after MAX_LEVEL.
class EmpiricalValueVO : public VOBase
{
public:
    enum Host : int { HERO, PLAYER };
    static constexpr int MAX_LEVEL = 70;

    int hostType = HERO;
    Field<double> value{this, VOSignal::TYPE_EXP}, maxValue{this, VOSignal::TYPE_MAX_EXP, 1};
    Field<int> peakLevel{this, VOSignal::TYPE_PEAK_LEVEL};
    Field<double> peakValue{this, VOSignal::TYPE_PEAK_EXP}, peakMaxValue{this, VOSignal::TYPE_PEAK_MAX_EXP, 1};

    int level() const { return _level(); }
    void setLevel(int level);                                              // a step from 69 to 70 first announces TYPE_GOT_MAX_LEVEL
    bool peaks() const { return peakLevel() > 0 || level() >= MAX_LEVEL; } // from now on, experience fills peak levels
    double missing() const;                                                // experience to the next level

    // The progress to the next level in whole percent. percentage() is that of the peak level once the host peaks().
    int percentage() const;
    int peakPercentage() const;
    int expPercentage() const;
    double getExpProgress() const; // the same as percentage(), from 0 to 1
    std::string strLevel() const;

    // waits() is true from a request for more experience until its result has come: a new level, a new value, or both, in any order.
    // No other request is sent meanwhile, as it is unknown how much is needed.
    enum Part : int { LEVEL = 1, VALUE = 2 };
    void await(double gain); // at most 5 s; `gain`: the experience that was asked for, 0 if it is unknown
    void arrived(Part part);
    void settle() { stop(_waiting); }
    bool waits() const { return _waiting; }

    void clearForLogout(); // the next login's values are announced even if they are the same

protected:
    void keys(Keys& k) override;
    void changed(int code) override;

private:
    void findPeakMaxValue(int peakLevel);

    Field<int> _level{this, VOSignal::TYPE_LEVEL};
    engine::TimerId _waiting = 0;
    int _awaited = 0; // the parts of the result that have yet to come
    engine::Inject<tables::StcExpPeakPlayerModel> _playerPeaks;
    engine::Inject<tables::StcExpPeakHeroModel> _heroPeaks;
};

}
