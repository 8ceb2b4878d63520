#pragma once
#include "engine/base/Injector.h"

namespace game::guide
{

class GuideArrowModel;
class GuideCmdSignal;
class GuideRewardModel;

// Passes the codes of GuideCmdSignal on to the tutorial's models.
class GuideCmd : public engine::Listener
{
public:
    void execute();

private:
    engine::Inject<GuideCmdSignal> _signal;
    engine::Inject<GuideArrowModel> _arrows;
    engine::Inject<GuideRewardModel> _reward;
};

}
