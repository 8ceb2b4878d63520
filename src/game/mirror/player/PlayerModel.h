#pragma once
#include "engine/base/CodedSignal.h"
#include "engine/base/Injector.h"

#include <map>

namespace game
{
class BagCells;
class BagVO;
class ItemVO;
class UtilitySignal;
}
namespace game::network
{
class EventQueueModel;
class GatewayReqSignal;
class SessionSignal;
}

namespace game::player
{

class ProfessionEquipmentVO;
class StrengthenEquipVO;
class PlayerSignal;
class PlayerSkinModel;
class PlayerVO;

// Fills the player's record from what the server sends. After the first data it requests the profession in use; when that has arrived, the
// game is shown.
class PlayerModel : public engine::Listener
{
public:
    PlayerModel();
    ~PlayerModel() override;
    void initialize();

    engine::Signal<const ItemVO*, const ItemVO*> equipmentReplaced; // what is worn now, and what was: either may be null

    // Entering the game.
    void initData(const engine::Record& body);
    void addPlayerUseProfession(const engine::Record& player);
    void initDataFinished();
    void addPlayerProfession(const engine::Record& player, const engine::Payload& number = {}); // number: the request's, see nextNumber()
    void requestUseProfession(int profession);
    void requestProfession(int profession);
    void requestProfessionSoon(int profession); // half a second later, when the server should have handled the requests just sent
    void requestOtherProfession();              // all professions whose own record has not arrived yet

    // The player.
    void updatePlayerData(const engine::Record& body);
    void baseInfoChanged(const engine::Record& body);
    void levelUpgrade(const engine::Record& body);
    void peakLevelUpgrade(const engine::Record& body);
    void expChanged(double exp);
    void peakExpChange(double exp);
    void sliverCoinChanged(double coins);
    void diamondsChanged(double diamonds);
    void updateSkillPoint(int points);
    void jsonDataChanged(const engine::Record& jsonData);
    void headIconsChanged(const engine::Record& icons);
    void honorChanged(int honor);
    void nameChanged(const engine::Record& reply, const engine::Payload& name);
    void mapChanged(const engine::Record& reply);
    void headIconChanged(const engine::Record& reply,
                         const engine::Payload& icons); // the icon before, which is restored if the server refuses, and the one requested

    // Professions, what they wear and their skins.
    void fightPropChanged(const engine::Record& body);
    void updateProfessionSkill(const engine::Record& reply);
    void changeFarmProfession(const engine::Record& reply);
    void wearEquipmentReturn(const engine::Record& reply, const engine::Payload& kept);
    void takeoffEquipmentReturn(const engine::Record& reply, const engine::Payload& kept);
    // keepForPlace() makes the payload that goes with a request to put on or take off a piece, and comes back with its reply.
    // answeredSlot() finds the slot from it; null if a later request about that slot has already been answered.
    static engine::Payload keepForPlace(int profession, int pos, double itemId = 0);
    BagVO* answeredSlot(const engine::Payload& kept);
    void playerSkinInit(const engine::Record& body);
    void playerSkinChanged(const engine::Record& body);

    // Heroes.
    void initFarmHeroData(const engine::Record& farmHeroes);
    void changeFarmHero(const engine::Record& reply);
    void summonHeroData(const engine::Record& body);
    void updateHeroData();

    // Counts and times.
    void initInstanceInfoData(const engine::Record& body);
    void instanceInfoChange(const engine::Record& body);
    void initDailyUses(const engine::Record& body);
    void dailyUseChanged(const engine::Record& body);
    void initDailyExchanges(const engine::Record& body);
    void dailyExchangeChanged(const engine::Record& body);
    void initSysBuf(const engine::Record& body);
    void sysBufChanged(const engine::Record& body);

    // The polishing and refining of the item in the cell; null if it allows neither. Kept until the player's screen closes.
    StrengthenEquipVO* getStrengthenVO(BagVO* cell);
    void removeAllStrengthenEquip();

    void clearForLogout();

private:
    // False if a later request about the slot has been answered already. If not, remembers this one's number. 0, for data without a number,
    // is always accepted.
    bool acceptAsLatest(const BagVO& slot, int number);
    void parseEquipment(const engine::Record& player, int profession, int number = 0);
    void putOn(ProfessionEquipmentVO& slots, BagVO& cell);
    void onRecord(int code, const engine::Payload& record);

    engine::Inject<PlayerVO> _player;
    engine::Inject<PlayerSkinModel> _skins; // must listen before the first skins come
    engine::Inject<PlayerSignal> _signal;
    engine::Inject<BagCells> _cells;
    engine::Inject<UtilitySignal> _utility;
    engine::Inject<network::GatewayReqSignal> _requests;
    engine::Inject<network::SessionSignal> _session;
    engine::Inject<network::EventQueueModel> _events;
    engine::Listener _soon;
    std::map<double, std::unique_ptr<StrengthenEquipVO>> _strengthened; // by item
    std::map<int, int64_t> _answeredPower; // of the professions whose record has come: the power in it if it may be outdated, else 0
    std::map<int, int> _lastPushNumber;    // by profession: of the last push of its fighting attributes
    std::map<const BagVO*, int> _lastAnsweredNumber; // by slot
};

}
