/*
 * Shows the whole part of a damage with its sign, then removes itself when its rise ends.
 */
#include "game/toolkit/cells/RisingNumber.h"

#include "engine/base/Text.h"

namespace game::cells
{

using namespace engine;

RisingNumber::RisingNumber(double damage, Point from, Point digit) : DigitalGroup(digit.x, digit.y)
{
    const bool loss = damage < 0;
    updateDigital(text(std::floor(std::abs(damage))), loss ? MINUS : PLUS, loss ? "num_4_" : "num_5_");
    move(from.x, from.y);
    setTouchable(false);
    tween(*this, 0.5, Ease::LINEAR).delay(1).to(ALPHA, 0.4); // only after a second, so that it can be read
    // The fade ends after 1 + 0.5 seconds, together with this rise.
    tween(*this, 1.5).by(Y, -100).done(this, [this] { removeFromParent(); });
}

}
