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

    void startShow(); // tells the floors that they can be seen

protected:
    void addToStage() override;
};

// Changes between the two as they ask.
class EmeraldDreamPrepareMediator : public engine::Mediator<EmeraldDreamPrepareView>
{
public:
    void initialize() override;

private:
    void onDream(int code, const engine::Payload&);

    engine::Inject<EmeraldDreamSignal> _signal;
};

}
