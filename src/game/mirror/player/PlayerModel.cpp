/*
 * Takes server records, replies and pushes about the player and writes them into the shared
 * PlayerVO, then tells the rest of the game through signals. Entering runs from initData() through
 * the profession in use to the other professions, each requested separately. As replies and pushes
 * can cross, requests and some pushes draw numbers from one counter. The numbers kept per
 * profession and per slot decide whether an answer is still current. The stored total power is
 * worked out again after changes to professions and heroes.
 */
#include "game/mirror/player/PlayerModel.h"

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "game/mirror/heroes/HeroVO.h"
#include "game/mirror/heroes/HerosModel.h"
#include "game/mirror/player/DailyRecords.h"
#include "game/mirror/player/PlayerSignal.h"
#include "game/mirror/player/PlayerSkinModel.h"
#include "game/mirror/player/PlayerVO.h"
#include "game/mirror/player/StrengthenEquipVO.h"
#include "game/mirror/state/BagCells.h"
#include "game/mirror/state/PlayerType.h"
#include "game/services/core/AlertMsg.h"
#include "game/services/core/Core.h"
#include "game/services/core/HTMLFormatting.h"
#include "game/services/core/UtilitySignal.h"
#include "game/services/network/EventQueueModel.h"
#include "game/services/network/GatewayTables.h"
#include "game/services/network/SessionSignal.h"

namespace game::player
{

using engine::Log;
using engine::Payload;
using engine::Record;
using network::GatewayReqSignal;

// Defined here and not in the header, where StrengthenEquipVO is only declared: destroying the map
// of unique_ptr needs the complete type.
PlayerModel::PlayerModel() = default;
PlayerModel::~PlayerModel() = default;

void PlayerModel::initialize()
{
    // Money and experience share one handler, which tells their records apart by code.
    _player->money->signal.add(this, &PlayerModel::onRecord);
    _player->expValue.signal.add(this, &PlayerModel::onRecord);
}

// Numbers requests, and some pushes, in their order, to recognise outdated replies. Data without a number has 0.
static int nextNumber()
{
    // Counts from 1, which leaves 0 free for data without a number. It is not reset at logout, so
    // numbers still held in the maps from an earlier login stay lower than new ones.
    static int requests = 0;
    return ++requests;
}

static unsigned nowInSeconds()
{
    return unsigned(engine::Clock::now() / 1000);
}

void PlayerModel::onRecord(int code, const Payload& record)
{
    // Everything is passed on under its own code first; the silver cell and the level report are
    // extras for certain codes.
    _signal->dispatch(code, record);
    if (code == VOSignal::TYPE_SLIVER_COIN) _cells->getItemCoin()->signal.dispatch(code, record); // prices in silver listen to this cell
    if (code != VOSignal::TYPE_LEVEL && code != VOSignal::TYPE_PEAK_LEVEL) return;
    if (!Core::submitGameData.inited) return; // the channel's SDK has not been told of the role yet
    Core::submitGameData.roleLevel = std::to_string(Core::level);
    Core::submitGameData.levelUpTime = nowInSeconds();
    _utility->dispatch(UtilitySignal::TYPE_LEVEL_UP);
}

// --- Entering the game ---

void PlayerModel::initData(const Record& body)
{
    const Record& data = body["data"];
    const int profession = data["profession"].integer();
    // A profession without equipment slots is one the game does not know. This is checked before
    // anything changes, so a bad record leaves the present state as it was.
    if (!_player->equipment(profession)) return Log::warning("initial data ignored: unknown profession ", profession);
    _player->forgetProfessions(); // replies about them may have been lost with the connection
    // Without this, requestOtherProfession() would skip the professions answered before the
    // reconnection, although their records have just been forgotten.
    _answeredPower.clear();
    _player->setUseProf(&_player->addOneProfession(profession)); // empty until the server has answered
    _player->parseInitData(data);
    requestUseProfession(profession);

    Core::params.username = _player->name();
    // The new value is built completely before it is assigned, so serverName can be carried over
    // from the old one. Fields that are not named here fall back to their defaults.
    Core::submitGameData = {.inited = true,
                            .roleID = Core::params.sdkUserID,
                            .roleName = Core::params.username,
                            .roleLevel = std::to_string(Core::level),
                            .serverID = Core::params.area(),
                            .serverName = Core::submitGameData.serverName,
                            .vip = _player->vip->vip(),
                            .moneyNum = Record(_player->money->diamonds()).integer64(),
                            .createTime = _player->logon->createTimeSecond(),
                            .levelUpTime = nowInSeconds()};
    _utility->dispatch(Core::firstEnterGame ? UtilitySignal::TYPE_CREATE_ROLE : UtilitySignal::TYPE_ENTER_GAME);
}

// Takes in one profession's record, creating the profession if it is not held yet. The request
// argument is the number given out by requestProfession(), or nothing, which reads as 0 and is
// never taken as outdated.
void PlayerModel::addPlayerProfession(const Record& player, const Payload& request)
{
    const int number = player["profession"].integer();
    if (!_player->equipment(number)) return Log::warning("data ignored: unknown profession ", number);
    // Must come before profession.parse(): parseEquipment() looks at whether the profession was
    // already known, and on a first record it must not move pieces out of the bag.
    parseEquipment(player, number, request.integer());
    ProfessionVO* held = _player->profession(number);
    ProfessionVO& profession = held ? *held : _player->addOneProfession(number);
    profession.parse(player);
    _player->power = _player->calcPower();
    // If a push has arrived since the request, this reply may be outdated: requests again, unless the reply before it had the same power.
    const int requestNumber = request.integer();
    const int64_t power = profession.power.power();
    // If request 4 is followed by push 5, reply 4 is overtaken. With power 900 against a stored 0
    // it is requested again and 900 is stored. If reply 6 comes with no newer push, 0 is stored
    // and the matter ends. Had push 7 overtaken it too, an unchanged 900 would also end it, while
    // another power would cause one more request.
    const bool overtaken = requestNumber && requestNumber < _lastPushNumber[number];
    const bool again = overtaken && _answeredPower[number] != power;
    // Written in both cases, because the mere presence of an entry tells requestOtherProfession()
    // that this record has come.
    _answeredPower[number] = again ? power : 0;
    if (again) requestProfession(number);
    _signal->dispatch(PlayerSignal::TYPE_PROFESSION_DATA);
}

// The record is stored first, so that the profession exists, filled, when it is made the one in
// use and announced. The others are requested last; by then this one has its entry in
// _answeredPower and is left out.
void PlayerModel::addPlayerUseProfession(const Record& player)
{
    addPlayerProfession(player);
    ProfessionVO* profession = _player->profession(player["profession"].integer());
    // Null if addPlayerProfession() refused the record because of an unknown number.
    if (!profession) return;
    _player->setUseProf(profession);
    _signal->dispatch(PlayerSignal::TYPE_PROFESSION_CHANGE, profession);
    requestOtherProfession();
}

void PlayerModel::initDataFinished()
{
    _signal->dispatch(PlayerSignal::TYPE_PLAYER_DATA_INITED);
}

void PlayerModel::requestUseProfession(int profession)
{
    _requests->send(GatewayReqSignal::TYPE_REQUEST_PLAYER_USE_PROFESSION, {profession});
}

void PlayerModel::requestProfession(int profession)
{
    // The number travels with the request and comes back to addPlayerProfession(), which compares
    // it with that of the last push. requestUseProfession() sends none, so its reply is always
    // taken as current.
    _requests->send(GatewayReqSignal::TYPE_REQUEST_PLAYER_PROFESSION, {profession}, {}, nextNumber());
}

void PlayerModel::requestProfessionSoon(int profession)
{
    // The callback belongs to _soon, so clearForLogout() can cancel it before it fires.
    _soon.after(engine::Milliseconds(500), [this, profession] { requestProfession(profession); });
}

void PlayerModel::requestOtherProfession()
{
    for (const int profession : PlayerType::PROFESSIONS)
        if (!_answeredPower.contains(profession)) requestProfession(profession);
}

// --- The player ---

void PlayerModel::updatePlayerData(const Record& body)
{
    const Record& player = body["player"];
    // Before initData() has set a profession in use there is nothing to update, and the record is
    // dropped.
    ProfessionVO* used = _player->useProf();
    if (!used) return;
    const int number = player["profession"].integer();
    // A record without a profession number, or with 0, means the one in use. Another known number
    // that is not held yet gets a new profession in the next step.
    ProfessionVO* target = number == 0 || number == used->profession ? used : _player->profession(number);
    if (!target && _player->equipment(number)) target = &_player->addOneProfession(number);
    if (!target) return Log::warning("update ignored: unknown profession ", number);
    target->parse(player);
    parseEquipment(player, number);
    _player->parse(player);
    _player->power = _player->calcPower();
    if (number == PlayerType::PROFESSION_11) _player->prof11SkinId = target->skinId;
    if (number == PlayerType::PROFESSION_12) _player->prof12SkinId = target->skinId;
    if (number == PlayerType::PROFESSION_13) _player->prof13SkinId = target->skinId;
}

void PlayerModel::baseInfoChanged(const Record& body)
{
    _player->parseInitData(body["player"]);
}

void PlayerModel::levelUpgrade(const Record& body)
{
    Keys::from(body)("maxExp", _player->expValue.maxValue)("level", 0, [this](int level) { _player->expValue.setLevel(level); });
}

void PlayerModel::peakLevelUpgrade(const Record& body)
{
    Keys::from(body)("peakLevel", _player->expValue.peakLevel);
}

void PlayerModel::expChanged(double exp)
{
    _player->expValue.value = exp;
}

void PlayerModel::peakExpChange(double exp)
{
    _player->expValue.peakValue = exp;
}

void PlayerModel::sliverCoinChanged(double coins)
{
    _player->money->sliverCoin = coins;
}

void PlayerModel::diamondsChanged(double diamonds)
{
    _player->money->diamonds = diamonds;
}

void PlayerModel::updateSkillPoint(int points)
{
    _player->skillPoint = points;
}

void PlayerModel::jsonDataChanged(const Record& jsonData)
{
    _player->counts->parse(jsonData);
}

void PlayerModel::headIconsChanged(const Record& icons)
{
    // If the record does not hold a list of numbers, the old list stays.
    if (auto list = valueOf<std::vector<int>>(icons)) _player->headList = std::move(*list);
}

void PlayerModel::honorChanged(int honor)
{
    // Taken before the new value overwrites the old one, and in 64 bits so that the difference of
    // two ints cannot overflow. Going from 120 to 150 shows a gain of 30; a loss or an equal value
    // shows nothing.
    const int64_t gained = int64_t(honor) - _player->honor();
    _player->honor = honor;
    if (gained > 0)
        _session->dispatch(network::SessionSignal::TYPE_SHOW_GAIN,
                           HTMLFormatting::spanNode("声望+" + std::to_string(gained), "f14_#00ff00_fwb"));
}

static bool isOk(const Record& reply)
{
    return reply["code"].integer() == network::GatewayType::ROUTE_RETURN_OK;
}

// Takes the name from the payload and does not look at the reply, so the caller has to know
// already that the change succeeded.
void PlayerModel::nameChanged(const Record&, const Payload& name)
{
    _player->setName(name.text());
    for (const int number : PlayerType::PROFESSIONS)
        if (ProfessionVO* profession = _player->profession(number)) profession->name = _player->name(); // the battle log shows this name
    AlertMsg::show("改名成功");
}

void PlayerModel::mapChanged(const Record& reply)
{
    if (isOk(reply)) _player->setMapId(reply["mapId"].integer());
}

void PlayerModel::headIconChanged(const Record& reply, const Payload& icons)
{
    // If icon 3 was shown and the player chose 5 and then 7, a refusal of 5 brings [3, 5] while 7
    // is set. It is then not the newest, so 7 is kept and only the message appears.
    const bool newest = icons[1].isNothing() || icons[1] == _player->headIcon(); // the player may have chosen another one since
    if (isOk(reply)) {
        if (newest) Keys::from(reply)("headIcon", _player->headIcon);
        return;
    }
    if (newest) _player->headIcon = icons[0].integer();
    AlertMsg::show("更换头像失败!");
}

// --- Professions ---

void PlayerModel::fightPropChanged(const Record& body)
{
    const Record& player = body["player"];
    const int number = player["profession"].integer();
    ProfessionVO* profession = number ? _player->profession(number) : _player->useProf();
    if (!profession) return;
    // Stored under the profession's own number, since the record's may be 0. A push numbered 8
    // marks the reply to request 7 as possibly outdated, but not the reply to request 9.
    _lastPushNumber[profession->profession] = nextNumber(); // numbers the push among the requests
    profession->parse(player);
    _player->power = _player->calcPower();
}

void PlayerModel::updateProfessionSkill(const Record& reply)
{
    if (ProfessionVO* profession = _player->profession(reply["prof"].integer())) profession->skillUpgrade(reply);
}

void PlayerModel::changeFarmProfession(const Record& reply)
{
    ProfessionVO* profession = _player->profession(reply["prof"].integer());
    // Any code other than FAIL lets the change through, which is less strict than isOk(). A
    // profession that is not held cannot be put to use.
    if (!profession || reply["code"].integer() == network::GatewayType::ROUTE_RETURN_FAIL) return;
    _player->setUseProf(profession);
    _player->power = _player->calcPower();
    _signal->dispatch(PlayerSignal::TYPE_PROFESSION_CHANGE, profession);
}

// Draws a new number at each call, so make one payload per request, in the order in which the
// requests are sent; reusing one would give two requests the same age.
Payload PlayerModel::keepForPlace(int profession, int pos, double itemId)
{
    return Record::map({{"profession", profession}, {"pos", pos}, {"itemId", itemId}, {"number", nextNumber()}});
}

bool PlayerModel::acceptAsLatest(const BagVO& slot, int number)
{
    // Slots are told apart by address, so the number counts only while the slot object stays in
    // place. A slot seen for the first time starts at 0.
    int& last = _lastAnsweredNumber[&slot];
    if (number && number < last) return false;
    // With 9 remembered, 7 is refused, 12 is accepted and remembered, and 0 is accepted but leaves
    // 9 standing. An equal number passes.
    last = std::max(last, number);
    return true;
}

// Finding the slot also records the number, so this is more than a lookup: older replies about the
// slot are refused from then on. An unknown profession or position gives null as well.
BagVO* PlayerModel::answeredSlot(const Payload& kept)
{
    ProfessionEquipmentVO* slots = _player->equipment(kept["profession"].integer());
    BagVO* slot = slots ? slots->getEquipItemByPos(kept["pos"].integer()) : nullptr;
    return slot && acceptAsLatest(*slot, kept["number"].integer()) ? slot : nullptr;
}

// Reads what a profession wears. Such a record may come before the reply to the request that put a piece on.
void PlayerModel::parseEquipment(const Record& player, int profession, int number)
{
    ProfessionEquipmentVO* slots = _player->equipment(profession);
    const ProfessionVO* known = _player->profession(profession);
    // Collects only the pieces whose slots accept this number, so that an outdated reply can still
    // bring news for slots that nothing newer has touched.
    Record news = Record::list();
    for (const Record& item : player["equips"].items()) {
        BagVO* slot = slots ? slots->getEquipItemByPos(item["info"]["pos"].integer()) : nullptr;
        if (!slot || !acceptAsLatest(*slot, number)) continue;
        BagVO* cell = _cells->getItem(item["itemId"].number());
        // The piece is still in the bag, so the reply to putting it on has not been handled.
        // Swapping it here moves the old piece to the bag; wearEquipmentReturn() later finds the
        // piece in place and stops.
        if (cell && known && known->profession) putOn(*slots, *cell); // until the profession is known, the bag may be outdated too
        news.add(item);
    }
    _player->parseEquipment(Record::map({{"equips", news}}), profession);
}

// Swaps the piece in the cell with the one worn.
void PlayerModel::putOn(ProfessionEquipmentVO& slots, BagVO& cell)
{
    BagVO* slot = slots.getEquipItemByPos(cell.equipPos);
    if (!slot) return;
    // Both items are held by these locals until the end. The cell lets go of its item when it
    // receives the removed one, and the listeners get plain pointers.
    const auto worn = cell.share();
    const auto removed = slots.changeItem(slot->equipPos, worn);
    // Null if the slot was empty; the bag cell then simply becomes empty.
    if (removed) removed->inUse = 0;
    _cells->changeItem(cell, removed);
    // Sent only after slot and cell have both changed, so listeners see the finished swap.
    equipmentReplaced.dispatch(worn.get(), removed.get());
    _signal->dispatch(PlayerSignal::TYPE_EQUIPMENT_CHANGE, slot);
}

void PlayerModel::wearEquipmentReturn(const Record&, const Payload& kept)
{
    const BagVO* slot = answeredSlot(kept);
    const double itemId = kept["itemId"].number();
    const int profession = kept["profession"].integer();
    // The item is already worn if parseEquipment() put it on before this reply came; a second swap
    // would be wrong.
    if (!slot || slot->itemId() == itemId) return;
    if (BagVO* cell = _cells->getItem(itemId))
        putOn(*_player->equipment(profession), *cell);
    else
        requestProfession(profession); // the bag has been sent anew meanwhile, without the piece
}

void PlayerModel::takeoffEquipmentReturn(const Record&, const Payload& kept)
{
    BagVO* slot = answeredSlot(kept);
    if (!slot || slot->empty()) return;
    // Taken before the slot is emptied, so that the item still exists when equipmentReplaced hands
    // it out. The bag is not touched here.
    const auto removed = slot->share();
    slot->changeItem(nullptr);
    equipmentReplaced.dispatch(nullptr, removed.get());
    _signal->dispatch(PlayerSignal::TYPE_EQUIPMENT_CHANGE, slot);
}

void PlayerModel::playerSkinInit(const Record& body)
{
    _player->skinList.parse(body);
    Keys::from(body)("prof11SkinId", _player->prof11SkinId)("prof12SkinId", _player->prof12SkinId)("prof13SkinId", _player->prof13SkinId);
}

void PlayerModel::playerSkinChanged(const Record& body)
{
    _player->skinList.skinChanged(body);
}

// --- Heroes ---

void PlayerModel::updateHeroData()
{
    _player->power = _player->calcPower();
}

void PlayerModel::initFarmHeroData(const Record& farmHeroes)
{
    _player->heros->initFarmHeroData(farmHeroes);
    updateHeroData();
}

void PlayerModel::changeFarmHero(const Record& reply)
{
    // Places are cleared before the new ones are set. Run after resetFightHero(), this would wipe
    // the place of a hero that is in both lists.
    for (const Record& id : reply["standHeroes"].items())
        if (heroes::HeroVO* hero = _player->heros->getHeroByHeroId(id.number())) hero->fightPos = 0;
    _player->heros->resetFightHero(reply["farmHeroes"]);
    updateHeroData();
}

void PlayerModel::summonHeroData(const Record& body)
{
    heroes::HeroVO* hero = _player->heros->addOneHero(body);
    if (!hero) return;
    // Power and quality are brought up to date before the effect is queued with the new hero.
    updateHeroData();
    _player->heros->updateTotalQuality();
    _events->addOneEventToEqueue({network::EventQueueVO::TYPE_SUMMON_HERO_EFFECT, Payload(hero)});
}

// --- Counts and times ---

void PlayerModel::initInstanceInfoData(const Record& body)
{
    _player->instInfoLst->parse(body);
}

void PlayerModel::instanceInfoChange(const Record& body)
{
    const Record& record = body["instanceInfo"];
    // Updates an instance already in the list; a record for any other type is ignored.
    if (InstanceVO* instance = _player->instInfoLst->getInstance(record["instanceTypeId"].integer())) instance->parse(record);
}

void PlayerModel::initDailyUses(const Record& body)
{
    _player->dailyUseLst->parse(body);
}

void PlayerModel::dailyUseChanged(const Record& body)
{
    _player->dailyUseLst->changeOne(body);
}

void PlayerModel::initDailyExchanges(const Record& body)
{
    _player->dailyExchangeLst->parse(body);
}

void PlayerModel::dailyExchangeChanged(const Record& body)
{
    _player->dailyExchangeLst->changeOne(body);
}

void PlayerModel::initSysBuf(const Record& body)
{
    _player->sysBuff->parse(body);
}

void PlayerModel::sysBufChanged(const Record& body)
{
    _player->sysBuff->changeOne(body);
}

// --- Polishing and refining ---

StrengthenEquipVO* PlayerModel::getStrengthenVO(BagVO* cell)
{
    if (!StrengthenEquipVO::accepts(cell)) return nullptr;
    // Kept by item, not by cell, so the same object is found again after the item has moved. The
    // cell is therefore set anew at each call.
    auto& known = _strengthened[cell->itemId()];
    if (!known) known = std::make_unique<StrengthenEquipVO>();
    known->setBagVO(*cell);
    return known.get();
}

// Destroys the objects that getStrengthenVO() has handed out, so no pointer to one may be used
// afterwards.
void PlayerModel::removeAllStrengthenEquip()
{
    _strengthened.clear();
}

void PlayerModel::clearForLogout()
{
    // Ends delayed requests first, so that none is sent after the logout. The request numbers are
    // kept, and _answeredPower is cleared by the next initData().
    _soon.endCallbacks();
    removeAllStrengthenEquip();
    _player->clearForLogout();
}

}
