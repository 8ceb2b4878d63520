/*
 * Lets a cell answer for its item, or for the item type alone when it is empty. Both parse() and
 * changeItem() go through take() and copyFromItem(); only changeItem() announces the swap itself.
 * What copyFromItem() stored stays behind when the item goes, which is how an empty cell still
 * knows its type and table row.
 */
#include "game/mirror/state/BagVO.h"

#include "engine/base/Log.h"
#include "game/services/tables/ItemTables.h"
#include "game/services/tables/STCDataGet.h"

namespace game
{

static int cells = 0;

// itemId() turns the key into a negative id for an empty cell: key 4 gives -5.
BagVO::BagVO() : key(cells++) {}

void BagVO::setTypeId(int typeId)
{
    _typeId = typeId;
    if (!tbl) tbl = engine::Injector::current().get<tables::STCDataGet>().getItemByID(typeId);
}

void BagVO::setItemCount(int count)
{
    if (_item) {
        _itemCount = count;
        _item->itemCount = count; // announces the change
    } else if (count != _itemCount) {
        _itemCount = count;
        changed(VOSignal::TYPE_ITEM_COUNT);
    }
}

int BagVO::type() const
{
    if (_item) return _item->type;
    const tables::TBLVO* row = tbl;
    if (dynamic_cast<const tables::TBLItemConsumeVO*>(row)) return ItemType::ITEM_TYPE_CONSUME;
    if (dynamic_cast<const tables::TBLItemHeroVO*>(row)) return ItemType::ITEM_TYPE_HERO;
    if (dynamic_cast<const tables::TBLItemPlayerVO*>(row)) return ItemType::ITEM_TYPE_PLAYER;
    // Without a table row each cast gives null, so the kind is 0.
    return dynamic_cast<const tables::TBLItemRuneVO*>(row) ? ItemType::ITEM_TYPE_RUNE : 0;
}

void BagVO::setLock(int lock)
{
    if (_item) _item->isLock = lock;
}

void BagVO::parse(const engine::Record& record)
{
    const int type = record["type"].integer();
    // An item of the same kind is updated in place, so a shared cell that holds the same object
    // sees the new values too.
    if (!_item || _item->type != type) {
        auto item = VOFactory::createItem(type);
        if (!item) return engine::Log::warning("item record of unknown kind ", type, " skipped");
        take(std::move(item));
    }
    _item->parse(record);
    copyFromItem();
}

void BagVO::changeItem(std::shared_ptr<ItemVO> item)
{
    take(std::move(item));
    if (_item) copyFromItem();
    changed(VOSignal::TYPE_BAG_ITEM_CHANGE);
}

void BagVO::take(std::shared_ptr<ItemVO> item)
{
    // The pointer must be read before the move leaves `item` null. The former item is still held
    // by _item at this point.
    _followedItem = item.get();
    _item = std::move(item);
}

void BagVO::copyFromItem()
{
    _typeId = _item->typeId;
    _quality = _item->quality;
    equipPos = _item->pos();
    tbl = _item->tbl;
}

}
