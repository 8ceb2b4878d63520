#pragma once
#include "game/features/arena/ArenaModel.h"
#include "game/mirror/lineup/Lineup.h"

namespace game::lineup
{
class ChangeLineupModel;
}

namespace game::arena
{

// An arena in which heroes fight: a lineup for attack and one for defence, each of one team or of three. The server keeps them, so they
// change with its replies only.
class HeroArenaModel : public ArenaModel
{
public:
    struct Lineups {
        network::Request<2> save;
        std::array<const char*, 2> keys; // in the replies, by stance
        std::array<int, 2> events;       // 0: none
    };
    HeroArenaModel(const ArenaRow& arena, const Lineups& lineups) : ArenaModel(arena), _lineups(lineups) {}

    // What the 15v15 team editor opens on. Afterwards the prepare screen shows `showStance` again.
    Stance showStance = DEFENCE;
    int showTeam = 0;

    bool knows(Stance stance) const override { return !_cards[stance].empty(); }
    std::vector<lineup::Lineup> teams(Stance stance) const;
    OpponentVO::Heroes heroes(Stance stance, int team) const;
    void saveTeams(Stance stance, const std::vector<lineup::Lineup>& teams);
    void swapLineup(int code, Stance stance); // 12 or 21: the first two teams; 23 or 32: the last two

    void lineupReturn(const engine::Record& reply) override;
    void setLineupSuccess(const engine::Record& reply) override;
    void checkLineup() override;
    void clearForLogout() override;

private:
    void saveStrongest(Stance stance);
    void save(Stance stance, const std::vector<int>& cards);

    engine::Inject<lineup::ChangeLineupModel> _roster;
    const Lineups _lineups;
    std::array<std::vector<int>, 2> _cards; // card ids, by stance: five slots a team; an empty one is 0, or missing at the end
    bool _answered = false;                 // the reply about the saved lineups has arrived, even if there are none
};

struct Arena5v5Model : HeroArenaModel {
    Arena5v5Model();
};
struct Arena15v15Model : HeroArenaModel {
    Arena15v15Model();
};

}
