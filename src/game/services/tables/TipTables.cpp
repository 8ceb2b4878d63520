/*
 * Looks up rows by key and falls back on a fixed text or the caller's choice.
 */
#include "game/services/tables/TipTables.h"

namespace game::tables
{

std::string StcUITipsModel::getItemDesc(Id index)
{
    const auto row = getItem(index);
    return row ? row->desc : "臣妾也不知道显示什么 !";
}

bool StcASConfigModel::opened(int feature, bool withoutRow)
{
    const auto row = getItem(feature);
    return row ? row->isOpen == 1 && row->openTime <= serverDay() : withoutRow;
}

bool StcASConfigModel::closed(int feature)
{
    const auto row = getItem(feature);
    // While serverDay() is NaN, a feature with isOpen 1 is neither opened nor closed.
    return row && (row->isOpen == 0 || row->openTime > serverDay());
}

}
