/*
 * Decides whether an exchange tab shows: "0" admits every host, other values must contain the
 * current one.
 */
#include "game/tables/TradeTables.h"

#include "game/core/Core.h"
#include "game/tables/HostList.h"

namespace game::tables
{

bool TBLItemExchangeVO::getCanShowTab() const
{
    return showTabs == "0" || hasHost(showTabs, Core::params.hostId);
}

}
