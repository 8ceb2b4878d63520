#pragma once
#include <string>
#include <string_view>

namespace game::network
{

// The server's texts are shown: what is no character becomes U+FFFD.
std::string_view validText(std::string_view text, std::string& mended); // the text itself where it is all UTF-8
std::string validJson(std::string_view json);                           // also where an escape names half a surrogate pair

}
