/*
 * Holds the signed-in player and spreads the server's records over its fields and parts.
 * parseInitData() reads the broad data of a login, parse() the smaller set of an update, and
 * setters with rules of their own filter or delay what comes in. Skill levels of the professions
 * flow into the shared skillLevel, and a power signal from the heroes makes the team's power be
 * summed anew. clearForLogout() takes the state back so that the next login starts afresh.
 */
#include "game/mirror/player/PlayerVO.h"

#include "game/mirror/heroes/HeroVO.h"
#include "game/mirror/heroes/HerosModel.h"
#include "game/mirror/player/DailyRecords.h"
#include "game/mirror/state/PlayerType.h"
#include "game/mirror/state/SettingVO.h"
#include "game/services/core/Core.h"

#include <stdexcept>

namespace game::player
{

using engine::Record;

static constexpr int PEAK_SKILL_LEVELS = 140; // skills may go this far beyond the peak level

PlayerVO::PlayerVO()
{
    expValue.hostType = EmpiricalValueVO::PLAYER;
    expValue.signal.add(this, &PlayerVO::onLevel);
}

PlayerVO::~PlayerVO() = default;

void PlayerVO::initialize()
{
    // The team's power is not read from the server here but summed again whenever the heroes
    // announce a power change.
    _herosSignal->add(this, [this](int code, const engine::Payload&) {
        if (code == VOSignal::TYPE_POWER) power = calcPower();
    });
}

PlayerVO& PlayerVO::inst()
{
    PlayerVO* player = engine::Injector::current().built<PlayerVO>();
    if (!player) throw std::logic_error("你来早了");
    return *player;
}

void PlayerVO::onLevel(int code, const engine::Payload&)
{
    // A peak level of 10 allows skills up to 150. The sum is made in 64 bits before it is cut to
    // int.
    if (code == VOSignal::TYPE_LEVEL || code == VOSignal::TYPE_PEAK_LEVEL)
        skillLevel->skillMaxLevel = int(int64_t(expValue.peakLevel()) + PEAK_SKILL_LEVELS);
}

// --- Reading ---

void PlayerVO::commonKeys(Keys& k)
{
    k("headIcons", headList)("curHeadIcon", headIcon)("honor", honor);
}

void PlayerVO::skinKeys(Keys& k)
{
    k("prof11SkinId", prof11SkinId)("prof12SkinId", prof12SkinId)("prof13SkinId", prof13SkinId);
}

void PlayerVO::keys(Keys& k)
{
    k("bagNum", bagCount)("skillPoint", skillPoint)("name", name(), [this](const std::string& name) { setName(name); });
    k("copyrightOnlineTime", copyrightOnlineTime)("mapId", mapId(), [this](int map) { setMapId(map); });
    commonKeys(k);
    // Reading ends here: the skin ids in use are left to parse(), and the parts are read by
    // parseInitData(). The rest is for writing out.
    if (k.in()) return;
    skinKeys(k);
    k("power", power).part("expValue", expValue).part("money", *money).part("vip", *vip).part("counts", *counts);
    k.part("logon", *logon).part("skillLevel", *skillLevel);
    if (useProf()) k.part("useProf", *useProf());
}

void PlayerVO::parseInitData(const Record& player)
{
    // The base version is named because the override in this class reads updates, with fewer keys.
    VOBase::parse(player);
    setting->parse(player["userSetting"]);
    expValue.parse(player);
    money->parse(player);
    // Kept before the parse below overwrites it, to notice the step from 0 to 1.
    const int vipBefore = vip->vip();
    vip->parse(player);
    counts->parse(player["jsonData"]);
    // Applies only to a rise from exactly 0 to exactly 1 with no tickets counted. It follows the
    // parse of the counts, so that a number from the server other than 0 stands.
    if (vipBefore == 0 && vip->vip() == 1 && !counts->quickFarmTickets()) counts->quickFarmTickets.setSilently(2);
    for (VOBase* part : std::initializer_list<VOBase*>{logon, punish, recharge, unionVO, sysBuff}) part->parse(player);
}

void PlayerVO::parse(const Record& player)
{
    Keys k = Keys::from(player);
    k("mapId", mapId(), [this](int map) { setMapId(map); });
    dailyUseLst->parse(player);
    dailyExchangeLst->parse(player);
    heros->parseFightHero(player["fightHeroIdList"]);
    commonKeys(k);
    // An update without skins must not reach the list, as even an empty one would use up its
    // announcement of the first list.
    if (player.has("skinList")) skinList.parse(player["skinList"]);
    // Read after the skins, so that a change of the skin in use finds its skin already listed.
    skinKeys(k);
}

void PlayerVO::parseEquipment(const Record& player, int profession)
{
    if (ProfessionEquipmentVO* slots = equipment(profession)) slots->parse(player["equips"]);
}

// --- Values with a rule of their own ---

void PlayerVO::setName(const std::string& name)
{
    if (!name.empty()) _name = name;
}

void PlayerVO::setMapId(int map)
{
    if (!map || map == _mapId) return;
    _mapId = map;
    // Each new map restarts the wait, so several changes within a second lead to one announcement,
    // a second after the last. The same map again does not prolong it.
    stop(_mapChange);
    _mapChange = after(engine::Milliseconds(1000), [this] { changed(VOSignal::TYPE_MAP_CHANGE); });
}

void PlayerVO::setStrengthenEquip(BagVO* cell)
{
    if (cell == strengthenEquip()) return;
    _strengthenEquip = cell;
    changed(VOSignal::TYPE_PLAYER_STRENGTH_EQUIP_CHANGE);
}

void PlayerVO::changed(int code)
{
    // The shared role name is renewed before listeners hear of the change.
    if (code == VOSignal::TYPE_NAME) Core::roleName = name();
    VOBase::changed(code);
}

// --- Professions ---

ProfessionVO* PlayerVO::profession(int number) const
{
    const auto found = _professions.find(number);
    return found == _professions.end() ? nullptr : found->second.get();
}

ProfessionVO& PlayerVO::addOneProfession(int number)
{
    // Pointers to the former record of this profession and to its skills end here.
    auto& profession = _professions[number] = std::make_unique<ProfessionVO>();
    for (size_t slot = 0; SkillVO * skill : profession->skills()) {
        // The slot is caught by value, so each listener keeps its own number while the loop counts
        // on. A new skill level is offered to the level shared by all professions.
        skill->signal.add(this, [this, slot, skill](int code, const engine::Payload&) {
            if (code == VOSignal::TYPE_SKILL_LEVEL) skillLevel->offer(slot, skill->skillLevel());
        });
        ++slot;
    }
    return *profession;
}

void PlayerVO::forgetProfessions()
{
    // Let go before the professions that it may point to are destroyed.
    _useProf = nullptr;
    _professions.clear();
    for (ProfessionEquipmentVO& slots : _equipment) slots.clearForLogout();
}

void PlayerVO::setUseProf(ProfessionVO* profession)
{
    // Compared by number, not by address. The argument must not be null, as its number is read
    // here and by nobody checked.
    if (useProf() && useProf()->profession == profession->profession) return;
    _useProf = profession;
    // Dispatched directly rather than through changed(), to carry the profession as payload.
    signal.dispatch(VOSignal::TYPE_PLAYER_CHANGE_USE_PROFESSION, profession);
}

bool PlayerVO::isOpen(int profession) const
{
    return profession == PlayerType::PROFESSION_11 ||
           (std::ranges::count(PlayerType::PROFESSIONS, profession) && expValue.level() >= EmpiricalValueVO::MAX_LEVEL);
}

ProfessionEquipmentVO* PlayerVO::equipment(int profession)
{
    // PROFESSION_12 gives index 1; a number below PROFESSION_11 wraps to a huge index and yields
    // null.
    const size_t at = size_t(profession) - PlayerType::PROFESSION_11;
    return at < _equipment.size() ? &_equipment[at] : nullptr;
}

BagVO* PlayerVO::worn(int pos)
{
    ProfessionEquipmentVO* slots = useProf() ? equipment(useProf()->profession) : nullptr;
    return slots ? slots->getEquipItemByPos(pos) : nullptr;
}

int64_t PlayerVO::calcPower() const
{
    if (!useProf()) return 0;
    // A profession of 500 with fighting heroes of 200 and 300 makes 1000.
    int64_t sum = useProf()->power.power();
    for (const heroes::HeroVO* hero : heros->arrAllFighted) sum += hero->power();
    return sum;
}

int64_t PlayerVO::calcPlayerPower(int number) const
{
    // A profession that is not known counts as 0, here and in the two methods below.
    const ProfessionVO* held = profession(number);
    return held ? held->power.power() : 0;
}

int64_t PlayerVO::calcPlayerAttack(int number) const
{
    const ProfessionVO* held = profession(number);
    return held ? held->power.powerDamage : 0;
}

int64_t PlayerVO::calcPlayerDefense(int number) const
{
    const ProfessionVO* held = profession(number);
    return held ? held->power.powerResist : 0;
}

int PlayerVO::getSkinIDByProfession(int number) const
{
    return number == PlayerType::PROFESSION_13 ? prof13SkinId() : number == PlayerType::PROFESSION_12 ? prof12SkinId() : prof11SkinId();
}

// Nothing of this player may show, be sent or be counted once another has come.
void PlayerVO::clearForLogout()
{
    // Stopped first, or a pending map change would still be announced after the logout.
    stop(_mapChange);
    // No longer the old map, so that entering the same one after the next login counts as a
    // change.
    _mapId = -1;
    _name.forget();
    // Back to NAN, which marks the count as unknown, unlike a count of 0.
    bagCount.forget(NAN);
    skillPoint.forget(NAN);
    copyrightOnlineTime.forget();
    power.forget();
    headList.clear();
    for (Field<int>* field : {&headIcon, &honor, &prof11SkinId, &prof12SkinId, &prof13SkinId}) field->forget();
    _strengthenEquip = nullptr;
    forgetProfessions();
    expValue.clearForLogout();
    // This also makes the next skin list count as the first again, which the skins are built from.
    skinList.clearForLogout();
    Core::level = Core::vip = 0;
    Core::roleName.clear();
}

}
