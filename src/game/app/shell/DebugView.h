#pragma once
#include "engine/controls/Panel.h"
#include "engine/wiring/Wiring.h"
#include "game/services/core/DebugSignal.h"

namespace game::shell
{

// The developers' panel: five tabs over the whole stage, the first three still empty.
class DebugView : public engine::Panel
{
public:
    DebugView();
    engine::Signal<> closePressed;
};

class DebugMediator : public engine::Mediator<DebugView>
{
public:
    void initialize() override;

private:
    engine::Inject<DebugSignal> _signal;
};

}
