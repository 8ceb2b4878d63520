/*
 * Keeps the player's bag in step with the server and sends the requests to use, lock, decompose
 * and wear items. _cells holds every item, _arrItems is the ordered list within the capacity with
 * _listed as its set of members, and two indexes follow equipment and runes. Items enter through
 * place(), mostly by way of take(). An emptied cell stays in the list as a gap until it is reused
 * or the bag is put in order.
 */
#include "game/mirror/bag/BagModel.h"

#include "engine/base/Log.h"
#include "game/mirror/bag/BagSignal.h"
#include "game/mirror/player/DailyRecords.h"
#include "game/mirror/player/PlayerModel.h"
#include "game/mirror/player/PlayerSignal.h"
#include "game/mirror/player/PlayerVO.h"
#include "game/mirror/state/BagCells.h"
#include "game/mirror/state/PlayerType.h"
#include "game/mirror/state/SettingVO.h"
#include "game/services/network/GatewayReqSignal.h"
#include "game/services/network/SessionSignal.h"
#include "game/services/tables/ItemTables.h"
#include "game/services/tables/PlayerTables.h"
#include "game/services/tables/StcConstDefineModel.h"

namespace game::bag
{

using engine::Payload;
using engine::Record;
using network::GatewayReqSignal;

void BagModel::initialize()
{
    _playerItems.signal.add(this, &BagModel::onPlayerItem);
    _runeItem.signal.add(this, &BagModel::onRune);
    // A newly worn piece changes how the bag's items for that slot compare, so those items are
    // rated again.
    _playerSignal->add(this, [this](int code, const Payload& slot) {
        if (code == player::PlayerSignal::TYPE_EQUIPMENT_CHANGE) _playerItems.recalculation(*slot.as<BagVO>());
    });
    // The level decides what can be worn, so reaching a new one can make a bag item the better
    // choice although no item has changed.
    _player->expValue.signal.add(this, [this](int code, const Payload&) {
        if (code == VOSignal::TYPE_LEVEL) updatePlayerEquipmentReplaceState();
    });
    // A larger bag may have room for items that are held but not yet listed.
    _player->signal.add(this, [this](int code, const Payload&) {
        if (code == VOSignal::TYPE_BAG_COUNT) fillFreeCells();
    });
}

void BagModel::onPlayerItem(int code, const Payload& cell)
{
    // Within changeMany() the comparison waits for the end, but the signal for the single item
    // still goes out.
    if (!_changingMany) updatePlayerEquipmentReplaceState();
    _signal->dispatch(code, cell);
}

void BagModel::onRune(int code, const Payload& cell)
{
    _signal->dispatch(code, cell);
}

// --- Contents ---

int BagModel::capacity() const
{
    return std::max(Record(_player->bagCount()).integer(), 0); // 0 while it is not known
}

int BagModel::useItemsCount() const
{
    return int(std::ranges::count_if(_arrItems, &BagVO::exist));
}

bool BagModel::isFull(int capacity) const
{
    // -1 stands for the bag's own capacity. While that is unknown it counts as 0, so even an empty
    // bag is reported full.
    return (capacity == -1 ? this->capacity() : capacity) <= useItemsCount();
}

bool BagModel::hasRoomFor(int cells, const char* refusal)
{
    // Needing no cell passes even in an overfull bag. Otherwise refuse() shows the text and
    // supplies the false.
    return cells < 1 || remainItemsCount() >= cells || refuse(refusal);
}

bool BagModel::hasRoomReserved(int cells, const char* mark)
{
    return hasRoomFor(cells, ("请预留至少" + std::to_string(cells) + "格背包空位" + mark).c_str());
}

BagModel::Cells BagModel::getHeroUpgradeItems()
{
    // The result has one entry for each potion, in this order. The last id breaks the sequence, so
    // the ids are listed and not calculated.
    const std::pair<int, double> potions[] = {{890001, _constants->ExpPotion1ExpValue()},
                                              {890002, _constants->ExpPotion2ExpValue()},
                                              {890003, _constants->ExpPotion3ExpValue()},
                                              {890004, _constants->ExpPotion4ExpValue()},
                                              {810071, _constants->ExpPotion5ExpValue()}};
    Cells cells;
    for (const auto& [typeId, experience] : potions) {
        cells.push_back(_cells->getItemsByTypeId(typeId));
        cells.back()->addExpValue = experience;
    }
    return cells;
}

// The cells of the index that `passes` accepts, the one with the greatest `size` first.
static BagModel::Cells best(const BagIndex& index, auto&& passes, auto&& size)
{
    BagModel::Cells cells;
    for (const auto& [key, cell] : index.dicBagVO)
        if (passes(*cell)) cells.push_back(cell);
    // Stable, so cells of equal size stay in the order of their keys.
    std::ranges::stable_sort(cells, std::greater(), size);
    return cells;
}

BagModel::Cells BagModel::getEquipmentsByPosAndProfession(const BagVO& slot, int profession) const
{
    const int level = _player->expValue.level();
    const auto fits = [&](const BagVO& cell) { return cell.equipPos == slot.equipPos && BagPlayerItems::canWear(cell, profession, level); };
    return best(_playerItems, fits, &BagVO::gearScore);
}

BagModel::Cells BagModel::getAllPlayerEquipment() const
{
    const auto fits = [](const BagVO& cell) { return cell.quality() == ItemType::ITEM_QUALITY_6 && cell.level() >= 70; };
    return best(_playerItems, fits, &BagVO::gearScore);
}

static const tables::TBLItemRuneVO& runeRow(const BagVO& cell)
{
    const tables::TBLVO* row = cell.tbl;
    // The cast gives null for a row of another table, so this is meant only for cells of the rune
    // index.
    return *tables::Found(dynamic_cast<const tables::TBLItemRuneVO*>(row));
}

BagModel::Cells BagModel::getRunesByPos(int pos) const
{
    return best(
        _runeItem, [&](const BagVO& cell) { return runeRow(cell).useFor == pos; }, [](const BagVO* cell) { return runeRow(*cell).id; });
}

BagVO* BagModel::getRuneByPosAndLevel(int pos, int level) const
{
    // With runes of level 2, 4 and 5 at this position, level 2 or 4 gives the one of level 5, and
    // level 5 gives null.
    const Cells runes = best(
        _runeItem, [&](const BagVO& cell) { return runeRow(cell).useFor == pos && runeRow(cell).runeLevel > level; },
        [](const BagVO* cell) { return runeRow(*cell).runeLevel; });
    return runes.empty() ? nullptr : runes.front();
}

// --- What the server tells ---

// Changes many items: the worn equipment is compared with the bag only once, at the end.
void BagModel::changeMany(auto&& change)
{
    // The destructor takes the flag back however change() ends, and the inner block makes that
    // happen before the comparison.
    struct Flag {
        bool& on;
        ~Flag() { on = false; }
    };
    {
        // The assignment yields the member itself, so the reference in Flag is bound to
        // _changingMany.
        const Flag flag{_changingMany = true};
        change();
    }
    updatePlayerEquipmentReplaceState();
}

void BagModel::initItems(const Record& items)
{
    // The record of an empty bag may lack the list.
    if (!items.isList() && !items.isNothing()) return engine::Log::warning("bag data ignored: it has no list of items");
    changeMany([&] {
        // After a lost connection everything comes again. What is still there keeps its cell, which the player may have selected.
        std::unordered_set<double> there;
        for (const Record& item : items.items()) there.insert(item["itemId"].number());
        // Known lock states and uses under way belong to the old contents, which the new list
        // replaces.
        _serverLocks.clear();
        _usesRequested.clear();
        for (BagVO* cell : _cells->held())
            if (!there.contains(cell->itemId()) || _cells->getItem(cell->itemId()) != cell) _cells->changeItem(*cell, nullptr);
        // The list is built again from nothing: take() adds each item, as far as the capacity
        // allows, and sort() then sets the order.
        _arrItems.clear();
        _listed.clear();
        for (const Record& item : items.items()) take(item);
        sort();
    });
    // Sent after changeMany(), so listeners find the list sorted and the equipment compared.
    _signal->dispatch(BagSignal::TYPE_INIT_BAG);
}

void BagModel::addNewItem(const Record& body)
{
    if (BagVO* cell = take(body["itemData"])) _signal->dispatch(BagSignal::TYPE_ADD_NEW_ITEM, cell);
}

void BagModel::recountItem(const Record& body)
{
    const Record& item = body["itemData"];
    BagVO* cell = _cells->getItem(item["itemId"].number());
    if (!cell) return;
    // The drop in the count tells how many uses the server has carried out, so the old count is
    // read before the new one overwrites it.
    const double before = cell->itemCount();
    Keys::from(item)("itemCount", cell->item()->itemCount);
    settleUses(cell->typeId(), before - cell->itemCount());
}

void BagModel::removeItem(const Record& body)
{
    BagVO* cell = _cells->getItem(body["itemData"]["itemId"].number());
    if (!cell) return;
    // Must come before the cell is emptied, while its type and count can still be read.
    settleUses(cell->typeId(), cell->itemCount());
    _cells->changeItem(*cell, nullptr);
    _signal->dispatch(BagSignal::TYPE_REMOVE_ITEM, cell);
    // The removal has left a gap, which an item that came while the bag was full can now take.
    fillFreeCells();
}

void BagModel::settleUses(int typeId, double count)
{
    int& requested = _usesRequested[typeId];
    // With 5 uses requested, a drop of 3 leaves 2 and a drop of 8 leaves 0. A count that grew
    // gives a negative number, which is clamped to 0 and settles nothing.
    requested -= int(std::clamp(count, 0., double(requested)));
}

void BagModel::addBagVOForTakeoffEquipment(const Record&, const Payload& kept)
{
    const BagVO* slot = engine::Injector::current().get<player::PlayerModel>().answeredSlot(kept);
    // `kept` is what was sent along with the request and leads back to the slot. If the bag
    // already has the item, it isn't added twice.
    if (!slot || slot->empty() || _cells->getItem(slot->itemId())) return;
    // Cleared before the bag takes the item over, so that it doesn't arrive marked as worn.
    slot->item()->inUse = 0;
    BagVO* cell = _cells->fill(slot->share());
    place(*cell);
    _signal->dispatch(BagSignal::TYPE_ADD_NEW_ITEM, cell);
}

BagVO* BagModel::take(const Record& item)
{
    BagVO* cell = _cells->fill(item);
    if (!cell) return nullptr;
    // The saved settings say locked but the item comes unlocked, so the lock is asked for again.
    // lockItem() also marks the cell at once, before it is listed.
    if (_player->setting->getDecLocked(cell->itemId()) == 1 && cell->isLock() != 1) lockItem(*cell, true);
    place(*cell);
    return cell;
}

void BagModel::place(BagVO& cell)
{
    // Listed before it is indexed, because addItem() dispatches at once and its listeners may look
    // at the list.
    list(cell);
    if (cell.type() == ItemType::ITEM_TYPE_PLAYER) _playerItems.addItem(cell);
    if (cell.type() == ItemType::ITEM_TYPE_RUNE) _runeItem.addItem(cell);
}

// Lists the cell at the end or, if the list has reached the capacity, in the first gap. Without a gap, fillFreeCells() lists it later.
bool BagModel::list(BagVO& cell)
{
    // False tells callers that nothing new was listed, so fillFreeCells() announces only cells
    // that have just found a place.
    if (_listed.contains(&cell)) return false;
    if (int(_arrItems.size()) < capacity()) {
        _arrItems.push_back(&cell);
    } else {
        const auto gap = std::ranges::find_if(_arrItems, &BagVO::empty);
        if (gap == _arrItems.end()) return false;
        // The old cell must leave the set as well. Otherwise list() would take it for listed when
        // it is filled again, and its item would stay out of the list.
        _listed.erase(*gap);
        *gap = &cell;
    }
    return _listed.insert(&cell).second;
}

// Lists the items that came while the bag was full.
void BagModel::fillFreeCells()
{
    for (BagVO* cell : _cells->held())
        if (list(*cell)) _signal->dispatch(BagSignal::TYPE_ADD_NEW_ITEM, cell);
}

void BagModel::emptyAll()
{
    _serverLocks.clear();
    _usesRequested.clear();
    for (BagVO* cell : _cells->held()) _cells->changeItem(*cell, nullptr);
}

void BagModel::clearForLogout()
{
    changeMany([this] { emptyAll(); });
    // One signal stands for the whole removal. Its cell is only the last in the list, or null for
    // an empty list, so listeners can't take it for the one item that went.
    _signal->dispatch(BagSignal::TYPE_REMOVE_ITEM, _arrItems.empty() ? nullptr : _arrItems.back());
}

// --- Order ---

void BagModel::putInOrderAll()
{
    const auto isEmpty = [](const BagVO* cell) { return cell->empty(); };
    // The gaps leave the list and the set by the same test. A cell left in the set alone could not
    // be listed again.
    std::erase_if(_arrItems, isEmpty);
    std::erase_if(_listed, isEmpty);
    for (BagVO* cell : _cells->held()) list(*cell); // those that came while the bag was full
    sort();
}

void BagModel::sort()
{
    // The sort key: the first difference counts. ~ puts the greatest first.
    using Rank = std::tuple<bool, int, bool, int, int, int, int, int>;
    // The keys are worked out once for each cell, which spares the table lookups during the
    // comparisons.
    std::vector<std::pair<Rank, BagVO*>> ranked;
    for (BagVO* cell : _arrItems) {
        const auto column = [&](const char* name) { return cell->tbl->getPropertyValue(name).integer(); };
        // False sorts before true, so empty cells go to the end. Within a type and its positions
        // the best comes first: quality 5 becomes -6 and quality 3 becomes -4, so 5 is ahead.
        ranked.push_back({{cell->empty(), cell->type(), !cell->tbl, column("pos"), column("sortType"), ~cell->quality(), ~cell->level(),
                           ~cell->typeId()},
                          cell});
    }
    // Compares the keys alone. Cells with equal keys keep their present order, so sorting again
    // doesn't shuffle them.
    std::ranges::stable_sort(ranked, {}, &std::pair<Rank, BagVO*>::first);
    std::ranges::transform(ranked, _arrItems.begin(), &std::pair<Rank, BagVO*>::second);
}

void BagModel::updatePlayerEquipmentReplaceState()
{
    for (const int profession : PlayerType::PROFESSIONS) {
        player::ProfessionEquipmentVO& worn = *_player->equipment(profession);
        const auto best = _playerItems.getBagVOByGearScore(profession, _player->expValue.level());
        bool any = false;
        for (size_t pos = 0; BagVO & slot : worn.vecEquip) {
            // The worn slots are stored from index 0 but `best` from slot 1, so the position is
            // raised before it is used.
            const BagVO* other = best[++pos];
            const bool better = other && other->gearScore() > slot.gearScore();
            // Each slot is told either way, so that a mark from an earlier comparison goes away
            // when it no longer holds.
            slot.signal.dispatch(better ? VOSignal::TYPE_PLAYER_EQUIPMENT_CAN_BE_REPLACE : VOSignal::TYPE_PLAYER_EQUIPMENT_CAN_NOT_REPLACE);
            any |= better;
        }
        worn.signal.dispatch(VOSignal::TYPE_PLAYER_EQUIPMENT_HAVE_CAN_BE_REPLACE, any);
    }
}

// --- Requests ---

void BagModel::toast(const char* text)
{
    _session->dispatch(network::SessionSignal::TYPE_SHOW_NOTICE, text);
}

bool BagModel::refuse(const char* why)
{
    toast(why);
    return false;
}

bool BagModel::isUsable(const BagVO& cell)
{
    return cell.type() == ItemType::ITEM_TYPE_CONSUME && cell.tbl->getPropertyValue("useType").integer() > 1000;
}

// The day's first use is never refused.
int BagModel::usesLeft(int typeId) const
{
    const int limit = _player->vip->tbl->testItem(typeId), used = std::max(_player->dailyUseLst->testRemainingNumber(typeId), 0);
    // A limit of -1 means unlimited. A limit of 0 with nothing used gives max(0, 1) - 0 = 1, and a
    // limit of 3 with 5 used gives 0, not -2.
    return limit == -1 ? std::numeric_limits<int>::max() : std::max(std::max(limit, 1) - used, 0);
}

void BagModel::useItem(const BagVO& cell, bool all)
{
    constexpr int MOST = 99; // in one request
    if (cell.empty() || cell.type() != ItemType::ITEM_TYPE_CONSUME) return toast("道具数量不足");
    const int left = usesLeft(cell.typeId());
    if (!left) return toast("今日次数已达上限,提升VIP等级可获得更多使用次数!");
    if (!isUsable(cell)) return;
    const int usable = std::min(cell.itemCount(), left);
    // Uses that were sent but not yet confirmed. The cell's count drops only with the server's
    // answer, so without this a quick second press would ask for the same items again.
    int& requested = _usesRequested[cell.typeId()];
    if (requested >= usable) requested = 0; // the server must have refused some uses
    // For 120 items without a limit, the first press with `all` asks for min(120 - 0, 99) = 99. A
    // second one before the answer asks for min(120 - 99, 99) = 21.
    const int count = all ? std::min(usable - requested, MOST) : 1;
    requested += count;
    _requests->send(GatewayReqSignal::TYPE_USE_ITEM, {cell.typeId(), count});
}

void BagModel::lockItem(BagVO& cell, bool lock)
{
    if (cell.empty()) return;
    const double itemId = cell.itemId();
    // emplace() keeps an entry that is already there. After two quick switches the first value,
    // which came from the server, is still the one to fall back on.
    _serverLocks.emplace(itemId, cell.isLock());
    // The cell shows the new state at once, and the reply confirms it or sets it back.
    cell.setLock(lock);
    // Drops the lock from the saved settings too, or the next login would lock the item again.
    if (!lock && _player->setting->objDecLocked.remove(Record(cell.itemId()).text()))
        _requests->send(GatewayReqSignal::TYPE_SAVE_SETTING, {_player->setting->toString()});
    // Holds the item's id and not the cell, because the cell may have another item by the time the
    // reply comes.
    const auto onReply = [this, itemId, lock](const Record& reply) {
        if (reply["code"].integer() != network::GatewayType::ROUTE_RETURN_FAIL) _serverLocks[itemId] = lock;
        const auto lockNow = _serverLocks.find(itemId); // not found if the whole bag, with its locks, has come meanwhile
        BagVO* held = _cells->getItem(itemId);
        if (held && lockNow != _serverLocks.end()) held->setLock(lockNow->second);
    };
    _requests->send(GatewayReqSignal::TYPE_LOCK_ITEM, {itemId, cell.isLock()}, {this, onReply});
}

void BagModel::decomposeOne(const BagVO& cell)
{
    const Record one = Record::map({{"itemId", cell.itemId()}, {"itemCount", 1}});
    if (cell.exist()) _requests->send(GatewayReqSignal::TYPE_DECOMPOSE_ITEM, {Record::list({one})}, {}, true);
}

void BagModel::decomposeItem(int itemType, int quality, int otherQuality)
{
    Record items = Record::list();
    // Locked items are passed over, and the others go with their whole stack. Passing the same
    // quality twice selects just that one.
    for (const BagVO* cell : _arrItems)
        if (cell->exist() && cell->type() == itemType && !cell->isLock() && (cell->quality() == quality || cell->quality() == otherQuality))
            items.add(Record::map({{"itemId", cell->itemId()}, {"itemCount", cell->itemCount()}}));
    // Without a match no request is sent.
    if (items.size()) _requests->send(GatewayReqSignal::TYPE_DECOMPOSE_ITEM, {items}, {}, true);
}

// True means that the request has gone out, not that the item is worn; that is up to the server's
// answer.
bool BagModel::wearEquipment(BagVO& cell, int profession)
{
    if (cell.empty() || cell.type() != ItemType::ITEM_TYPE_PLAYER) return false;
    const int owner = cell.tbl->getProfession();
    if (owner && owner != profession) return refuse("职业不符");
    if (cell.level() > _player->expValue.level()) return refuse("等级不够,无法装备");
    // The place is kept with the request, so that the answer can be matched to its slot.
    _requests->send(GatewayReqSignal::TYPE_EQUIPMENT_UP, {profession, cell.itemId()}, {},
                    player::PlayerModel::keepForPlace(profession, cell.equipPos, cell.itemId()));
    return true;
}

bool BagModel::wearEquipmentForPlayerProfession(int profession)
{
    player::ProfessionEquipmentVO* worn = _player->equipment(profession);
    if (!worn) return false;
    const auto best = _playerItems.getBagVOByGearScore(profession, _player->expValue.level());
    bool asked = false;
    for (size_t pos = 0; const BagVO& slot : worn->vecEquip) {
        BagVO* better = best[++pos];
        // |= doesn't short-circuit, so wearEquipment() is still called for later slots after one
        // request has gone out.
        if (better && better->gearScore() > slot.gearScore()) asked |= wearEquipment(*better, profession);
    }
    if (!asked) toast("当前无可穿戴装备!");
    return asked;
}

bool BagModel::takeoffEquipment(BagVO& slot, int profession)
{
    // Checked before the slot, so a full bag shows its message even for an empty slot, while an
    // empty slot alone fails silently.
    if (!hasRoomFor(1, "背包格子已满,不能卸下装备")) return false;
    if (slot.empty()) return false;
    _requests->send(GatewayReqSignal::TYPE_EQUIPMENT_DOWN, {profession, slot.item()->pos()}, {},
                    player::PlayerModel::keepForPlace(profession, slot.item()->pos()));
    return true;
}

bool BagModel::takeoffEquipments(const Cells& slots, int profession)
{
    // Room is required for every slot passed in, empty ones included, before the first request
    // goes out.
    if (!hasRoomFor(int(slots.size()), "背包格子不足,不能卸下装备")) return false;
    if (std::ranges::none_of(slots, &BagVO::exist)) return refuse("当前未穿戴装备!");
    bool asked = false;
    for (BagVO* slot : slots) {
        if (slot->empty()) continue;
        // A refusal ends the loop, but requests already sent stand, and the result is still true
        // for them.
        if (!takeoffEquipment(*slot, profession)) break;
        asked = true;
    }
    return asked;
}

}
