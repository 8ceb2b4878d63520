/*
 * Pins down the bytes that client and server exchange, in three layers: packages with a type and a
 * length, the messages inside them with id and route, and the bodies that a schema packs. Encoders
 * are compared with literal bytes; decoders are fed such bytes, and broken ones must make them
 * throw std::runtime_error.
 */
#include "world/server/Schema.h"
#include "world/server/Wire.h"
#include <gtest/gtest.h>

namespace json = boost::json;
using namespace world;
using namespace std::string_literals;

TEST(Bytes, PackagesAsTheyStandOnTheWire)
{
    EXPECT_EQ(package(PackageType::Heartbeat), "\x03\0\0\0"s);
    // The length takes three bytes, the highest first: 0x010203 is 66,051.
    EXPECT_EQ(package(PackageType::Data, std::string(0x010203, 'x')).substr(0, 5), "\x04\x01\x02\x03x"s);

    PackageReader reader;
    const auto stream = package(PackageType::Handshake, "{}") + package(PackageType::HandshakeAck);
    std::string found;
    // One byte at a time, as a socket may deliver them: next() must give nothing until a package
    // is complete.
    for (char byte : stream) {
        reader.add({&byte, 1});
        while (const auto next = reader.next()) found += std::to_string(static_cast<int>(next->type)) + next->body + " ";
    }
    EXPECT_EQ(found, "1{} 2 ");
    // Read as a header, "GET " would promise 4,543,520 bytes; the reader must refuse it instead of
    // waiting for them.
    reader.add("GET / HTTP/1.1");
    EXPECT_THROW(reader.next(), std::runtime_error);
}

TEST(Bytes, MessagesAsTheyStandOnTheWire)
{
    Dictionary dictionary;
    for (const char* route : {"a", "b", "c", "d", "gate.gateHandler.queryEntry"}) dictionary.add(route);

    const auto plain = readRequest("\x00\x01\x1Bgate.gateHandler.queryEntry{}"s, {});
    EXPECT_EQ(plain.id, 1U);
    EXPECT_EQ(plain.route, "gate.gateHandler.queryEntry");
    EXPECT_EQ(plain.body, "{}");
    // The lowest bit of the first byte says that the route is a number, here 5 for the fifth one
    // added. AC 02 is 0x2C + 2 * 128 = 300.
    const auto coded = readRequest("\x01\xAC\x02\x00\x05{}"s, dictionary);
    EXPECT_EQ(coded.id, 300U);
    EXPECT_EQ(coded.route, plain.route);
    EXPECT_EQ(readRequest("\x03\x00\x05"s, dictionary).id, 0U);

    EXPECT_EQ(response(128, "{}"), "\x04\x80\x01{}"s);
    EXPECT_EQ(push("on", "{}", dictionary), "\x06\x02on{}"s);
    EXPECT_EQ(push("c", "{}", dictionary), "\x07\x00\x03{}"s);

    for (const auto& broken : {""s, "\x00"s, "\x00\x80"s, "\x00\x01\x05ga"s, "\x01\x01\x00\x09"s, "\x04\x01{}"s})
        EXPECT_THROW(readRequest(broken, dictionary), std::runtime_error) << broken.size();
}

TEST(Bytes, BodiesBySchema)
{
    // Fields are numbered in the order of the schema, and a tag is number * 8 + wire type: texts,
    // the fifth, has 5 * 8 + 2 = 0x2A. Signed numbers go in zigzag, so -2 is sent as 3.
    const Schemas schemas(json::parse(R"({
        "message Pair": { "left": "sInt32", "right": "string" },
        "r": { "u": "uInt32", "s": "sInt32", "f": "float", "list": ["uInt32"], "texts": ["string"], "d": "double", "pair": "Pair", "own": { "x": "int32" } }
    })")
                              .as_object());
    const struct {
        const char* body;
        std::string bytes;
    } cases[] = {
        {R"({"u":300})", "\x08\xAC\x02"s},
        {R"({"s":-2})", "\x10\x03"s},
        {R"({"s":2147483647})", "\x10\xFE\xFF\xFF\xFF\x0F"s},
        {R"({"s":-2147483648})", "\x10\xFF\xFF\xFF\xFF\x0F"s},
        {R"({"f":1,"u":1})", "\x1D\x00\x00\x80\x3F\x08\x01"s},
        {R"({"list":[1,2,3]})", "\x20\x03\x01\x02\x03"s},
        {R"({"texts":["abc","银币"]})", "\x2A\x03"
                                        "abc\x2A\x06银币"s},
        {R"({"d":1})", "\x31\x00\x00\x00\x00\x00\x00\xF0\x3F"s},
        {R"({"pair":{"left":1,"right":"r"}})", "\x3A\x05\x08\x02\x12\x01r"s},
        {R"({"own":{"x":-1}})", "\x42\x02\x08\x01"s},
    };
    for (const auto& [body, bytes] : cases) {
        EXPECT_EQ(schemas.write("r", json::parse(body).as_object()), bytes) << body;
        EXPECT_EQ(schemas.read("r", bytes), json::parse(body)) << body;
    }
    for (const auto& broken : {"\x08"s,
                               "\x2A\x09"
                               "abc"s,
                               "\x20\x7F\x01"s, "\x78\x01"s, "\x1D\x00"s})
        EXPECT_THROW(schemas.read("r", broken), std::runtime_error);
}
