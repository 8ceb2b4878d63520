#pragma once
#include "engine/wiring/Wiring.h"
#include "game/toolkit/ui/UILayerScreen.h"

namespace game::battle
{
class FarmGainsVO;
}
namespace game::player
{
class PlayerVO;
}
namespace game::tables
{
class StcVIPDetailModel;
struct TBLVIPDetailVO;
}
namespace game::ui
{
class UILayerSignal;
}
namespace game::widgets
{
class GainReport;
}

namespace game::farm
{

class FarmModel;
class FarmSignal;

// Shows what a quick run of the farm has earned, and offers another.
class QuickFarmView : public ui::UILayerScreen
{
public:
    void setData(const battle::FarmGainsVO& result, int vip, const tables::TBLVIPDetailVO& row);
    void reset(); // says that the next result is awaited

protected:
    void addToStage() override;

private:
    widgets::GainReport* _report = nullptr;
};

// Hands the dialog each result. The farm's own screen, beneath it, sells the next run.
class QuickFarmMediator : public engine::Mediator<QuickFarmView>
{
public:
    void initialize() override;

private:
    void onView(int code, const engine::Payload&) override;
    void onFarm(int code, const engine::Payload&);

    engine::Inject<FarmModel> _model;
    engine::Inject<FarmSignal> _signal;
    engine::Inject<player::PlayerVO> _player;
    engine::Inject<tables::StcVIPDetailModel> _levels;
    engine::Inject<ui::UILayerSignal> _panels;
};

}
