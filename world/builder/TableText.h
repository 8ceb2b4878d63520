#pragma once
#include "Sources.h"

#include <map>
#include <string>

namespace world
{

// The files of the table archive, in the text formats that the client decodes.
std::map<std::string, std::string> tableFiles(const std::filesystem::path& folder, Tables& tables);

}
