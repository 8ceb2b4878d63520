/*
 * Finds the largest bag limit among the VIP rows, at least 0.
 */
#include "game/services/tables/PlayerTables.h"

#include <algorithm>

namespace game::tables
{

int StcVIPDetailModel::getMaxBagNum()
{
    int most = 0;
    for (const auto& row : rows()) most = std::max(most, row.bagNumLimit);
    return most;
}

}
