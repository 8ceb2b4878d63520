/*
 * Follows one growth line and looks up price, bonuses and material when its level changes.
 * changed() does the lookup before passing the signal on, so listeners read the rows of the new
 * level.
 */
#include "game/mirror/growth/PlaceStrengthenVO.h"

#include "engine/base/Log.h"
#include "game/mirror/state/BagCells.h"
#include "game/services/tables/GrowUpTables.h"

namespace game::growth
{

void PlaceStrengthenVO::bind(player::GrowUpVO& line)
{
    // The id must be set first: the level set through onLine() leads to findRows(), which looks
    // the rows up by it.
    growUpID = line.growUpId;
    _growUpVO = &line;
    onLine(VOSignal::TYPE_GROW_UP_LEVEL);
}

void PlaceStrengthenVO::onLine(int code)
{
    constexpr int HIGHEST = 1'000'000; // twelve of them add up within an int
    if (code == VOSignal::TYPE_GROW_UP_LEVEL) level = std::clamp(_growUpVO->level(), 0, HIGHEST);
}

bool PlaceStrengthenVO::canUpgrade(int64_t spent) const
{
    // With 10 held and 6 spent elsewhere, a price of 4 can just be paid.
    return base && itemVO() && itemVO()->itemCount() - spent >= base->itemNum;
}

void PlaceStrengthenVO::changed(int code)
{
    if (code == level.code()) findRows();
    VOBase::changed(code);
}

void PlaceStrengthenVO::findRows()
{
    base = _costs->getItemVO(growUpID, level());
    player = level() > 0 ? _bonuses->getItemVO(growUpID, level()) : nullptr; // the table gives level 0 the bonus of level 1
    playerNext = _bonuses->getItemVO(growUpID, level() + 1);
    if (!playerNext) playerNext = player;
    if (!base) return engine::Log::info("StrengthenPlaceVO.level: line ", growUpID, " has no price at ", level());
    _itemVO = _cells->getItemsByTypeId(base->itemId);
    changed(VOSignal::TYPE_PLACE_STRENGTHEN_ITEM_CHANGE);
}

}
