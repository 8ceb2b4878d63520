#pragma once
#include <string>
#include <string_view>

namespace engine
{

// Hashes of texts and files, in lower-case hexadecimal digits.
struct Digest {
    static std::string md5Hex(std::string_view bytes);
    static std::string sha256Hex(std::string_view bytes);
};

}
