#include "game/mirror/battle/FarmGainsVO.h"

namespace game::battle
{

using engine::Record;

void FarmGainsVO::parser(const Record& record)
{
    exp = record["exp"].finite().value_or(0);
    coin = record["coin"].finite().value_or(0);
    for (size_t i = 0; i < arrKillNums.size(); ++i) arrKillNums[i] = record["killNums"].at(i + 1).integer();
    for (const Record& item : record["items"].items())
        if (item["itemCount"].integer() > 0) arrItem.emplace_back(std::make_unique<BagVO>())->parse(item);
}

void FarmGainsVO::clear()
{
    exp = coin = 0;
    arrKillNums = {};
    arrItem.clear();
}

}
