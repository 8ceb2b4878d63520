#pragma once
#include "engine/base/CodedSignal.h"

namespace game::guide
{

// What the tutorial's overlay and reward dialog show.
class GuideSignal : public engine::BaseSignal
{
public:
    enum Code : int {
        TYPE_GUIDE_ARROW_DO_ONE_STEP = engine::codesOf("GuideSignal"), // with the step
        TYPE_GUIDE_ARROW_DO_WAITING,                                   // nothing may be touched until the next step
        TYPE_GUIDE_ARROW_HIDE,
        TYPE_GUIDE_REWARD_SHOWING_CHANGE, // another reward is offered, or none, or the current one may now be claimed
    };
};

}
