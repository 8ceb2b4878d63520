/*
 * Writes and reads the four-byte header before each package body, with the length's high byte
 * first: 70000 is sent as 1, 17, 112.
 */
#include "game/services/network/Package.h"

#include "engine/base/Text.h"

#include <stdexcept>

namespace game::network
{

std::string Package::encode(Type type, std::string_view body)
{
    if (body.size() > MOST_BYTES) throw std::length_error(engine::text("package body of ", body.size(), " bytes"));
    std::string all{char(type), char(body.size() >> 16), char(body.size() >> 8), char(body.size())};
    all += body;
    return all;
}

Package Package::decode(std::string_view header)
{
    // Goes through uint8_t, as a plain char may be negative.
    const auto byte = [&](size_t at) { return size_t(uint8_t(header.at(at))); };
    return {uint8_t(byte(0)), byte(1) << 16 | byte(2) << 8 | byte(3)};
}

}
