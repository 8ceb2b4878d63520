/*
 * Turns the code of a tutorial command into a call on the arrow or the reward model, in two
 * passes: first the codes that work at any time, then those that need a running tutorial.
 */
#include "game/toolkit/guide/GuideCmd.h"

#include "game/services/core/Core.h"
#include "game/toolkit/guide/GuideArrowModel.h"
#include "game/toolkit/guide/GuideCmdSignal.h"
#include "game/toolkit/guide/GuideRewardModel.h"

namespace game::guide
{

void GuideCmd::execute()
{
    const int number = _signal->obj.integer();
    using S = GuideCmdSignal;
    switch (_signal->type) {
    case S::TYPE_GUIDE_ARROW_INIT: return _arrows->init();
    case S::TYPE_GUIDE_ARROW_TEST:
        // Other numbers set this too, but only 3 loads lessons.
        Core::startGuide = true;
        if (number == 3) _reward->testPlayerGuide();
        return;
    case S::TYPE_GUIDE_GUIDE_FINISH: return _reward->guideFinish();
    case S::TYPE_GUIDE_GUIDE_SHOW_WAITING: return _arrows->showWaiting();
    }
    // Reports that come while no tutorial runs end here and use up no steps.
    if (!Core::startGuide) return;
    switch (_signal->type) {
    case S::TYPE_GUIDE_ARROW_SHOW: return _arrows->guideArrowShow();
    case S::TYPE_GUIDE_ARROW_HIDE: return _arrows->guideHide();
    case S::TYPE_GUIDE_ARROW_DO_NEXT: return _arrows->doNextStep();
    case S::TYPE_GUIDE_CHANGE_SHOW_REWARD: return _reward->setShow(number);
    }
}

}
