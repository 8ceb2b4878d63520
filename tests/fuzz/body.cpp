// A schema and a body, both from a hostile server: the first line is the schema set, the rest the body of the route "r".
#include "game/services/network/Bytes.h"
#include "game/services/network/Protobuf.h"

#include "TimeLimit.h"

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size)
{
    const TimeLimit limit(size);
    const std::string_view all(reinterpret_cast<const char*>(data), size);
    const size_t line = all.find('\n');
    const auto schemas = engine::Record::parse(all.substr(0, line));
    if (!schemas || line == std::string_view::npos) return 0;
    game::network::Protobuf protobuf;
    protobuf.init(engine::Record::map({{"client", *schemas}, {"server", *schemas}}));
    try {
        const auto body = protobuf.decode("r", all.substr(line + 1));
        if (!body) return 0;
        protobuf.encode("r", *body);
        body->json();
    } catch (const game::network::Malformed&) {
    }
    return 0;
}
