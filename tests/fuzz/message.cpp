// One message of a hostile server, after a handshake that knows a dictionary and a schema.
#include "game/services/network/Message.h"
#include "game/services/network/Bytes.h"

#include "TimeLimit.h"

using engine::Record;

// Builds the codec that the inputs share. The type M has a field of its own type, so an input can
// nest messages as deeply as its bytes allow.
static game::network::MessageCodec codecAfterHandshake()
{
    game::network::MessageCodec codec;
    codec.init(*Record::parse(R"({"dict": {"onChat": 1, "r": 2}, "protos": {"server": {"r": {
        "n": {"option": "optional", "type": "uInt32", "tag": 1}, "i": {"option": "repeated", "type": "int32", "tag": 2},
        "t": {"option": "repeated", "type": "string", "tag": 3}, "d": {"option": "repeated", "type": "double", "tag": 4},
        "f": {"option": "optional", "type": "float", "tag": 5}, "m": {"option": "repeated", "type": "M", "tag": 6},
        "__tags": {"1": "n", "2": "i", "3": "t", "4": "d", "5": "f", "6": "m"}, "__messages": {}},
      "message M": {"m": {"option": "optional", "type": "M", "tag": 1}, "t": {"option": "optional", "type": "string", "tag": 2},
        "__tags": {"1": "m", "2": "t"}, "__messages": {}}}}})"));
    return codec;
}

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size)
{
    static const game::network::MessageCodec codec = codecAfterHandshake();
    const TimeLimit limit(size);
    // Malformed is the one exception that a bad message may cause; another one leaves the function
    // and ends the run.
    try {
        // Odd ids belong to the route r, which has a schema, and even ones to an empty route: 3
        // gives "r", 4 gives "".
        const auto message = codec.decode({reinterpret_cast<const char*>(data), size}, [](uint32_t id) { return id % 2 ? "r" : ""; });
        // Writing the body out walks through the values that were decoded.
        message.body.json();
    } catch (const game::network::Malformed&) {
    }
    return 0;
}
