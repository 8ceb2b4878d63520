/*
 * Declares the mediator that joins the reputation view to its model, the level and bonus tables
 * and the server requests. It keeps only the page on show and the recent taps; levels, tasks and
 * honor are read from the models when needed.
 */
#pragma once
#include "engine/wiring/Wiring.h"
#include "game/features/reputation/ReputationModel.h"
#include "game/features/reputation/ReputationView.h"
#include "game/toolkit/widgets/QuickTaps.h"

namespace game::network
{
class GatewayReqSignal;
}
namespace game::ui
{
class FlyWordSignal;
class UILayerSignal;
}

namespace game::reputation
{

// Browses the levels as far as the next tier, asks for rises and rewards, and leads to the panel of a task and back.
class ReputationMediator : public engine::Mediator<ReputationView>
{
public:
    void initialize() override;

private:
    // The payload is a TaskVO for the get and start buttons alone; other codes leave it unread.
    void onView(int code, const engine::Payload& task) override;
    void onModel(int code, const engine::Payload&);
    // Does nothing if the level may not be shown.
    void browse(int level);
    void updateProgress();
    void rise();
    void claim(const TaskVO& task);
    void goTo(const TaskVO& task);

    // The id of the row on show, changed only once browse has accepted it.
    int _shownLevel = 0;
    // Fed with task ids, and with 0 when a task is deleted.
    widgets::QuickTaps _taps;

    engine::Inject<ReputationModel> _model;
    engine::Inject<ReputationSignal> _signal;
    engine::Inject<player::PlayerVO> _player;
    engine::Inject<tables::StcReputationAssistModel> _levels;
    engine::Inject<tables::StcGrowUpPropPlayerModel> _playerBonuses;
    engine::Inject<tables::StcGrowUpPropHeroModel> _heroBonuses;
    engine::Inject<network::GatewayReqSignal> _requests;
    engine::Inject<ui::FlyWordSignal> _flyWords;
    engine::Inject<ui::UILayerSignal> _panels;
};

}
