/*
 * Puts a progress bar into a control of a layout and animates it to each new value. setFill() must
 * come before updateProgress(), which does nothing without a bar.
 */
#include "game/toolkit/ui/ProgressBarEx.h"

#include "engine/controls/ProgressBar.h"
#include "game/toolkit/ui/ControlFactory.h"
#include "game/toolkit/ui/TweenMgr.h"

namespace game::ui
{

using namespace engine;

void ProgressBarEx::setFill(Control* box)
{
    // The same control again keeps its bar and progress; another one gets a new bar.
    if (box == _fill.get()) return;
    if (_prg) _prg->removeFromParent();
    _fill = box;
    ControlFactory::disposeBackground(*box);
    const bool life = !_color;
    const float rim = life ? 0 : 3; // the border of the bar's background, which a life bar does not have
    _prg =
        box->add(ControlFactory::progressBar(box->width(), box->height(), !life, life, ControlFactory::HIT_POINTS, {rim, rim, rim, rim}));
}

void ProgressBarEx::show(bool visible)
{
    if (_container) return _container->setVisible(visible);
    for (Control* part : {_bkg.get(), _fill.get()})
        if (part) part->setVisible(visible);
}

bool ProgressBarEx::isShow() const
{
    // The first part that exists answers for all, in the order in which show() prefers them.
    for (const Control* part : {_container.get(), _bkg.get(), _fill.get()})
        if (part) return part->visible();
    return false;
}

void ProgressBarEx::updateProgress(double value, bool reverse)
{
    if (!_prg) return;
    // An earlier tween would otherwise compete with the new one for the bar's value.
    stopTweens(*_prg);
    TweenMgr::tweenProgressBar(*_prg, value, 0.1, 0, reverse);
}

void ProgressBarEx::removeFromStage()
{
    if (_prg) _prg->removeFromParent();
    _container = nullptr;
}

}
