#pragma once
#include "engine/wiring/Wiring.h"
#include "game/toolkit/widgets/PageHost.h"

namespace game::dream
{

class EmeraldDreamSignal;

// The panel of one dream: its floors, or the editor of its line-up.
class EmeraldDreamPrepareView : public widgets::PageHost
{
public:
    static constexpr const char *NAV_MAIN = "NAV_MAIN", *NAV_CHANGE_TEAM = "NAV_CHANGE_TEAM";

    void startShow(); // dispatches TYPE_START_SHOW on the signal of the floors' page

protected:
    void addToStage() override;
};

// Switches between the two pages when they ask for it.
class EmeraldDreamPrepareMediator : public engine::Mediator<EmeraldDreamPrepareView>
{
public:
    void initialize() override;

private:
    void onDream(int code, const engine::Payload&);

    engine::Inject<EmeraldDreamSignal> _signal;
};

}
