/*
 * Starts the named animations as engine tweens. Numbers go through tweenArray() and a callback,
 * while object properties such as position, scale and alpha are tweened directly. fly(),
 * flyNumber() and shake() hold what several movements share. Completion callbacks are tied to the
 * owner or target, and a second stage, such as the refill of a bar, starts from the first one's
 * callback.
 */
#include "game/toolkit/ui/TweenMgr.h"

#include "engine/controls/ProgressBar.h"

#include <numbers>

namespace game::ui
{

using namespace engine;

void TweenMgr::tweenArray(Listener& owner, double dest, double src, std::function<void(double)> onUpdate, double dur, double delay,
                          Done onComplete)
{
    tween(owner, dur).number(src, dest, std::move(onUpdate)).delay(delay).done(&owner, std::move(onComplete));
}

void TweenMgr::tweenProgressBar(ProgressBar& bar, double val, double dur, double delay, bool reverse)
{
    const auto step = [&bar](double value) { bar.setValue(value); };
    if (reverse || bar.value() <= val) return tweenArray(bar, val, bar.value(), step, dur, delay);
    // From 0.8 to 0.3 the bar runs to 1, then from 0 to 0.3. Each leg takes `dur`, so the whole
    // takes twice that, and only the first waits for `delay`.
    tweenArray(bar, 1, bar.value(), step, dur, delay, [&bar, val, dur, step] { tweenArray(bar, val, 0, step, dur); });
}

void TweenMgr::tweenProgressBarMask(Object& target, double val, double secondsPerWidth, bool reverse)
{
    const double now = target.scaleX();
    if (reverse || now <= val) {
        tween(target, std::abs(now - val) * secondsPerWidth).to(SCALE_X, val);
        return;
    }
    // From 0.9 to 0.3 with 0.8 seconds per width takes 0.08 seconds to fill and 0.24 to grow
    // again.
    tween(target, (1 - now) * secondsPerWidth).to(SCALE_X, 1).done(&target, [&target, val, secondsPerWidth] {
        target.setScaleX(0);
        tween(target, val * secondsPerWidth).to(SCALE_X, val);
    });
}

void TweenMgr::tweenNoticeMiddle(Object& target, double dis, Done complete)
{
    tween(target, dis / 20).to(Y, -dis).done(&target, std::move(complete));
}

void TweenMgr::tweenNoticeTopRoll(Object& target, Done complete)
{
    const double width = target.width();
    // The way to go is x plus the width: from 300 with a width of 100 it is 400 points, or 10
    // seconds.
    tween(target, (target.x() + width) / 40).to(X, -width).done(&target, std::move(complete));
}

// Moves the target along a curve. With a delay it is hidden until the movement starts.
static void fly(DisplayObject& target, double seconds, std::vector<TweenPoint> points, TweenMgr::Done complete, double delay = 0,
                TweenMgr::Done start = {}, Ease ease = Ease::QUAD_OUT)
{
    target.setVisible(delay <= 0);
    tween(target, seconds, ease)
        .path(X, Y, std::move(points))
        .delay(delay)
        .started(&target,
                 [&target, start = std::move(start)] {
                     target.setVisible(true);
                     if (start) start();
                 })
        .done(&target, std::move(complete));
}

void TweenMgr::flyEquipChangeMinus(Object& target, double delay, Done complete)
{
    const double x = target.x(), y = target.y();
    fly(target, 2.5, {{x - 40, y + 180}, {x, y + 360}}, std::move(complete), delay);
}

void TweenMgr::flyEquipChangeAdd(Object& target, double delay, Done start, Done complete)
{
    // The start height is fixed, whatever y was before, so successive lines take the same way up,
    // 280 points.
    target.setY(460);
    // At an even pace, as a line that slows down would be run into by the next.
    fly(target, 1.5, {{target.x(), 180}}, std::move(complete), delay, std::move(start), Ease::LINEAR);
}

void TweenMgr::flySkillName(Object& target, Done complete)
{
    const double x = target.x(), y = target.y();
    fly(target, 1, {{x - 10, y - 40}, {x, y - 100}}, std::move(complete));
}

void TweenMgr::flyWordNew(Object& target, Done complete)
{
    const double x = target.x(), y = target.y();
    fly(target, 1, {{x, y - 40}, {x, y - 100}}, std::move(complete));
}

void TweenMgr::flyAtMouse(Object& target, Done complete)
{
    // The given x is taken as the middle: at 100 with a width of 61 the left edge goes to 69.
    target.setX(std::floor(target.x() - target.width() / 2));
    tween(target, 3).by(Y, -120).to(ALPHA, 0.4).done(&target, std::move(complete));
}

// It swells as it flies off, then shrinks.
static void flyNumber(DisplayObject& target, double dY, TweenMgr::Done complete)
{
    tween(target, 1.5).by(X, -4).by(Y, dY).to(ALPHA, 0.8).done(&target, [&target, complete = std::move(complete)] {
        target.setScale(1);
        if (complete) complete();
    });
    // These run beside the flight: up to 1.5 by 0.3 seconds, held until 0.5, down to 0.8 by 1.3.
    // The flight ends at 1.5 seconds and resets the scale.
    tween(target, 0.3).to(SCALE_X, 1.5).to(SCALE_Y, 1.5);
    tween(target, 0.8).to(SCALE_X, 0.8).to(SCALE_Y, 0.8).delay(0.5);
}

void TweenMgr::flyWordPlus(Object& target, Done complete)
{
    flyNumber(target, -120, std::move(complete));
}

void TweenMgr::flyWordMinus(Object& target, Done complete)
{
    flyNumber(target, 120, std::move(complete));
}

void TweenMgr::flyYAndAlpha(Object& target, double dY, double alpha, Done complete)
{
    tween(target, 1, Ease::CUBIC_OUT).by(Y, dY).to(ALPHA, alpha).done(&target, std::move(complete));
}

void TweenMgr::heroSummon(Object& target)
{
    target.setScale(0);
    // In radians 12 pi is six full turns, so a target that starts upright ends upright.
    tween(target, 2, Ease::EXPO_OUT).to(SCALE_X, 1).to(SCALE_Y, 1).to(ROTATION, 12 * std::numbers::pi);
}

static void shake(DisplayObject& target, Property along)
{
    // A second shake in mid-movement would save the shifted position as the one to return to.
    if (isTweening(target)) return;
    const double before = std::floor(along.get(target));
    tween(target, 0.05, Ease::BOUNCE_OUT).by(along, -15).done(&target, [&target, along, before] { along.set(target, before); });
}

void TweenMgr::commonAttack1(Object& target)
{
    shake(target, X);
}

void TweenMgr::commonAttack2(Object& target)
{
    shake(target, Y);
}

void TweenMgr::expandScale(Object& target, double duration, Done complete)
{
    target.setScale(2);
    tween(target, duration).to(SCALE_X, 1).to(SCALE_Y, 1).done(&target, std::move(complete));
}

void TweenMgr::effectLineUp1(const std::vector<Object*>& val, double duration, Done complete)
{
    // With no last element there is nothing to carry the callback, so it runs here.
    if (val.empty() && complete) return complete();
    for (size_t i = 0; i < val.size(); ++i) {
        const double height = val[i]->height();
        val[i]->setY(float(val[i]->y() + height));
        Tween& rise = tween(*val[i], duration).by(Y, -height).delay(0.05 * double(i));
        // All rises are equally long and the last starts latest, so its end is the end of all.
        if (i + 1 == val.size()) rise.done(val[i], std::move(complete));
    }
}

}
