/*
 * Reads a profession's fighter data and keeps what it wears. The twelve cells live as long as
 * their owner and just change their items, so a pointer to a cell outlasts a change of equipment,
 * while a piece taken off lives on with whoever shares it.
 */
#include "game/mirror/player/ProfessionVO.h"

namespace game::player
{

using engine::Record;

void ProfessionVO::keys(Keys& k)
{
    NPCVO::keys(k);
    k("charId", charId)("openId", openId)("hostId", hostId)("userId", userId);
    k("profession", profession, [this](int number) { profession = number ? number : profession; }); // 0 stands for the one in use
    k("luckyCard", luckyCard)("volcanoChip", volcanoChip)("skinId", skinId);
}

void ProfessionVO::parse(const Record& record)
{
    NPCVO::parse(record);
    changed(VOSignal::TYPE_PROFESSION_PROPERTY_CHANGE);
}

ProfessionEquipmentVO::ProfessionEquipmentVO()
{
    // Positions count from 1, so the cell at index 0 is slot 1.
    for (int pos = 0; BagVO & cell : vecEquip) cell.equipPos = ++pos;
}

BagVO* ProfessionEquipmentVO::getEquipItemByPos(int pos)
{
    return pos >= 1 && pos <= int(vecEquip.size()) ? &vecEquip[size_t(pos - 1)] : nullptr;
}

void ProfessionEquipmentVO::parse(const Record& equips)
{
    // Slots that the record does not name keep their items.
    for (const Record& record : equips.items()) {
        BagVO* cell = getEquipItemByPos(record["info"]["pos"].integer());
        if (!cell) continue;
        // A record without a usable id counts as the same piece. If 501 is worn, a record of 501
        // changes it in place, and one of 502 replaces it.
        if (cell->exist() && cell->itemId() == record["itemId"].finite().value_or(cell->itemId())) {
            cell->parse(record);
        } else { // another piece comes as another object: holders of the old one keep it
            BagVO other;
            other.parse(record);
            // If the record yields no item, the worn piece stays.
            if (other.exist()) cell->changeItem(other.share());
        }
    }
}

std::shared_ptr<ItemVO> ProfessionEquipmentVO::changeItem(int pos, std::shared_ptr<ItemVO> item)
{
    BagVO* cell = getEquipItemByPos(pos);
    if (!cell) return nullptr;
    // Shared before the cell changes, so that the old piece survives to be returned. A null item
    // empties the slot.
    auto worn = cell->share();
    if (item) item->inUse = 1;
    cell->changeItem(std::move(item));
    return worn;
}

void ProfessionEquipmentVO::clearForLogout()
{
    for (BagVO& cell : vecEquip) cell.changeItem(nullptr);
}

}
