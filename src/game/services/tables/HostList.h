#pragma once
#include <string_view>

namespace game::tables
{

// Whether a list like "1,3-5" names this host. A damaged list names none, and is logged.
bool hasHost(std::string_view list, std::string_view hostId);

}
