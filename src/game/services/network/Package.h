#pragma once
#include <string>
#include <string_view>

namespace game::network
{

// The unit of the connection in both directions: a byte of type, three of length, and the body.
struct Package {
    enum Type : uint8_t { TYPE_HANDSHAKE = 1, TYPE_HANDSHAKE_ACK, TYPE_HEARTBEAT, TYPE_DATA, TYPE_KICK };
    static constexpr size_t HEADER_BYTES = 4;
    static constexpr size_t MOST_BYTES = 0xffffff;

    uint8_t type = 0;
    size_t length = 0; // of the body

    static std::string encode(Type type, std::string_view body = {});
    static Package decode(std::string_view header); // of exactly HEADER_BYTES
};

}
