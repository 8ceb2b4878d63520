#pragma once
#include "engine/base/CodedSignal.h"

namespace game::guide
{

// Commands to the tutorial.
class GuideCmdSignal : public engine::CommandSignal
{
public:
    enum Code : int {
        TYPE_GUIDE_ARROW_INIT = 1,
        TYPE_GUIDE_ARROW_SHOW,
        TYPE_GUIDE_ARROW_HIDE,
        TYPE_GUIDE_ARROW_DO_NEXT, // something has been done that the current step may be waiting for
        TYPE_GUIDE_ARROW_TEST,    // a developer has pressed the number key in the payload; 3 starts all lessons
        TYPE_GUIDE_CHANGE_SHOW_REWARD,
        TYPE_GUIDE_GUIDE_FINISH,
        TYPE_GUIDE_GUIDE_SHOW_WAITING,
    };
};

}
