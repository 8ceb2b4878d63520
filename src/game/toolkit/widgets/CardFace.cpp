/*
 * Builds a card's front from a layout and changes the pictures of its named parts. updateLevel()
 * splits one level between the stars and the awakening, and lightStars() works on any row of star
 * controls, skipping those that are missing.
 */
#include "game/toolkit/widgets/CardFace.h"

#include "engine/base/Text.h"
#include "game/toolkit/ui/ControlFactory.h"

namespace game::widgets
{

using engine::text;

CardFace::CardFace(const std::string& layout, int mostStars) : _mostStars(mostStars)
{
    buildOnce(layout);
    setTouchedAsOne(true);
}

void CardFace::updateStar(int count)
{
    lightStars(*container(), _mostStars, count);
}

void CardFace::updateName(const std::string& index)
{
    if (index.empty())
        ui::ControlFactory::disposeBackground(*get("skinName"));
    else
        picture("skinName", index);
}

void CardFace::updateLevel(int level)
{
    updateStar(level);
    // With five stars, level 3 gives awaken_v_0 and level 7 gives awaken_v_2 with all the stars
    // lit.
    updateAwaken(text("words/words/awaken_v_", std::max(level, _mostStars) - _mostStars));
}

void lightStars(engine::Control& row, int stars, int lit)
{
    for (int n = 1; n <= stars; ++n)
        if (engine::Control* star = ui::CindralUIParser::getControlByName(&row, text("star", n)))
            ui::ControlFactory::setPicture(*star, n <= lit ? "commons/others/bigstar1" : "commons/others/bigstar0");
}

}
