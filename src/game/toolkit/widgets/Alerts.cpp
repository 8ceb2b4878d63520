/*
 * Builds the alerts that may lead to the recharge panel. The plain-text offers wrap their texts
 * with paragraph() and hand two variants to offerRechargeHtml(), which alone chooses between them
 * and attaches the answer.
 */
#include "game/toolkit/widgets/Alerts.h"

#include "game/services/core/HTMLFormatting.h"
#include "game/services/tables/TipTables.h"
#include "game/toolkit/ui/UILayerSignal.h"

namespace game::widgets
{

void Alerts::offerRechargeHtml(const std::string& html, const std::string& htmlWhileClosed)
{
    if (tables::StcASConfigModel::isClose(tables::ASConfigType::TYPE_RECHARGE_DEAD_LINE)) return AlertMsg::show(htmlWhileClosed);
    auto* panels = &engine::Injector::current().get<ui::UILayerSignal>();
    // The answer keeps a bare pointer to the signal, so the UILayerSignal must live at least as
    // long as the alert.
    AlertMsg::show(html, {panels, [panels](bool) { panels->open(ui::UILayerSignal::TYPE_SHOW_RECHARGE); }});
}

std::string Alerts::paragraph(const std::string& text)
{
    return HTMLFormatting::pNode(text, "f16_#5a2e13_ld6_fwb_tac_ls1");
}

void Alerts::offerRecharge(const std::string& text, const std::string& question)
{
    offerRechargeHtml(paragraph(text) + paragraph(question), paragraph(text));
}

void Alerts::offerRechargeOr(const std::string& textWithQuestion, const std::string& textWhileClosed)
{
    offerRechargeHtml(paragraph(textWithQuestion), paragraph(textWhileClosed));
}

}
