/*
 * Shows the outcome of a quick run and lets the player ask for another. The button for another run
 * only dispatches TYPE_QUICK_FARM; FarmMediator then checks, asks and sends, and its
 * TYPE_QUICK_FARM_SENT turns the dialog to the waiting text until the result arrives.
 */
#include "game/features/farm/QuickFarmView.h"

#include "engine/display/Image.h"
#include "game/features/farm/FarmModel.h"
#include "game/features/farm/FarmSignal.h"
#include "game/mirror/player/PlayerVO.h"
#include "game/services/tables/PlayerTables.h"
#include "game/toolkit/ui/UILayerSignal.h"
#include "game/toolkit/widgets/GainReport.h"

namespace game::farm
{

using namespace engine;
using widgets::GainReport;

void QuickFarmView::addToStage()
{
    buildDialog("uiFightThroughQF");
    setBackground(shade(0.75f));
    // Has to be placed before the signal below and before setData() or reset(), which use it
    // unchecked.
    _report = place<GainReport>("blank");
    press("btnClose", ViewSignal::TYPE_BTN_CLOSE);
    press("btnOk", ViewSignal::TYPE_BTN_CONTINUE);
    signal.dispatch(ViewSignal::TYPE_ADDED_TO_STAGE);
}

void QuickFarmView::setData(const QuickFarmVO& result, int vip, const tables::TBLVIPDetailVO& row)
{
    _report->show(GainReport::kills(result, "\t\t\t"), GainReport::gains(result, vip, row));
}

void QuickFarmView::reset()
{
    _report->show("", GainReport::line("等待快速战斗结束..."));
}

void QuickFarmMediator::initialize()
{
    _signal->add(this, &QuickFarmMediator::onFarm);
}

void QuickFarmMediator::onView(int code, const Payload&)
{
    if (code == ViewSignal::TYPE_BTN_CLOSE) return _panels->close(ui::UILayerSignal::TYPE_SHOW_QUICK_FARM);
    if (code == ViewSignal::TYPE_BTN_CONTINUE) _signal->dispatch(FarmSignal::TYPE_QUICK_FARM);
}

void QuickFarmMediator::onFarm(int code, const Payload&)
{
    // Waits for this signal and not for the button press, so the old result stays visible if the
    // player declines the price.
    if (code == FarmSignal::TYPE_QUICK_FARM_SENT) return view->reset();
    const int vip = _player->vip->vip();
    // Reads the model's own record, which quickFarmReturn() has filled before dispatching. The VIP
    // level is the one at the arrival of the result.
    if (code == FarmSignal::TYPE_QUICK_FARM_RESULT) view->setData(_model->quickFarmVO, vip, *_levels->getVipDetail(vip));
}

}
