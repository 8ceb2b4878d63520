#pragma once
#include <string>
#include <string_view>

namespace engine
{

// Fingerprints of texts and files, in small hexadecimal digits.
struct Digest {
    static std::string md5Hex(std::string_view bytes);
    static std::string sha256Hex(std::string_view bytes);
};

}
