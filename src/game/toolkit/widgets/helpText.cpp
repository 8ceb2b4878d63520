/*
 * Looks up the description of one tip row in the current injector's table model and wraps it in a
 * span with the given style.
 */
#include "game/toolkit/widgets/helpText.h"

#include "engine/base/Injector.h"
#include "game/services/core/HTMLFormatting.h"
#include "game/services/tables/TipTables.h"

namespace game::widgets
{

std::string helpText(int row, const std::string& style)
{
    return HTMLFormatting::spanNode(engine::Injector::current().get<tables::StcUITipsModel>().getItemDesc(row), style);
}

}
