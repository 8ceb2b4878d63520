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
    static constexpr size_t LAST_REWARD = 2; // later ones are taught like it

    struct Plan {
        std::vector<GuideGroup> groups;
        bool gated = false; // it begins with a panel that ends the panel host's gate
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
