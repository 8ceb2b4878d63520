#pragma once
#include <string>

namespace game::player
{
class PlayerVO;
}
namespace game::tables
{
struct TBLGiftVO;
}

namespace game::gifts
{

// Says which limit keeps the player from claiming the gift; "" if none does.
std::string checkGetLimit(const tables::TBLGiftVO& gift, const player::PlayerVO& player);

}
