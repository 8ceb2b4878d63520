#pragma once
#include "engine/base/Injector.h"
#include "game/mirror/bag/BagIndexes.h"

#include <unordered_set>

namespace game
{
class BagCells;
}
namespace game::network
{
class GatewayReqSignal;
class SessionSignal;
}
namespace game::player
{
class PlayerSignal;
class PlayerVO;
}
namespace game::tables
{
class StcConstDefineModel;
}

namespace game::bag
{

class BagSignal;

// The player's bag, as the server tells of it. Requests only ask: counts change when the server's pushes come. The cell of an
// item type is found through BagCells, whether the player has such an item or not.
class BagModel : public engine::Listener
{
public:
    using Cells = std::vector<BagVO*>;

    void initialize();

    // In the order in which the bag shows them. A cell stays as a gap when its item has gone.
    const Cells& arrItems() const { return _arrItems; }
    int capacity() const;
    int useItemsCount() const;
    int remainItemsCount() const { return capacity() - useItemsCount(); } // free cells; below 0 if the capacity has shrunk
    bool isFull(int capacity = -1) const;                                 // -1: that of the bag
    bool hasRoomFor(int cells, const char* refusal = "背包格子不足");     // if there is no room, shows the refusal as a toast
    bool hasRoomReserved(int cells, const char* mark = "！");             // like hasRoomFor(); the toast names the number of cells

    static bool isUsable(const BagVO& cell); // whether the bag offers to use it
    int usesLeft(int typeId) const;          // today, as the VIP level allows

    Cells getHeroUpgradeItems();                                                    // the five potions that give experience to heroes
    Cells getEquipmentsByPosAndProfession(const BagVO& slot, int profession) const; // what can be worn there, the best first
    Cells getAllPlayerEquipment() const; // only those of the highest quality from level 70 on, the best first
    const BagPlayerItems& playerItems() const { return _playerItems; }
    BagRuneItems& runeItem() { return _runeItem; }
    Cells getRunesByPos(int pos) const;                    // the runes that fit this slot of a hero, the best first
    BagVO* getRuneByPosAndLevel(int pos, int level) const; // the best above the level, or null

    // What the server tells.
    void initItems(const engine::Record& items);
    void addNewItem(const engine::Record& body);
    void recountItem(const engine::Record& body);
    void removeItem(const engine::Record& body);
    void addBagVOForTakeoffEquipment(const engine::Record& reply, const engine::Payload& slot); // call before PlayerModel empties the slot
    void clearForLogout();

    void fillFreeCells();
    void putInOrderAll();
    void updatePlayerEquipmentReplaceState(); // tells the slots of all professions whether the bag has something better

    // Requests. False if nothing was sent. Mostly a toast says why.
    void useItem(const BagVO& cell, bool all = false);
    void lockItem(BagVO& cell, bool lock); // the lock shows at once, and is taken back if the server refuses
    void decomposeOne(const BagVO& cell);
    void decomposeItem(int itemType, int quality, int otherQuality = -1); // all unlocked items of the type, in one quality or two
    bool wearEquipment(BagVO& cell, int profession);
    bool wearEquipmentForPlayerProfession(int profession); // the best for each slot
    bool takeoffEquipment(BagVO& slot, int profession);
    bool takeoffEquipments(const Cells& slots, int profession);

private:
    BagVO* take(const engine::Record& item);
    void place(BagVO& cell);
    bool list(BagVO& cell);                    // false if it is listed already or the list is full
    void settleUses(int typeId, double count); // subtracts from _usesRequested the items that have left the bag
    void sort();
    void emptyAll();
    void changeMany(auto&& change);
    void onPlayerItem(int code, const engine::Payload& cell);
    void onRune(int code, const engine::Payload& cell);
    void toast(const char* text);
    bool refuse(const char* why); // shows the toast and returns false

    Cells _arrItems;
    std::unordered_set<const BagVO*> _listed;
    BagPlayerItems _playerItems;
    BagRuneItems _runeItem;
    std::map<double, int> _serverLocks; // by item id; only of items that were locked or unlocked here
    std::map<int, int> _usesRequested;  // by item type: items still in the bag that the server has already been asked to use
    bool _changingMany = false;

    engine::Inject<BagCells> _cells;
    engine::Inject<BagSignal> _signal;
    engine::Inject<player::PlayerVO> _player;
    engine::Inject<player::PlayerSignal> _playerSignal;
    engine::Inject<network::GatewayReqSignal> _requests;
    engine::Inject<network::SessionSignal> _session;
    engine::Inject<tables::StcConstDefineModel> _constants;
};

}
