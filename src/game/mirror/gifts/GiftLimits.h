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

// The text of the first limit that keeps the player from claiming the gift, or an empty one.
std::string checkGetLimit(const tables::TBLGiftVO& gift, const player::PlayerVO& player);

}
