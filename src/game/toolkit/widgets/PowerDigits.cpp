/*
 * Displays a power value and counts to each change its source reports.
 */
#include "game/toolkit/widgets/PowerDigits.h"

#include "game/mirror/state/FighterParts.h"

namespace game::widgets
{

void PowerDigits::follow(PowerVO* power)
{
    // Drops the former source, so a reused display no longer counts to its values.
    _following.endCallbacks();
    start(power ? double(power->power()) : 0);
    // Blanks the 0 that start() was just given.
    if (!power) return updateDigital("");
    power->signal.add(&_following, [this, power](int code, const engine::Payload&) {
        if (code == VOSignal::TYPE_POWER) countTo(double(power->power()));
    });
}

}
