/*
 * Checks an offer's showTabs against the current host id; "0" passes without the check.
 */
#include "game/services/tables/TradeTables.h"

#include "game/services/core/Core.h"
#include "game/services/tables/HostList.h"

namespace game::tables
{

bool TBLItemExchangeVO::getCanShowTab() const
{
    return showTabs == "0" || hasHost(showTabs, Core::params.hostId);
}

}
