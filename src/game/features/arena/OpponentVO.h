#pragma once
#include "game/mirror/ranks/RankItemVO.h"
#include "game/mirror/state/VOBase.h"

namespace game::heroes
{
class HeroVO;
}

namespace game::arena
{

// Whom an arena offers, or the player has challenged. Announces TYPE_ARENA_OPPONENT_INFO_CHANGE.
class OpponentVO : public VOBase
{
public:
    using Heroes = std::vector<const heroes::HeroVO*>; // null: an empty place

    OpponentVO();
    ~OpponentVO() override;

    const std::optional<ranks::RankItemVO>& rankVO() const { return _rankVO; } // none until the row of its place has come
    void setRank(const ranks::RankItemVO* row);                                // another player has no lineup yet
    void setLineupInfo(const engine::Record& lineup);
    void copy(const OpponentVO& other);
    void complete(const OpponentVO& offered); // takes the lineup where the same player was challenged before it had come

    // Where the player fights alone.
    const engine::Record& targetInfo() const { return _lineup[0]; }
    int64_t getPower() const;

    // Where heroes fight. Robots are shown as hero cards.
    Heroes team(int index) const;
    const heroes::HeroVO* heroNamed(std::string_view name) const; // the first, or null

private:
    const heroes::HeroVO* hero(size_t place) const;

    std::optional<ranks::RankItemVO> _rankVO;
    engine::Record _lineup;
    mutable std::vector<std::unique_ptr<heroes::HeroVO>> _heroes; // made of the lineup when first asked for
};
using Opponents = std::array<OpponentVO, 3>;

}
