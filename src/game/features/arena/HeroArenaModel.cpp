/*
 * Keeps the hero lineups of an arena as flat lists of card ids and cuts them into teams on demand.
 * Edits go out as save requests and leave the stored cards alone; replies come in through
 * setLineupSuccess(), which stores them and announces the change. Once the server has answered, a
 * stance that is still empty gets a default lineup from the player's own cards.
 */
#include "game/features/arena/HeroArenaModel.h"

#include "game/mirror/lineup/ChangeLineupModel.h"

namespace game::arena
{

using engine::Record;
using lineup::Lineup;
using network::GatewayReqSignal;

// The keys and the events are both indexed by stance, so their order must follow the values of
// Stance. The 0 means that a new attack lineup raises no signal here.
Arena5v5Model::Arena5v5Model()
    : HeroArenaModel(ARENA_5V5, {GatewayReqSignal::TYPE_ARENA_SET_LINEUP_5V5,
                                 {"hero5v5DefLineup", "hero5v5AtkLineup"},
                                 {ArenaSignal::TYPE_HERO_LINEUP_DEF_5V5, 0}})
{
}

Arena15v15Model::Arena15v15Model()
    : HeroArenaModel(ARENA_15V15, {GatewayReqSignal::TYPE_ARENA_SET_LINEUP_15V15,
                                   {"hero15v15DefLineup", "hero15v15AtkLineup"},
                                   {ArenaSignal::TYPE_HERO_LINEUP_DEF_15V15, ArenaSignal::TYPE_HERO_LINEUP_ATK_15V15}})
{
}

std::vector<Lineup> HeroArenaModel::teams(Stance stance) const
{
    std::vector<Lineup> all(size_t(arena.teams));
    const std::vector<int>& cards = _cards[stance];
    // The position decides the team: with five slots each, index 7 belongs to the second team.
    // Zeros are skipped, so a team's heroes close up, and cards beyond the last team are ignored.
    for (size_t i = 0; i < std::min(cards.size(), all.size() * TEAM_SIZE); ++i)
        if (cards[i]) all[i / TEAM_SIZE].heroes.push_back(cards[i]);
    return all;
}

OpponentVO::Heroes HeroArenaModel::heroes(Stance stance, int team) const
{
    const auto own = _roster->herosOf(teams(stance).at(size_t(team)).heroes);
    return {own.begin(), own.end()};
}

void HeroArenaModel::save(Stance stance, const std::vector<int>& cards)
{
    _requests->send(_lineups.save, {Record::list(std::vector<Record>(cards.begin(), cards.end())), int(stance)});
}

void HeroArenaModel::saveTeams(Stance stance, const std::vector<Lineup>& teams)
{
    std::vector<int> cards;
    // With several teams each must fill its five slots, or the next team's heroes would slide into
    // it. A single team can stay short.
    for (const Lineup& team : teams) std::ranges::copy(teams.size() > 1 ? team.padded(TEAM_SIZE) : team.heroes, std::back_inserter(cards));
    save(stance, cards);
}

void HeroArenaModel::swapLineup(int code, Stance stance)
{
    std::vector<Lineup> all = teams(stance);
    size_t lower = all.size(); // the index of the second team to swap; past the end: none
    // Code 23 gives 2, which swaps indexes 1 and 2. An arena of one team returns below for every
    // code.
    if (code == 12 || code == 21) lower = 1;
    if (code == 23 || code == 32) lower = 2;
    if (lower >= all.size() || !knows(stance)) return; // what is not known yet would be saved as empty
    std::swap(all[lower - 1], all[lower]);
    saveTeams(stance, all);
}

void HeroArenaModel::saveStrongest(Stance stance)
{
    std::vector<int> cards = _roster->getHerosCardID(_roster->herosByMainProp());
    const size_t places = size_t(arena.teams * TEAM_SIZE);
    // With too few cards for all places nothing is saved, and the lineup stays empty.
    if (cards.size() < places) return;
    cards.resize(places);
    save(stance, cards);
}

void HeroArenaModel::lineupReturn(const Record& reply)
{
    // Both steps must precede checkLineup(): it does nothing before an answer, and would replace a
    // saved lineup that is not stored yet.
    _answered = true;
    setLineupSuccess(reply);
    checkLineup();
}

void HeroArenaModel::setLineupSuccess(const Record& reply)
{
    for (const Stance stance : {ATTACK, DEFENCE}) {
        const auto cards = reply[_lineups.keys[stance]].items();
        // An empty or absent list leaves the known cards as they are.
        if (cards.empty() || !isNews(reply, stance)) continue;
        _cards[stance].clear();
        for (const Record& card : cards) _cards[stance].push_back(card.integer());
        if (_lineups.events[stance]) _signal->dispatch(_lineups.events[stance]);
    }
}

void HeroArenaModel::checkLineup()
{
    for (const Stance stance : {ATTACK, DEFENCE})
        if (_answered && _cards[stance].empty()) saveStrongest(stance);
}

void HeroArenaModel::clearForLogout()
{
    ArenaModel::clearForLogout();
    _cards = {};
    // After the next login an empty lineup again means "not known yet" until the reply is there.
    _answered = false;
    showStance = DEFENCE;
}

}
