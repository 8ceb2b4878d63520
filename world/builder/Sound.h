#pragma once
#include <string>
#include <string_view>
#include <vector>

namespace world
{

// Plays a sheet of notes on small synthetic instruments. See docs/world.md for the notation.
std::vector<float> played(std::string_view sheet);
void writeMp3(const std::vector<float>& sound, const std::string& file);

}
