#pragma once
#include "engine/base/Injector.h"
#include "game/toolkit/guide/GuideArrowVO.h"

namespace game
{
class BagCells;
}
namespace game::player
{
class PlayerSkinModel;
class PlayerVO;
}

namespace game::guide
{

class GuideArrowModel;

// Chooses what the player is taught on the way to a reward: only what level, heroes, materials and attempts allow.
class GuideLessons
{
public:
    static constexpr size_t LAST_REWARD = 2; // index of the last reward with lessons of its own: later ones repeat them

    struct Plan {
        std::vector<GuideGroup> groups;
        bool gated = false; // the first step opens a panel; until then the panel host opens no other
    };
    Plan plan(size_t firstReward, size_t lastReward);

private:
    bool holds(int typeId, int count = 1) const;
    bool mayFight(int instance) const;

    engine::Inject<GuideArrowModel> _arrows;
    engine::Inject<player::PlayerVO> _player;
    engine::Inject<player::PlayerSkinModel> _skins;
    engine::Inject<BagCells> _cells;
};

}
