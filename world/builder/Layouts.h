#pragma once
#include "Pictures.h"

#include <filesystem>
#include <map>
#include <string>

namespace world
{

// Layout documents by name, as the client reads them: shorthands written out, every field in its place.
// The pictures that they show are noted in `wanted`.
std::map<std::string, std::string> layouts(const std::filesystem::path& folder, std::map<std::string, Wanted>& wanted);

}
