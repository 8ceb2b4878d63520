#pragma once
#include "game/services/network/Protobuf.h"

#include <functional>
#include <map>
#include <string>

namespace game::network
{

// Route names and the codes that the server gave them. A code keeps its last name for as long as the program runs.
class Routedic
{
public:
    void init(const engine::Record& dict);
    int getID(std::string_view route) const; // 0 when the route has none
    std::string getName(int code) const;     // empty when the code has none

private:
    engine::Record _codes;
    std::map<int, std::string> _names; // no hash table, as a server could choose codes with the same hash
};

// What a data package carries: a request, a notice that gets no reply, the reply to a request, or a push.
struct Message {
    enum Type : uint8_t { TYPE_REQUEST, TYPE_NOTIFY, TYPE_RESPONSE, TYPE_PUSH };

    uint32_t id = 0; // the same in a request and its reply; 0 in other messages
    Type type = TYPE_NOTIFY;
    std::string route;
    engine::Record body;
};

// Turns messages into bytes and back, by the dictionary and the schemas of the latest handshake. What cannot be read throws Malformed.
class MessageCodec
{
public:
    void init(const engine::Record& sys); // the `sys` of a handshake reply, with `dict` and `protos`

    std::string encode(uint32_t id, std::string_view route, const engine::Record& body) const; // id 0: a notice

    // `routeOf` returns the route of a request that waits for its reply, and "" for any other id.
    using RouteOf = std::function<std::string(uint32_t id)>;
    Message decode(std::string_view bytes, const RouteOf& routeOf) const;

    // The two steps of decoding: all but the body, and the body, which may take long.
    struct Head {
        Message message;
        size_t bytes;
    };
    Head decodeHead(std::string_view bytes, const RouteOf& routeOf) const;
    engine::Record decodeBody(std::string_view route, std::string_view bytes) const;

private:
    Routedic _routes;
    Protobuf _bodies;
};

}
