/*
 * Shows or hides the guide box with its arrow, sets the hero's picture in it, and raises
 * TYPE_SHOW_GUIDE at a tap on it.
 */
#include "game/features/mainui/GuideInfo.h"

#include "engine/base/Text.h"
#include "game/features/mainui/MainUILayer.h"
#include "game/services/tables/ActivityTables.h"
#include "game/toolkit/ui/EffectMovieClip.h"

namespace game::mainui
{

using namespace engine;

GuideInfo::GuideInfo(MainUILayer& screen) : _screen(screen)
{
    Control* box = screen.get("guide");
    _arrow = static_cast<Container*>(box)->make<ui::EffectMovieClip>();
    // Just right of the box and centred for a height of 80: in a box 120 high the arrow's y is 20.
    _arrow->move(box->width() + 4, (box->height() - 80) / 2);
    box->setVisible(false);
    screen.pressWhole("guide", [&screen] { screen.signal.dispatch(MainUISignal::TYPE_SHOW_GUIDE); });
}

void GuideInfo::showSelf(bool show)
{
    _screen.get("guide")->setVisible(show);
    if (show)
        _arrow->setMovieClip("arrow_left");
    else
        _arrow->stop();
}

void GuideInfo::showHeroHead(const tables::TBLActiveDetailVO* reward)
{
    // The picture's name comes from the seventh parameter, so a reward passed here must have that
    // many.
    if (reward) _screen.picture("guide.pic", text("heros/head/", reward->param[6]));
}

}
