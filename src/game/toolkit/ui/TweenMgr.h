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

    // Counts: the number goes to `onUpdate` at each step, and `dest` in the end.
    static void tweenArray(engine::Listener& owner, double dest, double src, std::function<void(double)> onUpdate, double dur = 1.5,
                           double delay = 0, Done onComplete = {});
    // A bar from 0 to 1. A value below the present one fills it first and starts again from 0, unless it is to go back.
    static void tweenProgressBar(engine::ProgressBar& bar, double val, double dur, double delay = 0.8, bool reverse = false);
    static void tweenProgressBarMask(Object& target, double val, double delay = 0.8, bool reverse = false); // by its width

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
    static void commonAttack2(Object& target); // up and down
    static void expandScale(Object& target, double duration = 1, Done complete = {});
    static void effectLineUp1(const std::vector<Object*>& val, double duration = 1, Done complete = {}); // one after another
};

}
