#pragma once
#include "game/mirror/ranks/RankItemVO.h"
#include "game/mirror/state/VOBase.h"

namespace game::heroes
{
class HeroVO;
}

namespace game::arena
{

// An opponent who is on offer, or whom the player has challenged. Announces TYPE_ARENA_OPPONENT_INFO_CHANGE.
class OpponentVO : public VOBase
{
public:
    using Heroes = std::vector<const heroes::HeroVO*>; // null: an empty slot

    OpponentVO();
    ~OpponentVO() override;

    const std::optional<ranks::RankItemVO>& rankVO() const { return _rankVO; } // none until the row of the rank list has arrived
    void setRank(const ranks::RankItemVO* row);                                // forgets the lineup if this is another player
    void setLineupInfo(const engine::Record& lineup);
    void copy(const OpponentVO& other);
    void complete(const OpponentVO& offered); // fills in the lineup if it is still missing and `offered` is the same player

    // For the 1v1 arena.
    const engine::Record& targetInfo() const { return _lineup[0]; }
    int64_t getPower() const;

    // For the arenas of heroes. Robots are shown as hero cards.
    Heroes team(int index) const;
    const heroes::HeroVO* heroNamed(std::string_view name) const; // the first hero of that name, or null

private:
    const heroes::HeroVO* hero(size_t place) const;

    std::optional<ranks::RankItemVO> _rankVO;
    engine::Record _lineup;
    mutable std::vector<std::unique_ptr<heroes::HeroVO>> _heroes; // made of the lineup when first asked for
};
using Opponents = std::array<OpponentVO, 3>;

}
