#pragma once
#include <string>

namespace game::player
{
class PlayerVipVO;
}

namespace game::privileges
{

// How far the player's recharges have come towards the next VIP level; at the highest, towards that one.
struct VipProgress {
    explicit VipProgress(const player::PlayerVipVO& vip);

    int level, next, paid, target, missing;

    double share() const { return target > 0 ? double(paid) / target : 0; }
    std::string text() const { return std::to_string(paid) + "/" + std::to_string(target); }
};

}
