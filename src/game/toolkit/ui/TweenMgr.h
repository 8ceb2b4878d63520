#pragma once
#include "engine/display/DisplayObject.h"

namespace engine
{
class ProgressBar;
}

namespace game::ui
{

// The movements of the game, by name. Each ends with its target, and its callbacks with it.
struct TweenMgr {
    using Done = std::function<void()>;
    using Object = engine::DisplayObject;

    // Counts from `src` to `dest`: `onUpdate` gets each value, `dest` as the last one.
    static void tweenArray(engine::Listener& owner, double dest, double src, std::function<void(double)> onUpdate, double dur = 1.5,
                           double delay = 0, Done onComplete = {});
    // Moves a bar to `val` (0 to 1). Before a smaller value the bar fills up and starts again from 0, unless `reverse` lets it shrink.
    static void tweenProgressBar(engine::ProgressBar& bar, double val, double dur, double delay = 0.8, bool reverse = false);
    // The same with the target's scaleX. A change from 0 to 1 takes `secondsPerWidth`, a smaller one less.
    static void tweenProgressBarMask(Object& target, double val, double secondsPerWidth = 0.8, bool reverse = false);

    static void tweenNoticeMiddle(Object& target, double dis, Done complete = {});
    static void tweenNoticeTopRoll(Object& target, Done complete = {}); // to the left and out, 40 points a second

    static void flyEquipChangeMinus(Object& target, double delay, Done complete = {});
    static void flyEquipChangeAdd(Object& target, double delay, Done start = {}, Done complete = {});
    static void flySkillName(Object& target, Done complete = {});
    static void flyWordNew(Object& target, Done complete = {});
    static void flyAtMouse(Object& target, Done complete = {});
    static void flyWordPlus(Object& target, Done complete = {});
    static void flyWordMinus(Object& target, Done complete = {});
    static void flyYAndAlpha(Object& target, double dY, double alpha, Done complete = {});

    static void heroSummon(Object& target);
    static void commonAttack1(Object& target); // a short shake sideways; one at a time
    static void commonAttack2(Object& target); // a short shake up and down; one at a time
    static void expandScale(Object& target, double duration = 1, Done complete = {});
    static void effectLineUp1(const std::vector<Object*>& val, double duration = 1, Done complete = {}); // slide up, one after another
};

}
