/*
 * Holds an opponent's rank row and raw lineup, and builds hero objects from them when one is first
 * asked for. Whatever changes the row or the lineup empties that cache, so the next call to hero()
 * builds it anew.
 */
#include "game/features/arena/OpponentVO.h"

#include "game/features/arena/ArenaRow.h"
#include "game/mirror/heroes/HeroVO.h"

namespace game::arena
{

using engine::Record;
using heroes::HeroVO;

static constexpr size_t MOST_HEROES = 15;
static constexpr int FIRST_ROBOT_CARD = 41, ROBOT_GRADE = 3;

// Constructor and destructor stand here because the unique_ptr members need the complete HeroVO,
// which the header only declares.
OpponentVO::OpponentVO() = default;
OpponentVO::~OpponentVO() = default;

void OpponentVO::setRank(const ranks::RankItemVO* row)
{
    if (!row || !_rankVO || row->playerId != _rankVO->playerId) _lineup = {};
    _rankVO = row ? std::optional(*row) : std::nullopt;
    // Dropped even if the lineup stays, as the robots' cards depend on the rank.
    _heroes.clear();
    changed(VOSignal::TYPE_ARENA_OPPONENT_INFO_CHANGE);
}

void OpponentVO::setLineupInfo(const Record& lineup)
{
    if (!lineup.isList()) return;
    _lineup = lineup;
    _heroes.clear();
    changed(VOSignal::TYPE_ARENA_OPPONENT_INFO_CHANGE);
}

// Raises no signal, unlike the two setters, so the caller has to refresh what it shows.
void OpponentVO::copy(const OpponentVO& other)
{
    _rankVO = other._rankVO;
    _lineup = other._lineup;
    _heroes.clear();
}

void OpponentVO::complete(const OpponentVO& offered)
{
    if (!_lineup.isList() && _rankVO && offered._rankVO && _rankVO->playerId == offered._rankVO->playerId) copy(offered);
}

int64_t OpponentVO::getPower() const
{
    int64_t sum = 0;
    // A missing or non-finite value counts as 0, and the upper limit keeps the sum well within 64
    // bits.
    for (const char* key : {"powerCure", "powerDamage", "powerResist"})
        sum += int64_t(std::clamp(targetInfo()[key].finite().value_or(0), 0.0, 1e15));
    return sum;
}

// The pointer is valid only until the row or the lineup is next set or copied. A place of 15 or
// more throws.
const HeroVO* OpponentVO::hero(size_t place) const
{
    if (_heroes.empty()) {
        _heroes.resize(MOST_HEROES);
        // Rank 17 gives 17 % 15 = 2, so its first robot gets card 43 and the next 44. The same
        // rank and lineup thus show the same cards each time.
        int robotCard = FIRST_ROBOT_CARD + (_rankVO ? _rankVO->rankId % int(MOST_HEROES) : 0);
        for (size_t i = 0; i < MOST_HEROES; ++i) {
            Record entry = _lineup[i];
            // The place stays null, which callers read as an empty slot.
            if (!entry.isMap()) continue;
            if (entry["entityType"].integer() == EntityVO::MONSTER) {
                entry.set("entityType", int(EntityVO::HERO)).set("heroCardId", robotCard++);
                entry.set("heroStar", ROBOT_GRADE).set("heroQuality", ROBOT_GRADE);
            }
            _heroes[i] = std::make_unique<HeroVO>();
            _heroes[i]->parse(entry);
        }
    }
    return _heroes.at(place).get();
}

OpponentVO::Heroes OpponentVO::team(int index) const
{
    Heroes five;
    // Team 1 takes the places 5 to 9.
    for (int i = 0; i < TEAM_SIZE; ++i) five.push_back(hero(size_t(index * TEAM_SIZE + i)));
    return five;
}

const HeroVO* OpponentVO::heroNamed(std::string_view name) const
{
    for (size_t i = 0; i < MOST_HEROES; ++i)
        if (hero(i) && _lineup[i]["name"].text() == name) return hero(i);
    return nullptr;
}

}
