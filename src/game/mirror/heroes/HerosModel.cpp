/*
 * Owns the roster of heroes, one for each card, and turns gateway pushes and replies into changes
 * of them. initHeroListData() builds the roster: listed heroes are read, the other cards of the
 * table stay unsummoned. Single changes find their hero by card id and set its fields, whose own
 * announcements refresh rows and cells; the model then recounts its totals or sends a signal where
 * needed. The farm team and the browse list only refer to heroes of the roster, so they are
 * cleaned up when heroes are destroyed. A team that arrives before its heroes waits for the next
 * list.
 */
#include "game/mirror/heroes/HerosModel.h"

#include "engine/base/Log.h"
#include "game/mirror/heroes/HeroVO.h"
#include "game/services/core/AlertMsg.h"
#include "game/services/core/HTMLFormatting.h"
#include "game/services/network/GatewayTables.h"
#include "game/services/tables/HeroTables.h"

namespace game::heroes
{

using engine::Record;

HerosModel::HerosModel() = default;
HerosModel::~HerosModel() = default;

// --- Look-ups and sums ---

HeroVO* HerosModel::getHeroByHeroCardId(int cardId) const
{
    const auto found = dicAllHeros.find(cardId);
    return found == dicAllHeros.end() ? nullptr : found->second.get();
}

HeroVO* HerosModel::getHeroByHeroId(double heroId) const
{
    if (!heroId) return nullptr; // the id of every hero that is not summoned
    for (const auto& [card, hero] : dicAllHeros)
        if (hero->heroId == heroId) return hero.get();
    return nullptr;
}

HeroVO* HerosModel::getFightedHero(double heroId) const
{
    const auto found = std::ranges::find(arrAllFighted, heroId, &HeroVO::heroId);
    return heroId && found != arrAllFighted.end() ? *found : nullptr;
}

template<class Keep>
HerosModel::Heroes HerosModel::all(Keep&& keep) const
{
    Heroes heroes;
    for (const auto& [card, hero] : dicAllHeros)
        if (keep(*hero)) heroes.push_back(hero.get());
    return heroes;
}

// A strict order for sorting: heroes with a star row first, then legends, then power, level, star
// and quality from high to low, and last the lower heroId. Null sorts behind every hero.
bool HerosModel::onSortHeroVO(const HeroVO* a, const HeroVO* b)
{
    // ~x equals -x - 1, which turns the order round without overflow: ~5 is -6 and comes before
    // ~3, which is -4.
    const auto rank = [](const HeroVO& hero) {
        const auto& row = hero.tblPropHeroStarVO;
        // ~ puts the greatest first.
        return std::tuple(!row, ~row->isLegend, ~hero.power(), ~hero.eLevel(), ~hero.heroStar(), ~hero.heroQuality(), hero.heroId);
    };
    return a && (!b || rank(*a) < rank(*b));
}

// Summonable cards come first, then those with the higher star row, then cards that are not
// legends, then the lower card id.
static void sortNotSummoned(HerosModel::Heroes& heroes)
{
    std::ranges::stable_sort(heroes, {}, [](const HeroVO* hero) {
        const auto& row = hero->tblPropHeroStarVO;
        return std::tuple(!hero->canSummon(), ~row->heroStar, row->isLegend, hero->heroCardId());
    });
}

HerosModel::Heroes HerosModel::getAllSummoned(bool sorted) const
{
    Heroes heroes = all([](const HeroVO& hero) { return hero.summoned; });
    if (sorted) std::ranges::stable_sort(heroes, onSortHeroVO);
    return heroes;
}

HerosModel::Heroes HerosModel::getAllCanSummon(bool sorted) const
{
    Heroes heroes = all([](const HeroVO& hero) { return !hero.summoned && hero.canSummon(); });
    if (sorted) sortNotSummoned(heroes);
    return heroes;
}

HerosModel::Heroes HerosModel::getAllNotSummoned(bool sorted) const
{
    Heroes heroes = all([](const HeroVO& hero) { return !hero.summoned && !hero.canSummon(); });
    if (sorted) sortNotSummoned(heroes);
    return heroes;
}

HerosModel::Heroes HerosModel::getAllSortByPower() const
{
    Heroes heroes = getAllSummoned();
    std::ranges::stable_sort(heroes, std::greater(), &HeroVO::power);
    return heroes;
}

HeroVO* HerosModel::getMaxPowerHero() const
{
    const Heroes heroes = getAllSortByPower();
    return heroes.empty() ? nullptr : heroes.front();
}

int HerosModel::summonedHerosCount() const
{
    return int(std::ranges::count_if(dicAllHeros, [](const auto& entry) { return entry.second->summoned; }));
}

int64_t HerosModel::calcAllHerosAttack() const
{
    int64_t sum = 0;
    for (const HeroVO* hero : getAllSummoned()) sum += hero->entity.power.powerDamage;
    return sum;
}

int64_t HerosModel::calcAllHerosDefense() const
{
    int64_t sum = 0;
    for (const HeroVO* hero : getAllSummoned()) sum += hero->entity.power.powerResist;
    return sum;
}

// Freezes the sorted order into the browse list, so that paging with getHeroVO() does not jump
// when power or level changes meanwhile. Returns the first hero, or null if none is summoned.
HeroVO* HerosModel::initHeroSummoned()
{
    const Heroes heroes = getAllSummoned(true);
    _browseList.assign(heroes.begin(), heroes.end());
    return heroes.empty() ? nullptr : heroes.front();
}

HeroVO* HerosModel::getHeroVO(HeroVO* current, int direction) const
{
    const size_t count = _browseList.size();
    const auto at = std::ranges::find(_browseList, current, &engine::Weak<HeroVO>::get);
    // An empty list leaves here too, so the remainder below does not divide by zero.
    if (!current || at == _browseList.end()) return current;
    // A step back is count - 1 steps forward, which keeps the unsigned sum from going below zero:
    // with 5 heroes, index 0 goes to (0 + 4) % 5 = 4.
    const size_t step = direction == PREVIOUS ? count - 1 : direction == NEXT ? 1 : 0;
    return _browseList[(size_t(at - _browseList.begin()) + step) % count].get();
}

bool HerosModel::showAnother(int direction)
{
    HeroVO* next = getHeroVO(heroCurrShow.get(), direction);
    // With no hero on show there is nothing to step from. A hero outside the browse list comes
    // back as itself and is announced again.
    if (!next) return false;
    heroCurrShow = next;
    _signal->dispatch(HerosSignal::TYPE_SHOW_HERO_CHANGE);
    return true;
}

HeroVO* HerosModel::getOneHeroByItem(const BagVO& cell) const
{
    if (cell.type() != ItemType::ITEM_TYPE_HERO) return nullptr;
    // Takes the first summoned hero with an empty slot that asks for this item; canWear() also
    // demands that the slot's own cell holds at least one.
    for (HeroVO* hero : getAllSummoned())
        for (const HeroEquipmentVO& slot : hero->equipment)
            if (slot.itemId == cell.typeId() && slot.canWear()) return hero;
    return nullptr;
}

// Recounts everything over the summoned heroes and announces only totals that differ, so it can
// run after a push that changed nothing.
void HerosModel::updateTotalQuality()
{
    std::array<int64_t, TOTALS> sums{};
    const auto read = [](int step) { return std::max(step, 0); }; // -1: the record did not tell
    for (const HeroVO* hero : getAllSummoned()) {
        const HeroEntityVO& entity = hero->entity;
        sums[QUALITY] += hero->heroQuality();
        sums[WONDER_LEVEL] += read(entity.wonder.wonderLevel());
        sums[WONDER_QUALITY] += read(entity.wonder.wonderQuality());
        sums[WING_STAR] += read(entity.wing.wingStar());
        sums[WING_QUALITY] += read(entity.wing.wingQuality());
        // Stars count up to 5 and the rest as awakening: star 7 adds 5 and 2, star 3 adds 3 and 0.
        sums[STAR] += std::min(hero->heroStar(), 5);
        sums[AWAKEN] += std::max(hero->heroStar(), 5) - 5;
    }
    static constexpr HerosSignal::Code CODES[] = {HerosSignal::TYPE_TOTAL_QUALITY_CHANGE, HerosSignal::TYPE_WONDER_TOTAL_LEVEL,
                                                  HerosSignal::TYPE_WONDER_TOTAL_QUALITY, HerosSignal::TYPE_WING_TOTAL_STAR,
                                                  HerosSignal::TYPE_WING_TOTAL_QUALITY,   HerosSignal::TYPE_TOTAL_STAR_CHANGE,
                                                  HerosSignal::TYPE_TOTAL_AWAKEN_CHANGE};
    for (size_t i = 0; i < TOTALS; ++i) {
        if (_totals[i] == sums[i]) continue;
        // Stored before the signal, so a listener reads the new value; totals later in the loop
        // may still be old at that moment.
        _totals[i] = sums[i];
        _signal->dispatch(CODES[i], this);
    }
}

// --- The roster ---

HeroVO& HerosModel::makeHero(int cardId)
{
    // Replaces and destroys a hero already held for this card, so callers look the card up first.
    auto& hero = dicAllHeros[cardId] = std::make_unique<HeroVO>();
    hero->entity.power.signal.add(this, &HerosModel::onPower);
    return *hero;
}

void HerosModel::onPower(int code, const engine::Payload&)
{
    // Repeats the power change of one hero as a signal of the model, so listeners need not
    // subscribe to each hero.
    if (code == VOSignal::TYPE_POWER) _signal->dispatch(code, this);
}

void HerosModel::keepOnly(const std::set<int>& cards)
{
    const auto isGone = [&](const auto& entry) { return entry.second->summoned && !cards.count(entry.first); };
    // The team holds plain pointers, so they go before the heroes are destroyed. The weak
    // references of the browse list turn empty only after that, so they are swept last.
    for (const auto& entry : dicAllHeros)
        if (isGone(entry)) std::erase(arrAllFighted, entry.second.get());
    std::erase_if(dicAllHeros, isGone);
    std::erase_if(_browseList, [](const engine::Weak<HeroVO>& hero) { return !hero; });
}

void HerosModel::initHeroListData(const Record& body)
{
    const auto records = body["heroes"].items();
    std::set<int> named;
    for (const Record& record : records) named.insert(record["heroCardId"].integer());
    keepOnly(named); // the server has taken the others back
    // Gives each card of the star table a hero if it has none. That includes cards whose hero was
    // just dropped: they come back unsummoned.
    for (const tables::TBLPropHeroStarVO* row : _stars->getAllHeros())
        if (const int card = row->heroCardId; !getHeroByHeroCardId(card)) makeHero(card).setHeroCardId(card);
    for (const Record& record : records) {
        const int card = record["heroCardId"].integer();
        if (card <= 0) {
            engine::Log::warning("hero record without a card skipped");
            continue;
        }
        HeroVO* hero = getHeroByHeroCardId(card);
        (hero ? *hero : makeHero(card)).parse(record);
    }
    for (const auto& [card, hero] : dicAllHeros)
        if (!hero->summoned) hero->initNotSummoned();
    updateTotalQuality();
    // A copy, because updateFarmTeam() clears _awaitedTeam while initFarmHeroData() still needs
    // the list.
    if (const Record team = _awaitedTeam; team.size()) {
        initFarmHeroData(team);
        _signal->dispatch(VOSignal::TYPE_POWER, this);
    }
    _signal->dispatch(VOSignal::TYPE_UPDATE_HERO_LIST, this);
}

HeroVO* HerosModel::addOneHero(const Record& body)
{
    const int card = body["heroId"].integer();
    if (card <= 0 || !body["hero"].isMap()) {
        engine::Log::warning("summoned hero without a record skipped");
        return nullptr;
    }
    // A card that waited unsummoned becomes the summoned hero in place, so pointers to it stay
    // valid.
    HeroVO* held = getHeroByHeroCardId(card);
    HeroVO& hero = held ? *held : makeHero(card);
    hero.parse(body["hero"]);
    _signal->dispatch(HerosSignal::TYPE_ADD_ONE_SUMMONED_HERO, &hero);
    return &hero;
}

void HerosModel::clearForLogout()
{
    arrAllFighted.clear();
    _awaitedTeam = {};
    _browseList.clear();
    dicAllHeros.clear();
    // Back to zero, so that the totals of the next roster are announced unless they are zero too.
    _totals = {};
    showTabbar = -1;
}

// --- Single changes. Unknown heroes and missing experience are ignored. A missing level, star or quality reads as 0. ---

HeroVO* HerosModel::heroOf(const Record& body) const
{
    return getHeroByHeroCardId(body["heroId"].integer());
}

void HerosModel::heroFightPropChanged(const Record& body)
{
    HeroVO* hero = heroOf(body);
    if (!hero) return;
    Record record = body["hero"];
    if (hero->entity.ageOf(record) == NPCVO::OLDER) // a reply has overtaken this push, and has brought newer skills and power
        for (const char* key : {"skillIdQ", "skillIdW", "skillIdE", "skillIdR", "powerCure", "powerDamage", "powerResist"})
            record.remove(key);
    hero->parse(record);
}

void HerosModel::levelChanged(const Record& body)
{
    HeroVO* hero = heroOf(body);
    if (!hero) return;
    hero->entity.level = body["level"].integer();
    // NAN marks a missing number, as 0 would pass for a real one.
    hero->entity.expValue.maxValue = body["maxExp"].finite().value_or(NAN);
    hero->entity.expValue.setLevel(hero->entity.level);
    hero->entity.expValue.arrived(EmpiricalValueVO::LEVEL);
}

void HerosModel::peakLevelChanged(const Record& body)
{
    HeroVO* hero = heroOf(body);
    if (!hero) return;
    hero->entity.expValue.peakLevel = body["peakLevel"].integer();
    hero->entity.expValue.arrived(EmpiricalValueVO::LEVEL);
}

void HerosModel::heroExpChange(const Record& body)
{
    HeroVO* hero = heroOf(body);
    if (!hero) return;
    hero->entity.expValue.value = body["exp"].finite().value_or(NAN);
    hero->entity.expValue.arrived(EmpiricalValueVO::VALUE);
}

void HerosModel::heroPeakExpChange(const Record& body)
{
    HeroVO* hero = heroOf(body);
    if (!hero) return;
    hero->entity.expValue.peakValue = body["peakExp"].finite().value_or(NAN);
    hero->entity.expValue.arrived(EmpiricalValueVO::VALUE);
}

void HerosModel::starChanged(const Record& body)
{
    // The assignment alone makes the hero find its new star rows; the totals are recounted after
    // it, so they include the new star.
    if (HeroVO* hero = heroOf(body)) hero->entity.heroStar = body["heroStar"].integer();
    updateTotalQuality();
}

void HerosModel::qualityChanged(const Record& body)
{
    if (HeroVO* hero = heroOf(body)) hero->entity.heroQuality = body["heroQuality"].integer();
    updateTotalQuality();
}

void HerosModel::wonderLevelChanged(const Record& body)
{
    if (HeroVO* hero = heroOf(body)) hero->entity.wonder.setWonderLevel(body["wonderLevel"].integer());
    updateTotalQuality();
}

void HerosModel::wonderQualityChanged(const Record& body)
{
    if (HeroVO* hero = heroOf(body)) hero->entity.wonder.setWonderQuality(body["wonderQuality"].integer());
    updateTotalQuality();
}

void HerosModel::wingStarChanged(const Record& body)
{
    if (HeroVO* hero = heroOf(body)) hero->entity.wing.setWingStar(body["wingStar"].integer());
    updateTotalQuality();
}

void HerosModel::wingQualityChanged(const Record& body)
{
    if (HeroVO* hero = heroOf(body)) hero->entity.wing.setWingQuality(body["wingQuality"].integer());
    updateTotalQuality();
}

void HerosModel::runesChanged(const Record& body)
{
    HeroVO* hero = heroOf(body);
    if (!hero) return;
    hero->changeRunes(body["runes"]);
    _signal->dispatch(HerosSignal::TYPE_HERO_RUNE_CHANGED);
}

void HerosModel::heroEquipsChanged(const Record& body)
{
    HeroVO* hero = heroOf(body);
    if (!hero) return;
    // Writes all four slots, equip1 to equip4. A missing key reads as 0 and empties its slot, so a
    // push has to name each item still worn.
    for (int slot = 0; Field<int> & equip : hero->entity.equips) equip = body["equip" + std::to_string(++slot)].integer();
}

void HerosModel::devilFruitChanged(const Record& body)
{
    HeroVO* hero = heroOf(body);
    // Refused before readFruit(), which would create an entry for whatever id it is given.
    if (!hero || body["devilFruit"]["fruitId"].integer() <= 0) return;
    hero->entity.readFruit(body["devilFruit"]);
    _signal->dispatch(HerosSignal::TYPE_DEVIL_FRUIT_CHANGE, hero);
}

// --- Replies ---

void HerosModel::upgradeSkillReturn(const Record& reply)
{
    if (HeroVO* hero = heroOf(reply)) hero->entity.skillUpgrade(reply);
}

// `total` names the sum that is too low and `step` the action it holds back. With 品质, 120 and 进阶
// the first paragraph reads 佣兵总品质达到120才能继续进阶！
static void tellNeeded(const char* total, const Record& needed, const char* step)
{
    static const std::string style = "f16_#5a2e13_ld6_fwb_tac_ls1";
    AlertMsg::show(HTMLFormatting::pNode(engine::text("佣兵总", total, "达到", needed.integer(), "才能继续", step, "！"), style) +
                   HTMLFormatting::pNode(engine::text("(注：佣兵总", total, "可在排行榜查看)"), style));
}

static bool failed(const Record& reply)
{
    return reply["code"].integer() == network::GatewayType::ROUTE_RETURN_FAIL;
}

void HerosModel::qualityUpgradeReturn(const Record& reply)
{
    if (failed(reply) && reply["subCode"].integer() == 1626) tellNeeded("品质", reply["needTotalQuality"], "进阶");
    // Only announces the outcome; the new quality is set by qualityChanged(), not here. The
    // payload is null for an unknown hero.
    _signal->dispatch(failed(reply) ? HerosSignal::TYPE_QUALITY_UPGRADE_FAIL : HerosSignal::TYPE_QUALITY_UPGRADE_SUCCESS, heroOf(reply));
}

void HerosModel::upgradeStarReturn(const Record& reply)
{
    if (!failed(reply)) return _signal->dispatch(HerosSignal::TYPE_STAR_UPGRADE_SUCCESS, heroOf(reply));
    if (reply["subCode"].integer() == 1628) tellNeeded("觉醒", reply["needTotalExceedStar"], "觉醒");
}

void HerosModel::heroWonderUpgrade(const Record& reply)
{
    HeroVO* hero = heroOf(reply);
    if (!hero) return;
    HeroWonderVO& wonder = hero->entity.wonder;
    // With level 5 held, a late reply of 4 leaves 5. If the reply is the first to bring 1 after 0,
    // the unlock is announced here, and a later push of 1 brings no second one.
    wonder.setWonderLevel(std::max(wonder.wonderLevel(), reply["wonderLevel"].integer())); // an older reply may come last
    _signal->dispatch(HerosSignal::TYPE_WONDER_UPGRADE_SUCCESS, hero);
}

void HerosModel::heroWonderQuality(const Record& reply)
{
    HeroVO* hero = heroOf(reply);
    if (!hero) return;
    HeroWonderVO& wonder = hero->entity.wonder;
    wonder.setWonderQuality(std::max(wonder.wonderQuality(), reply["wonderQuality"].integer()));
    _signal->dispatch(HerosSignal::TYPE_WONDER_UPGRADE_SUCCESS, hero);
}

void HerosModel::heroWingUpgrade(const Record& reply)
{
    _signal->dispatch(HerosSignal::TYPE_WING_UPGRADE_SUCCESS, heroOf(reply));
}

// --- The farm team ---

static std::vector<double> idsOf(const Record& list)
{
    return valueOf<std::vector<double>>(list).value_or(std::vector<double>());
}

void HerosModel::farmHeroChanged()
{
    _signal->dispatch(VOSignal::TYPE_FARM_HERO_CHANGE, this);
}

void HerosModel::initFarmHeroData(const Record& cardIds)
{
    // A hero of the player has its card's id as `heroId`.
    std::vector<double> ids = idsOf(cardIds);
    std::erase_if(ids, [](double id) { return id <= 0; }); // empty seats
    // A list of empty seats leaves the present team alone, whereas resetFightHero() with an empty
    // list clears it.
    if (!ids.empty()) updateFarmTeam(ids);
    // Runs after updateFarmTeam(), which clears _awaitedTeam. If ids 11 and 12 arrive before the
    // roster, neither is found, and initHeroListData() tries the whole list again.
    if (!std::ranges::all_of(ids, [this](double id) { return getHeroByHeroId(id); })) _awaitedTeam = cardIds;
    farmHeroChanged();
}

void HerosModel::parseFightHero(const Record& heroIds)
{
    const std::vector<double> ids = idsOf(heroIds);
    if (ids.empty() || arrAllFighted.empty()) return;
    std::set<double> named(ids.begin(), ids.end()), team;
    named.erase(0); // an empty seat
    for (const HeroVO* hero : arrAllFighted) team.insert(hero->heroId);
    // Compared as sets: for a team of 11 and 12, the list 12, 0, 11 changes nothing, neither the
    // order nor `fightPos`.
    if (named != team) updateFarmTeam(ids);
}

void HerosModel::resetFightHero(const Record& heroIds)
{
    updateFarmTeam(idsOf(heroIds));
}

// arrAllFighted keeps its order, with newcomers at the end, until a member leaves: then it takes the order of `heroIds`. `fightPos` always
// follows `heroIds`.
void HerosModel::updateFarmTeam(const std::vector<double>& heroIds)
{
    _awaitedTeam = {};
    Heroes kept;
    bool newcomer = false;
    for (HeroVO* member : arrAllFighted) member->fightPos = 0;
    // With 11, 12 in the team, the ids 12, 11, 13 leave the array as 11, 12, 13 but give the
    // positions 12 first, 11 second, 13 third. The ids 13, 11 make the array 13, 11, because 12
    // left.
    for (const double id : heroIds) {
        HeroVO* member = getFightedHero(id);
        if (!member) {
            newcomer = true;
            member = getHeroByHeroId(id);
            if (member) arrAllFighted.push_back(member);
        }
        // An id without a hero takes no position, and a repeated one keeps its first.
        if (!member || std::ranges::count(kept, member)) continue;
        kept.push_back(member);
        member->fightPos = int(kept.size());
    }
    // Each kept member is also in arrAllFighted, so a smaller count means that someone left.
    if (kept.size() < arrAllFighted.size()) arrAllFighted = kept;
    if (newcomer) _signal->dispatch(VOSignal::TYPE_FIGHTED_HERO, this);
}

}
