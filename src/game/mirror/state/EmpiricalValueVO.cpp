/*
 * Tracks level and experience, switches to peak levels at MAX_LEVEL, and times the wait for the
 * result of an experience request. Level changes pass through changed(), which refreshes
 * Core::level and the peak limit before listeners hear of them. For a request, await() notes which
 * parts should come, arrived() ticks them off, and a timer ends the wait if one stays out.
 */
#include "game/mirror/state/EmpiricalValueVO.h"

#include "engine/base/Text.h"
#include "game/services/core/Core.h"
#include "game/services/tables/HeroTables.h"

namespace game
{

void EmpiricalValueVO::keys(Keys& k)
{
    // Bound through setLevel() instead of the field, so that a parsed record can also announce
    // TYPE_GOT_MAX_LEVEL.
    k("level", level(), [this](int level) { setLevel(level); });
    k("peakLevel", peakLevel)("maxExp", maxValue)("exp", value)("peakExp", peakValue);
}

void EmpiricalValueVO::setLevel(int level)
{
    // Only the step from 69 to 70 counts; a login that goes from 0 straight to 70 does not.
    // level() still returns 69 during this call.
    if (_level() == MAX_LEVEL - 1 && level == MAX_LEVEL) changed(VOSignal::TYPE_GOT_MAX_LEVEL);
    _level = level;
}

void EmpiricalValueVO::changed(int code)
{
    if (code == VOSignal::TYPE_LEVEL || code == VOSignal::TYPE_PEAK_LEVEL) { // either may come first
        // Level 70 with peak level 5 gives 75.
        if (hostType == PLAYER) Core::level = int(int64_t(peakLevel()) + level());
        if (code == VOSignal::TYPE_PEAK_LEVEL || level() == MAX_LEVEL) findPeakMaxValue(peakLevel());
    }
    VOBase::changed(code);
}

double EmpiricalValueVO::missing() const
{
    return peaks() ? peakMaxValue() - peakValue() : maxValue() - value();
}

void EmpiricalValueVO::await(double gain)
{
    // With 40 of 100, a gain of 60 awaits a level and a value. A gain of 100 awaits the level
    // alone, as the value ends at 40 again.
    _awaited = gain > 0 && gain >= missing() ? LEVEL : 0;
    // A gain of exactly one level leaves the value the same. Then a server need not push it.
    if (gain != (peaks() ? peakMaxValue() : maxValue())) _awaited |= VALUE;
    stop(_waiting);
    _waiting = after(engine::Milliseconds(5000), &EmpiricalValueVO::settle);
}

void EmpiricalValueVO::arrived(Part part)
{
    if (!waits()) return;
    // If both parts are awaited (3), a new level leaves 2 and a wait of one more second; the value
    // then leaves 0 and ends it.
    _awaited &= ~part;
    stop(_waiting);
    // The other part follows at once, or never: several levels can leave the value the same, too.
    if (_awaited) _waiting = after(engine::Milliseconds(1000), &EmpiricalValueVO::settle);
}

void EmpiricalValueVO::findPeakMaxValue(int level)
{
    // Stays 1 if the table has no row for this level.
    peakMaxValue = 1;
    if (hostType == PLAYER) {
        if (const auto row = _playerPeaks->getVOByLevel(level)) peakMaxValue = row->exp;
    } else if (const auto row = _heroPeaks->getVOByLevel(level)) {
        peakMaxValue = row->exp;
    }
}

static double share(double value, double of)
{
    return of > 0 ? value / of : 0;
}

int EmpiricalValueVO::percentage() const
{
    return peaks() ? peakPercentage() : expPercentage();
}

int EmpiricalValueVO::peakPercentage() const
{
    // 30 of 120 gives 25; a limit of 0 gives 0.
    return engine::Record(share(peakValue() * 100, peakMaxValue())).integer();
}

int EmpiricalValueVO::expPercentage() const
{
    return engine::Record(share(value() * 100, maxValue())).integer();
}

double EmpiricalValueVO::getExpProgress() const
{
    return peaks() ? share(peakValue(), peakMaxValue()) : share(value(), maxValue());
}

std::string EmpiricalValueVO::strLevel() const
{
    return peakLevel() > 0 ? engine::text("Lv.", level(), "(", peakLevel(), ")") : engine::text("Lv.", level());
}

void EmpiricalValueVO::clearForLogout()
{
    for (Field<double>* field : {&value, &peakValue}) field->forget();
    for (Field<double>* field : {&maxValue, &peakMaxValue}) field->forget(1);
    _level.forget();
    peakLevel.forget();
}

}
