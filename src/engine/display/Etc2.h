#pragma once
#include <cstdint>
#include <span>
#include <vector>

namespace engine
{

// Joins two ETC1 images, one with the colours and one with the opacity as shades of grey, into one ETC2 image with opacity.
std::vector<uint8_t> joinEtc(std::span<const uint8_t> colours, std::span<const uint8_t> opacity);

}
