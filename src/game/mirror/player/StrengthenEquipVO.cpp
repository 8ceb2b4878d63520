/*
 * Prices polishing and refining for the piece of equipment in one bag cell or slot, and keeps the
 * list of its locked properties. setBagVO has to come first, as it sets the item and the value
 * ranges that the refining methods read. Both prices are built by priceOf from a table row, which
 * pairs cells of the bag with the counts needed. When the item reports new properties, onItem
 * trims the locks and passes the news on.
 */
#include "game/mirror/player/StrengthenEquipVO.h"

#include "engine/base/Text.h"
#include "game/mirror/player/PlayerRecords.h"
#include "game/mirror/state/BagCells.h"
#include "game/services/tables/ItemTables.h"
#include "game/services/tables/PlayerTables.h"
#include "game/services/tables/TradeTables.h"

namespace game::player
{

using namespace engine;

static constexpr int QUALITY = ItemType::ITEM_QUALITY_6;

bool StrengthenEquipVO::Price::materialsHeld() const
{
    // An unused material has a null cell and passes, so a price without materials counts as held.
    // The coins are not looked at here.
    return std::ranges::all_of(materials, [](const Material& m) { return !m.cell || m.cell->itemCount() >= m.count; });
}

bool StrengthenEquipVO::accepts(const BagVO* cell)
{
    return cell && cell->exist() && cell->type() == ItemType::ITEM_TYPE_PLAYER && cell->quality() == QUALITY;
}

void StrengthenEquipVO::setBagVO(BagVO& cell)
{
    // The same cell can hold another item later, so both must match before the work is skipped.
    if (&cell == bagVO() && cell.item() == _item) return;
    _bagVO = &cell;
    _item = cell.item();
    vipVO = _vip->tbl;
    _ranges = _values->getItem(cell.level());
}

void StrengthenEquipVO::onItem(int code)
{
    if (code != VOSignal::TYPE_ITEM_PLAYER) return;
    // The player may have locked a property, while the reply was on its way, that the item has now lost.
    std::erase_if(_locks, [this](const std::string& key) { return !_item->getAdditionalByKey(key); });
    // Sent after the locks are trimmed, so a listener that reads them now finds no key that the
    // item has lost.
    changed(VOSignal::TYPE_STRENGHTEN_ADD_PROP_CHANGE);
}

const Properties& StrengthenEquipVO::properties() const
{
    // The method returns a reference, so the empty list for "no item" must outlive the call.
    static const Properties NONE;
    return _item ? _item->additional() : NONE;
}

double StrengthenEquipVO::maximum(const PropertyVO& property) const
{
    return _ranges->getMinAndMax(property.key).max;
}

// In a range of 100 to 300, a value of 250 leaves 50 / 200 = 0.25. Equal ends would divide by
// zero; they give NAN, which the callers filter out with isfinite.
double StrengthenEquipVO::shareLeft(const PropertyVO& property) const
{
    const auto [min, max] = _ranges->getMinAndMax(property.key);
    return max > min ? (max - property.value) / (max - min) : NAN;
}

StrengthenEquipVO::Price StrengthenEquipVO::priceOf(const auto& row) const
{
    const auto material = [this](int typeId, int count) { return Price::Material{_cells->getItemsByTypeId(typeId), count}; };
    return {{material(row.needItem1TypeId, row.needItem1Num), material(row.needItem2TypeId, row.needItem2Num),
             material(row.needItem3TypeId, row.needItem3Num), material(row.needItem4TypeId, row.needItem4Num)},
            double(row.costCoin)};
}

// --- Polishing ---

bool StrengthenEquipVO::isPropLock(std::string_view key) const
{
    return std::ranges::find(_locks, key) != _locks.end();
}

// A key that is locked already returns "" before the limits are checked. With a VIP limit of 2 the
// third lock is refused, as 2 >= 2.
std::string StrengthenEquipVO::addLockProp(std::string_view key)
{
    constexpr int BY_QUALITY = QUALITY - 2;
    if (isPropLock(key)) return {};
    if (int(_locks.size()) >= vipVO->rebuiltLockCount) return "提升VIP等级可锁定更多属性";
    if (int(_locks.size()) >= BY_QUALITY) return text("当前装备最多可锁定", BY_QUALITY, "条属性");
    _locks.emplace_back(key);
    return {};
}

void StrengthenEquipVO::removeLockProp(std::string_view key)
{
    std::erase(_locks, key);
}

std::optional<StrengthenEquipVO::Price> StrengthenEquipVO::polishPrice() const
{
    // Tries the row for the present number of locks first, then falls back to the row for none.
    for (const int locks : {int(_locks.size()), 0})
        if (const auto row = _polishRows->getItem(QUALITY, locks)) return priceOf(*row);
    return {};
}

// --- Refining ---

std::optional<StrengthenEquipVO::Price> StrengthenEquipVO::refinePrice(const PropertyVO* property) const
{
    const auto row = _refineRows->getItem(QUALITY);
    const double steps = property ? std::ceil(shareLeft(*property) / row->basePercent) : 0;
    if (!row || !std::isfinite(steps) || (property && steps <= 0)) return {};
    Price price = priceOf(*row);
    // Only the coins grow with the steps, the materials do not. A share left of 0.25 at a
    // basePercent of 0.1 gives ceil(2.5) = 3 steps, so 200 coins become 600.
    price.coins *= steps;
    return price;
}

double StrengthenEquipVO::getRefineProgress() const
{
    // A property at 250 in a range of 100 to 300 adds 0.75. One without a range adds nothing, yet
    // the sum is still divided by 5.
    double fifths = 0;
    for (const PropertyVO& property : properties())
        if (const double left = shareLeft(property); std::isfinite(left)) fifths += 1 - left;
    return fifths / 5;
}

}
