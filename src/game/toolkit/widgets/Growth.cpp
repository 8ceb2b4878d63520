/*
 * Multiplies each gain by the number of steps and writes the products into numbered labels. A
 * missing label is skipped but still uses up its number, so the other lines keep their places.
 */
#include "game/toolkit/widgets/Growth.h"

#include "engine/base/Text.h"
#include "engine/controls/Label.h"
#include "game/toolkit/ui/CindralUIParser.h"

namespace game::widgets
{

using namespace engine;

void Growth::write(Control& panel, int mainProp, int64_t steps) const
{
    static constexpr const char* MAIN[] = {"力量", "敏捷", "智力"};
    // A main attribute outside 1 to 3 has no name, which clears "prop1". A gain of 3 over 12 steps
    // is written as +36.
    const std::pair<const char*, int> lines[] = {{mainProp >= 1 && mainProp <= 3 ? MAIN[mainProp - 1] : nullptr, main},
                                                 {"耐力", endurance},
                                                 {"攻速", speed},
                                                 {"攻击下限", attackMin},
                                                 {"攻击上限", attackMax}};
    for (int n = 0; const auto& [name, each] : lines)
        if (auto* label = ui::CindralUIParser::get<Label>(&panel, text("prop", ++n)))
            label->setText(name ? text(name, " +", each * steps) : "");
}

}
