#include "game/features/offline/OfflineBattleVO.h"

namespace game::offline
{

using engine::Record;

void OfflineBattleVO::parser(const Record& record)
{
    exp = record["exp"].finite().value_or(0);
    coin = record["coin"].finite().value_or(0);
    mapId = record["mapId"].integer();
    farmCount = record["farmCount"].integer();
    for (size_t i = 0; i < arrKillNums.size(); ++i) arrKillNums[i] = record["killNums"].at(i + 1).integer();
    for (const Record& item : record["items"].items())
        if (item["itemCount"].integer() > 0) arrItem.emplace_back(std::make_unique<BagVO>())->parse(item);
}

}
