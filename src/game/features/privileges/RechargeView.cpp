/*
 * Draws the VIP progress and eight offer cells, and reports a press with the offer's id. Handlers
 * are attached once in addToStage(), while showOffer() may change a cell's offer at any later time
 * through _offers.
 */
#include "game/features/privileges/RechargeView.h"

#include "engine/base/Text.h"
#include "engine/controls/ProgressBar.h"
#include "game/features/privileges/VipProgress.h"
#include "game/services/tables/PlayerTables.h"
#include "game/toolkit/ui/ControlFactory.h"

namespace game::privileges
{

using namespace engine;

static std::string cellName(size_t cell)
{
    // Cells count from 0 in the code but from 1 in the document: cell 0 is floorboard.button1 and
    // cell 7 is floorboard.button8.
    return text("floorboard.button", cell + 1);
}

void RechargeView::addToStage()
{
    build("recharge");
    for (const char* membership : {"button_diamond", "scr171832"}) // sold elsewhere; not every document has them
        if (has(membership)) get(membership)->setVisible(false);
    press("btnclose", ViewSignal::TYPE_BTN_CLOSE);
    press("button_vip", ViewSignal::TYPE_BTN_VIP);
    // Each handler keeps only the cell number and looks up the id when pressed, so it follows
    // later changes of the offer.
    for (size_t cell = 0; cell < CELLS; ++cell)
        get<Button>(cellName(cell))->triggered.add(this, [this, cell](Button&) {
            signal.dispatch(ViewSignal::TYPE_BTN_RECHARGE, _offers[cell]);
        });
    signal.dispatch(ViewSignal::TYPE_ADDED_TO_STAGE);
}

void RechargeView::showProgress(const VipProgress& progress)
{
    write("diffValue", text(progress.missing));
    write("next_vip_level", text(progress.next));
    write("progressbar_text", progress.text());
    ui::ControlFactory::barIn(*get("scr135648")).setValue(progress.share());
}

void RechargeView::showOffer(size_t cell, const tables::TBLRechargeVO* offer, bool bought)
{
    const std::string name = cellName(cell);
    get(name)->setVisible(offer);
    // A hidden cell keeps its former id and texts until another offer overwrites them.
    if (!offer) return;
    _offers.at(cell) = offer->id;
    write(name + ".button1_rebate", text(offer->goldCount));
    write(name + ".button1_rmb", text(offer->RMBNeed, "元"));
    // firstRes appears only for a recommended offer that has not been bought yet; otherwise
    // normalRes is used.
    picture(name + ".scrshougou", std::string("panels/newrecharge/") + (offer->recommend && !bought ? offer->firstRes : offer->normalRes));
}

}
