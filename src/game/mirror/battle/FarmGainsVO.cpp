/*
 * Reads the farm's earnings from a record: experience, coins and kills replace the former values,
 * while items are appended, so several records add up their items until clear().
 */
#include "game/mirror/battle/FarmGainsVO.h"

namespace game::battle
{

using engine::Record;

void FarmGainsVO::parser(const Record& record)
{
    exp = record["exp"].finite().value_or(0);
    coin = record["coin"].finite().value_or(0);
    // The record counts its entries from 1, the array from 0.
    for (size_t i = 0; i < arrKillNums.size(); ++i) arrKillNums[i] = record["killNums"].at(i + 1).integer();
    for (const Record& item : record["items"].items()) {
        auto cell = std::make_unique<BagVO>();
        cell->parse(item);
        if (cell->itemCount() > 0) arrItem.push_back(std::move(cell)); // an item of an unknown kind counts 0
    }
}

void FarmGainsVO::clear()
{
    exp = coin = 0;
    arrKillNums = {};
    arrItem.clear();
}

}
