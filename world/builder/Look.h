#pragma once
#include <filesystem>

namespace world
{

// Draws every atlas and every layout as a PNG file, for whoever works on them.
void look(const std::filesystem::path& folder, const std::filesystem::path& sources);

}
