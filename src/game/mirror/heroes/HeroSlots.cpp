/*
 * Tracks what fills a hero's equipment and rune slots and what could fill them next. The owner
 * hands in new values through update(), setCompose() and setId(); these store or look up the cells
 * and rows before they announce, so that listeners read a complete slot.
 */
#include "game/mirror/heroes/HeroSlots.h"

#include "game/mirror/recipes/ComposeModel.h"
#include "game/mirror/state/BagCells.h"
#include "game/services/tables/ItemTables.h"

namespace game::heroes
{

HeroEquipmentVO::HeroEquipmentVO() : _compose(this) {}
HeroEquipmentVO::~HeroEquipmentVO() = default;

void HeroEquipmentVO::update(int worn, int item, int level, int needCount, BagVO* cell)
{
    id = worn;
    itemId = item;
    itemLevel = level;
    itemNeedCount = needCount;
    setItemVO(cell);
}

void HeroEquipmentVO::setItemVO(BagVO* cell)
{
    _itemVO = cell;
    changed(VOSignal::TYPE_ITEM_CHANGE);
}

void HeroEquipmentVO::setCompose(recipes::ComposeVO* recipe)
{
    if (recipe == compose()) return;
    _compose = recipe;
    pieceDue = 0;
    changed(VOSignal::TYPE_HERO_EQUIP_ITEM_CHANGE);
}

void HeroEquipmentVO::changed(int code)
{
    if (!canSendCompose()) pieceDue = 0; // the piece has come, or no tap can compose it again before there is new material
    VOBase::changed(code);
}

bool HeroEquipmentVO::canSendCompose() const
{
    return !id && !canReplace() && compose() && compose()->canCompose();
}

int RuneVO::level() const
{
    return !_id ? 0 : tbl ? tbl->runeLevel : std::numeric_limits<int>::max();
}

void RuneVO::setId(int id)
{
    // 0 passes even if it repeats: a new slot starts at 0 and still needs its `next` row.
    if (id == _id && id) return;
    _id = id;
    tbl = id ? _runes->getItem(id) : nullptr;
    bagvo = _cells->getItemsByTypeId(tbl->id);
    const bool canRise = id ? tbl && tbl->runeLevel < MAX_LEVEL : true;
    // An empty slot reads level 0 and so gets the level 1 rune; level 11, or a worn rune without a
    // row, gets none.
    next = canRise ? _runes->getItemByPosAndLevel(pos, tbl->runeLevel + 1) : nullptr;
    changed(VOSignal::TYPE_HERO_RUNE_ID_CHANGED);
}

}
