#pragma once
#include "engine/wiring/Wiring.h"
#include "game/features/trials/HallOfTrialView.h"

namespace game::arena
{
class ArenaCmdSignal;
}
namespace game::guide
{
class GuideCmdSignal;
}
namespace game::ui
{
class UILayerSignal;
}

namespace game::trials
{

// Opens the trial or arena whose cell was pressed. Each checks by itself whether the player may enter.
class HallOfTrialMediator : public engine::Mediator<HallOfTrialView>
{
private:
    void onView(int code, const engine::Payload& payload) override;
    void open(int cell);

    engine::Inject<arena::ArenaCmdSignal> _arenas;
    engine::Inject<guide::GuideCmdSignal> _guide;
    engine::Inject<ui::UILayerSignal> _panels;
};

}
