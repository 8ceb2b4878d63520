/*
 * Draws a reputation level into controls found by name, skipping those the layout lacks. The
 * constructor hides the star rows and puts a clip in place of the emblem's image; show() then sets
 * the name picture, the clip and the one row that fits the level.
 */
#include "game/toolkit/widgets/ReputationBadge.h"

#include "engine/base/Text.h"
#include "game/services/tables/PlayerTables.h"
#include "game/toolkit/ui/CindralUIParser.h"
#include "game/toolkit/ui/ControlFactory.h"
#include "game/toolkit/ui/EffectMovieClip.h"
#include "game/toolkit/ui/StarLevel.h"

namespace game::widgets
{

using namespace engine;
using ui::CindralUIParser;

static const std::map<int, const char*> STAR_ROWS{{3, "starBlank1"}, {5, "starBlank2"}, {10, "starBlank3"}}; // by the number of their stars

ReputationBadge::ReputationBadge(Control& box, float fps) : _box(box), _fps(fps)
{
    for (const auto& [stars, name] : STAR_ROWS)
        if (Control* row = CindralUIParser::getControlByName(&box, name)) ui::StarLevel(row).showSelf(false);
    if (Control* pic = CindralUIParser::getControlByName(&box, "pic")) {
        // The layout's own image goes, so that it does not show behind the clip.
        ui::ControlFactory::disposeBackground(*pic);
        _emblem = pic->make<ui::EffectMovieClip>();
        _emblem->setSize(pic->width(), pic->height());
    }
}

void ReputationBadge::show(const tables::TBLReputationAssistVO& level)
{
    if (Control* name = CindralUIParser::getControlByName(&_box, "name"))
        ui::ControlFactory::setPicture(*name, text("panels/reputation/name", level.level));
    if (_emblem) _emblem->setMovieClip(text("reputation", level.level), true, _fps);
    // For a maximum other than 3, 5 or 10 the rows stay as they were.
    if (!STAR_ROWS.contains(level.maxStar)) return;
    for (const auto& [stars, name] : STAR_ROWS)
        if (Control* box = CindralUIParser::getControlByName(&_box, name)) {
            ui::StarLevel row(box);
            // With a maxStar of 5 and a currentStar of 2, starBlank2 is shown and set to 2, and
            // the other rows are hidden.
            row.showSelf(stars == level.maxStar);
            if (stars == level.maxStar) row.setCurrStar(level.currentStar);
        }
}

}
