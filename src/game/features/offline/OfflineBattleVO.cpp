/*
 * Reads the common gains through the base class, then the map and battle count.
 */
#include "game/features/offline/OfflineBattleVO.h"

namespace game::offline
{

void OfflineBattleVO::parser(const engine::Record& record)
{
    FarmGainsVO::parser(record);
    mapId = record["mapId"].integer();
    farmCount = record["farmCount"].integer();
}

}
