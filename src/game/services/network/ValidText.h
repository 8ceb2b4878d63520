#pragma once
#include <string>
#include <string_view>

namespace game::network
{

// Make the server's texts fit to be shown: what is not valid UTF-8 becomes U+FFFD.
std::string_view validText(std::string_view text, std::string& mended); // `text` itself if all of it is valid, else `mended`
std::string validJson(std::string_view json);                           // also replaces escapes that are half a surrogate pair

}
