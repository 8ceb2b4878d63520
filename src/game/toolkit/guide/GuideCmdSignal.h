#pragma once
#include "engine/base/CodedSignal.h"

namespace game::guide
{

// Speaks to the tutorial.
class GuideCmdSignal : public engine::CommandSignal
{
public:
    enum Code : int {
        TYPE_GUIDE_ARROW_INIT = 1,
        TYPE_GUIDE_ARROW_SHOW,
        TYPE_GUIDE_ARROW_HIDE,
        TYPE_GUIDE_ARROW_DO_NEXT, // the step that it may be waiting for is done
        TYPE_GUIDE_ARROW_TEST,    // 1, 2 or 3
        TYPE_GUIDE_CHANGE_SHOW_REWARD,
        TYPE_GUIDE_GUIDE_FINISH,
        TYPE_GUIDE_GUIDE_SHOW_WAITING,
    };
};

}
