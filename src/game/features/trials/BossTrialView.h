#pragma once
#include "engine/wiring/Wiring.h"
#include "game/services/resources/ResMgr.h"
#include "game/toolkit/widgets/PageHost.h"

namespace game::guide
{
class GuideCmdSignal;
}

namespace game::trials
{

struct BossMode;

// The panel of a boss trial: its prepare page, or its battle.
class BossTrialView : public widgets::PageHost
{
public:
    static constexpr const char *NAV_PREPARE = "NAV_PREPARE", *NAV_BATTLE = "NAV_BATTLE";

    explicit BossTrialView(const BossMode& mode) : mode(mode) {}
    const BossMode& mode;

protected:
    void addToStage() override;
    void removeFromStage() override { _ground = {}; }

private:
    resources::ResPtr _ground; // the battle's background image, held so that it shows at once when the battle opens
};

// Switches between the two pages when the trial's battle asks for it.
class BossTrialMediator : public engine::Mediator<BossTrialView>
{
public:
    void initialize() override;

private:
    engine::Inject<guide::GuideCmdSignal> _guide;
};

}
