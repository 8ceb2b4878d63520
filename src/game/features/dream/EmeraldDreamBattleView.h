#pragma once
#include "engine/wiring/Wiring.h"
#include "game/toolkit/widgets/TeamBattleView.h"

namespace game::guide
{
class GuideCmdSignal;
}
namespace game::ui
{
class UILayerSignal;
}

namespace game::dream
{

class EmeraldDreamModel;

// The replay of the fight for a floor.
class EmeraldDreamBattleView : public widgets::TeamBattleView
{
protected:
    void addToStage() override;
};

// Starts the replay as soon as its screen shows, and leads back to the floors.
class EmeraldDreamBattleMediator : public engine::Mediator<EmeraldDreamBattleView>
{
public:
    void initialize() override;

private:
    void onView(int code, const engine::Payload&) override;
    void onBattle(int code, const engine::Payload&);
    widgets::BattleTeam::Soldiers ownSide() const;

    engine::Inject<EmeraldDreamModel> _model;
    engine::Inject<guide::GuideCmdSignal> _guide;
    engine::Inject<ui::UILayerSignal> _panels;
};

}
