/*
 * Builds the report as a string of paragraphs; kills() and gains() pass each entry to line(),
 * which gives all of them the same style.
 */
#include "game/features/offline/GainLines.h"

#include "engine/base/Log.h"
#include "game/mirror/state/BagVO.h"
#include "game/services/core/HTMLFormatting.h"
#include "game/services/core/StringFormatting.h"
#include "game/services/tables/PlayerTables.h"

namespace game::offline
{

using engine::text;

std::string GainLines::line(const std::string& name, const std::string& value)
{
    return HTMLFormatting::pNode(name + value, "f16_#19e119_ld6_fwb_tac_ls1");
}

// The order of counts is fixed: normal, elite, then boss monsters. The last two entries carry
// their number in the name and leave the value empty.
std::string GainLines::kills(const std::array<int, 3>& counts)
{
    return line("击杀统计: ", text("普通怪×", counts[0])) + line(text("\t\t精英怪×", counts[1])) + line(text("\t\t首领怪×", counts[2]));
}

// The bonus is only printed beside the amounts, not added to them, and `row` should belong to the
// level in `vip`, as both appear in one line.
std::string GainLines::gains(double exp, double coin, const std::vector<std::unique_ptr<BagVO>>& items, int vip,
                             const tables::TBLVIPDetailVO& row)
{
    const auto bonus = [vip](double part) { return text(" (VIP", vip, "加成", StringFormatting::formatPercentage(part), ")"); };
    std::string lines = line("经验 × ", text(exp, bonus(row.expAddition))) + line("银币 × ", text(coin, bonus(row.coinAddition)));
    for (const auto& item : items) lines += line(std::string(item->tbl->getName()) + " × ", text(item->itemCount()));
    return lines;
}

}
