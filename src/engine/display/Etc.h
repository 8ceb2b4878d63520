#pragma once
#include <cstdint>
#include <span>
#include <vector>

namespace engine
{

// Makes one ETC2 picture with opacity out of two of ETC1: the colours, and the opacity as their light.
std::vector<uint8_t> joinEtc(std::span<const uint8_t> colours, std::span<const uint8_t> opacity);

}
