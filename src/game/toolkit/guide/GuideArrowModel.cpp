#include "game/toolkit/guide/GuideArrowModel.h"

#include "game/services/core/Core.h"
#include "game/services/network/SessionSignal.h"
#include "game/toolkit/guide/GuideCmdSignal.h"
#include "game/toolkit/guide/GuideSignal.h"
#include "game/toolkit/ui/UILayerSignal.h"

namespace game::guide
{

using namespace engine;

void GuideArrowModel::initialize()
{
    _session->add(this, &GuideArrowModel::onSession);
}

// The tutorial also ends with the connection, as its panels have closed. The player can start it again from the reward dialog.
void GuideArrowModel::onSession(int code, const Payload&)
{
    if (code != network::SessionSignal::TYPE_CONNECTION_LOST && code != network::SessionSignal::TYPE_LOGOUT) return;
    Core::startGuide = false;
    Core::guideIndex = 0;
    setGuideSequence({});
    _step.reset();
    guideHide();
}

void GuideArrowModel::setGuideSequence(std::vector<GuideGroup> groups)
{
    _groups = std::move(groups);
    _next = 0;
    _idle = false;
    _current.reset();
}

void GuideArrowModel::guideArrowShow()
{
    _idle = false;
    pickStep();
    if (!_step) return;
    after(Milliseconds(400), [this] {
        if (_step) _signal->dispatch(GuideSignal::TYPE_GUIDE_ARROW_DO_ONE_STEP, &*_step);
    });
}

void GuideArrowModel::pickStep()
{
    while (_next < _groups.size()) {
        if (!_current) {
            _current = _groups[_next];
            if (_current->showPanel) _panels->dispatch(_current->showPanel, true); // the panel may report at once, and so call this again
            continue;
        }
        const GuideArrowStepVO* step = _current->getNextStepVO(); // each call returns a further step
        if (!step) {
            ++_next;
            _current.reset();
            continue;
        }
        if (step->needed && !(*step->needed)()) continue;
        _step = *step;
        return;
    }
    Core::startGuide = false;
    _commands->doSignal(GuideCmdSignal::TYPE_GUIDE_GUIDE_FINISH);
    guideHide();
    _step.reset();
}

void GuideArrowModel::doNextStep()
{
    if (_idle) return; // panels that the player opens before the tutorial starts must not use its steps up
    showWaiting();
    guideArrowShow();
}

bool GuideArrowModel::awaitsWelcome() const
{
    return Core::startGuide && _idle && !_groups.empty();
}

void GuideArrowModel::endWelcome()
{
    setGuideSequence({});
    _idle = true;
    _step.reset(); // guideArrowShow() may still be about to show it, though its panel has closed
}

void GuideArrowModel::showWaiting()
{
    _signal->dispatch(GuideSignal::TYPE_GUIDE_ARROW_DO_WAITING);
}

void GuideArrowModel::guideHide()
{
    _signal->dispatch(GuideSignal::TYPE_GUIDE_ARROW_HIDE);
}

}
