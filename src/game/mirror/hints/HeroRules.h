#pragma once
#include "engine/base/Injector.h"

#include <array>

namespace game
{
class BagVO;
}
namespace game::bag
{
class BagModel;
}
namespace game::heroes
{
class HeroVO;
}
namespace game::player
{
class PlayerVO;
}
namespace game::tables
{
class StcConstDefineModel;
}

namespace game::hints
{

inline constexpr int SKILL_POINTS_WORTH_A_HINT = 30;

// Below EmpiricalValueVO::MAX_LEVEL a skill is limited by its owner's level, from there on by `limit`.
bool skillCanRise(int skillLevel, int ownerLevel, int limit);

// What can be done now with a summoned hero. Whether the silver suffices is not checked.
class HeroRules
{
public:
    std::vector<BagVO*> potions;
    void readRunes(); // reads the levels in the bag; to be called when its runes have changed

    using Hero = const heroes::HeroVO&;
    bool canUpgrade(Hero hero) const;
    bool canSkill(Hero hero) const;
    bool canEquipment(Hero hero) const;
    bool canStar(Hero hero) const;
    bool canWonderLevel(Hero hero) const;
    bool canWonderQuality(Hero hero) const;
    bool canWingStar(Hero hero) const;
    bool canWingQuality(Hero hero) const;
    bool canDevilFruit(Hero hero) const;
    bool canRune(Hero hero) const; // also sets the `canRune` of each slot

private:
    std::array<int, 9> _bestRuneLevel{}; // for each slot; -1 where the bag has none
    engine::Inject<player::PlayerVO> _player;
    engine::Inject<bag::BagModel> _bag;
    engine::Inject<tables::StcConstDefineModel> _limits;
};

}
