/*
 * Writes the details of one piece of equipment into labels that are looked up by name. One lambda
 * finds and fills a label, the other joins a green caption to a value in the caller's colour.
 */
#include "game/toolkit/widgets/EquipmentLines.h"

#include "engine/base/Log.h"
#include "engine/controls/Label.h"
#include "game/mirror/state/BagVO.h"
#include "game/mirror/state/PlayerType.h"
#include "game/services/core/HTMLFormatting.h"
#include "game/toolkit/tips/ItemFormatting.h"
#include "game/toolkit/ui/CindralUIParser.h"
#include "game/toolkit/ui/ControlFactory.h"

namespace game::widgets
{

using namespace engine;

void writeEquipmentLines(Control& box, const BagVO& piece, const std::string& limitColour, const std::string& scoreColour)
{
    // The labels keep their former text then. The lines below need the piece's item and table row.
    if (piece.empty()) return;
    const auto write = [&](const char* name, const std::string& line, bool html) {
        auto* label = dynamic_cast<Label*>(ui::CindralUIParser::getControlByName(&box, name));
        // A missing control and one that is no Label both end here; the remaining lines are still
        // written.
        if (!label) return Log::error("layout: ", box.name(), " has no label ", name);
        if (html) label->setFormat(ui::ControlFactory::labelTextRendererFactory());
        label->setText(line);
    };
    const auto captioned = [](const char* caption, const std::string& value, const std::string& colour) {
        return HTMLFormatting::spanNode(caption, "f14_#00ff00") + HTMLFormatting::spanNode(value, "f14_" + colour);
    };
    const size_t pos = piece.item()->pos();
    write("itemName", std::string(piece.tbl->getName()), false);
    write("itemLevel", text("Lv.", piece.level()), false);
    write("itemQuality", tips::ItemFormatting::getQualityName(piece.quality()), true);
    // A position outside the table falls back to entry 0. A negative one would turn into a huge
    // size_t and fall back too.
    write("itemType", ItemType::EQUIPMENT_TYPE_NAME[pos < ItemType::EQUIPMENT_TYPE_NAME.size() ? pos : 0], false);
    write("itemLimit", captioned("职业：", PlayerType::PROFESSION_NAME(piece.tbl->getProfession()), limitColour), true);
    write("itemScore", captioned("评分：", text(piece.gearScore()), scoreColour), true);
}

}
