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

// Level and experience of the player or of a hero. Behind the highest level, peak levels go on.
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
    void setLevel(int level); // the step to the highest one is announced before it is taken

    // Whole percents. Behind the highest level the first is that of the peak level.
    int percentage() const;
    int peakPercentage() const;
    int expPercentage() const;
    double getExpProgress() const; // 0 to 1; of the peak level, once there is one
    std::string strLevel() const;

    // Between a request for experience and the push of it nobody can tell what the level still lacks. A new level comes by itself.
    void await(); // for some seconds at most
    void settle() { stop(_waiting); }
    bool waits() const { return _waiting; }

    void clearForLogout(); // each value of the next login is a new one

protected:
    void keys(Keys& k) override;
    void changed(int code) override;

private:
    void findPeakMaxValue(int peakLevel);

    Field<int> _level{this, VOSignal::TYPE_LEVEL};
    engine::TimerId _waiting = 0;
    engine::Inject<tables::StcExpPeakPlayerModel> _playerPeaks;
    engine::Inject<tables::StcExpPeakHeroModel> _heroPeaks;
};

}
