#pragma once
#include "engine/base/Record.h"

#include <memory>
#include <optional>

namespace game::network
{

// Encodes and decodes message bodies by the schemas that the server hands out when a connection opens. Without a schema, a body is JSON.
class Protobuf
{
public:
    Protobuf();

    void init(const engine::Record& protos); // its `client` describes what we send, its `server` what we receive

    // No value if the route has no schema.
    std::optional<std::string> encode(std::string_view route, const engine::Record& body) const;
    std::optional<engine::Record> decode(std::string_view route, std::string_view bytes) const; // throws Malformed

private:
    struct Schemas;
    std::shared_ptr<const Schemas> _client, _server; // copies share them
};

}
