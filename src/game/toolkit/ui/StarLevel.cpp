/*
 * Lights or darkens the numbered pictures of a row, which it can also hide.
 */
#include "game/toolkit/ui/StarLevel.h"

#include "engine/base/Text.h"
#include "game/toolkit/ui/CindralUIParser.h"
#include "game/toolkit/ui/ControlFactory.h"

namespace game::ui
{

void StarLevel::showSelf(bool visible)
{
    _row->setVisible(visible);
}

void StarLevel::setCurrStar(int stars)
{
    // The first missing number ends the loop: with pos1 to pos5 and 3 stars, 4 and 5 go dark.
    for (int n = 1;; ++n) {
        engine::Control* place = CindralUIParser::getControlByName(_row, engine::text("pos", n));
        if (!place) return;
        ControlFactory::setPicture(*place, n <= stars ? "panels/reputation/star1" : "panels/reputation/star0");
    }
}

}
