/*
 * Formats the results of the idle farm as HTML lines and shows them in a scrolling column. The
 * static functions only build strings, of the kind that show() puts into the two labels above and
 * below the divider.
 */
#include "game/toolkit/widgets/GainReport.h"

#include "engine/base/Text.h"
#include "engine/controls/Label.h"
#include "game/mirror/battle/FarmGainsVO.h"
#include "game/services/core/HTMLFormatting.h"
#include "game/services/core/StringFormatting.h"
#include "game/services/tables/PlayerTables.h"
#include "game/toolkit/ui/ControlFactory.h"
#include "game/toolkit/ui/SeparateWithText.h"

namespace game::widgets
{

using namespace engine;

std::string GainReport::line(const std::string& name, const std::string& value)
{
    return HTMLFormatting::pNode(name + value, "f16_#19e119_ld6_fwb_tac_ls1");
}

std::string GainReport::kills(const battle::FarmGainsVO& report, const char* indent)
{
    // The binding relies on exactly three counts in this order.
    const auto [ordinary, elites, chiefs] = report.arrKillNums;
    // The first line carries the heading; the other two start with the indent in its place.
    return line("击杀统计: ", text("普通怪×", ordinary)) + line(text(indent, "精英怪×", elites)) + line(text(indent, "首领怪×", chiefs));
}

std::string GainReport::gains(const battle::FarmGainsVO& report, int vip, const tables::TBLVIPDetailVO& row)
{
    // The level is only printed, while the percentages come from `row`, so `vip` and `row` must
    // belong together. The bonus is named but not added: experience and coins appear as the report
    // has them.
    const auto bonus = [vip](double part) { return text(" (VIP", vip, "加成", StringFormatting::formatPercentage(part), ")"); };
    std::string lines =
        line("经验 × ", text(report.exp, bonus(row.expAddition))) + line("银币 × ", text(report.coin, bonus(row.coinAddition)));
    for (const auto& item : report.arrItem) lines += line(item->item()->eName() + " × ", text(item->itemCount()));
    return lines;
}

GainReport::GainReport()
{
    setLayout({.kind = Layout::COLUMN, .gap = 10, .align = Align::CENTRE});
    // The order in which the children are added is their order in the column.
    _battles = add(ui::ControlFactory::labelFactory());
    make<ui::SeparateWithText>("累计收益")->setWidth(420);
    _earned = add(ui::ControlFactory::labelFactory());
}

void GainReport::show(const std::string& battles, const std::string& earned)
{
    // The width is read at this moment, so the report needs its size before show() is called.
    for (Label* lines : {_battles, _earned}) lines->setWidth(width());
    _battles->setText(battles);
    _earned->setText(earned);
}

}
