#pragma once
#include "game/features/arena/ArenaModel.h"

namespace game::arena
{

// The arena in which the player fights alone, in one skin for attack and one for defence.
class Arena1v1Model : public ArenaModel
{
public:
    Arena1v1Model() : ArenaModel(ARENA_1V1) {}

    Stance showTabbarSelect = ATTACK; // the lineup that the skin picker opens on

    int skin(Stance stance) const { return _skins[stance]; }  // 0 until it is known
    void saveSkin(Stance stance, int profession, int skinId); // skin() changes only with the reply

    void lineupReturn(const engine::Record& reply) override;
    void setLineupSuccess(const engine::Record& reply) override;
    void clearForLogout() override;

private:
    bool knows(Stance stance) const override { return _skins[stance]; }
    void takeSkin(Stance stance, const engine::Record& skinId, int code);

    std::array<int, 2> _skins{};
};

}
