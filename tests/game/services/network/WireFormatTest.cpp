/*
 * Compares the three layers of the wire format with bytes written out by hand. Package is the
 * outer frame of type and length; MessageCodec puts the kind, the id and the route before a body;
 * Protobuf packs a body by its schema. A new codec sends routes and bodies as plain text, and what
 * init() hands it, a dictionary or schemas, makes later messages shorter. The tests share no
 * codec, but within one the calls of init() add up, so their order matters. Input that can't be
 * read has to end in Malformed.
 */
#include "game/services/network/Bytes.h"
#include "game/services/network/Message.h"
#include "game/services/network/Package.h"
#include "support/processorTime.h"

#include <gtest/gtest.h>

using namespace engine;
using namespace game::network;

namespace
{

// The bytes that a text such as "03 00" spells.
std::string bytes(std::string_view hex)
{
    std::string all;
    // Steps over two digits and the space behind them, so pairs must be parted by exactly one
    // character. The last pair needs none after it, and an empty text gives no bytes.
    for (size_t i = 0; i + 1 < hex.size(); i += 3) all += char(std::stoi(std::string(hex.substr(i, 2)), nullptr, 16));
    return all;
}

Record json(std::string_view text)
{
    std::string error;
    auto r = Record::parse(text, &error);
    // EXPECT and not ASSERT, which can't be used in a function that returns a value. A mistyped
    // body is reported with its error and the test goes on with an empty record.
    EXPECT_TRUE(r) << error;
    return r.value_or(Record());
}

// Answers as if no request were waiting, whatever the id.
std::string noRoute(uint32_t)
{
    return {};
}

// One field of each type, in both directions.
const char* const SCHEMAS = R"({
  "client": {"r": {
    "n": {"option": "optional", "type": "uInt32", "tag": 1}, "i": {"option": "required", "type": "int32", "tag": 2},
    "t": {"option": "optional", "type": "string", "tag": 3}, "ns": {"option": "repeated", "type": "uInt32", "tag": 4},
    "ts": {"option": "repeated", "type": "string", "tag": 5}, "f": {"option": "optional", "type": "float", "tag": 6},
    "d": {"option": "optional", "type": "double", "tag": 7}, "m": {"option": "optional", "type": "Own", "tag": 8},
    "ms": {"option": "repeated", "type": "Shared", "tag": 9}, "s": {"option": "optional", "type": "sInt32", "tag": 10},
    "long": {"option": "optional", "type": "uInt64", "tag": 11}, "odd": {"option": "any", "type": "uInt32", "tag": 12},
    "__tags": {"1": "n", "2": "i", "3": "t", "4": "ns", "5": "ts", "6": "f", "7": "d", "8": "m", "9": "ms", "10": "s", "11": "long", "12": "odd"},
    "__messages": {"Own": {"a": {"option": "optional", "type": "uInt32", "tag": 1}, "e": {"option": "optional", "type": "Shared", "tag": 2},
      "__tags": {"1": "a", "2": "e"}, "__messages": {}}}},
   "message Shared": {"b": {"option": "optional", "type": "string", "tag": 1}, "c": {"option": "repeated", "type": "Shared", "tag": 2},
    "__tags": {"1": "b", "2": "c"}, "__messages": {}}}})";

// Gives the same schemas to both directions. Encoding goes by "client" and decoding by "server",
// so only with equal ones can a body be read back as it was written.
struct BodyTest : testing::Test {
    Protobuf protobuf;
    BodyTest()
    {
        const Record client = json(SCHEMAS)["client"];
        protobuf.init(Record::map({{"client", client}, {"server", client}}));
    }
    std::string encoded(std::string_view body) { return protobuf.encode("r", json(body)).value(); }
    Record decoded(std::string_view hex) { return protobuf.decode("r", bytes(hex)).value(); }
};

}

TEST(Package, IsAByteOfTypeAndThreeOfLength)
{
    EXPECT_EQ(Package::encode(Package::TYPE_HEARTBEAT), bytes("03 00 00 00"));
    EXPECT_EQ(Package::encode(Package::TYPE_HANDSHAKE_ACK), bytes("02 00 00 00"));
    // The length goes out with its highest byte first: 0x012345 as 01 23 45. The 78 behind it is
    // the first x of the body.
    EXPECT_EQ(Package::encode(Package::TYPE_DATA, std::string(0x012345, 'x')).substr(0, 5), bytes("04 01 23 45 78"));
    // The header alone is enough to decode. Its bytes above 7F would spoil the length if they were
    // taken as signed.
    const Package p = Package::decode(bytes("04 FF 00 80"));
    EXPECT_EQ(p.type, Package::TYPE_DATA);
    EXPECT_EQ(p.length, 0xff0080u);
    // 1 << 24 is one more than three bytes can hold.
    EXPECT_THROW(Package::encode(Package::TYPE_DATA, std::string(1 << 24, 'x')), std::length_error);
}

TEST(MessageCodec, WritesRequestsAndNotices)
{
    MessageCodec codec;
    const std::string route = "gate.gateHandler.queryEntry";
    // 1B is 27, the length of the route. With an id the message is a request and the id follows
    // the first byte; id 0 makes it a notice, which carries none.
    EXPECT_EQ(codec.encode(1, route, json(R"({"uid":"7"})")), bytes("00 01 1B") + route + R"({"uid":"7"})");
    EXPECT_EQ(codec.encode(0, route, Record::map()), bytes("02 1B") + route + "{}");
    EXPECT_EQ(codec.encode(128, "a", Record::map()), bytes("00 80 01 01 61") + "{}");
    // Seven bits to a byte, the lowest first: 300 is 2 * 128 + 44, so 44 with the high bit set
    // gives AC, and 02 follows.
    EXPECT_EQ(codec.encode(300, "a", Record::map()), bytes("00 AC 02 01 61") + "{}");

    codec.init(Record::map({{"dict", json(R"({"gate.gateHandler.queryEntry": 5, "big": 65536})")}}));
    // The lowest bit of the first byte says that a code of two bytes stands in for the length and
    // text of the route.
    EXPECT_EQ(codec.encode(1, route, Record::map()), bytes("01 01 00 05") + "{}");
    EXPECT_EQ(codec.encode(0, route, Record::map()), bytes("03 00 05") + "{}");
    EXPECT_EQ(codec.encode(0, "big", Record::map()), bytes("02 03") + "big{}") << "a code that doesn't fit is none";

    codec.init(Record::map({{"protos", json(SCHEMAS)}}));
    // 72 is the route "r". With a schema the body is no longer JSON: 08 is tag 1 shifted by three
    // bits, then comes the value.
    EXPECT_EQ(codec.encode(0, "r", json(R"({"n":1})")), bytes("02 01 72 08 01"));
    EXPECT_EQ(codec.encode(0, "r", Record::map()), bytes("02 01 72")) << "an empty body stays empty";
}

TEST(MessageCodec, ReadsAnswersAndPushes)
{
    MessageCodec codec;
    const auto routeOf = [](uint32_t id) { return id == 300 ? "asked" : ""; };
    // An answer brings its id but no route, so the codec has to ask for the route of the request
    // that had this id.
    const Message answer = codec.decode(bytes("04 AC 02") + R"({"code":200})", routeOf);
    EXPECT_EQ(answer.type, Message::TYPE_RESPONSE);
    EXPECT_EQ(answer.id, 300u);
    EXPECT_EQ(answer.route, "asked");
    EXPECT_EQ(answer.body["code"].integer(), 200);

    const Message push = codec.decode(bytes("06 06") + R"(onChat{"content":"你好"})", noRoute);
    EXPECT_EQ(push.id, 0u);
    EXPECT_EQ(push.route, "onChat");
    EXPECT_EQ(push.body["content"].text(), "你好");

    codec.init(Record::map({{"dict", json(R"({"old": 5})")}}));
    // The second dictionary replaces the first for sending, while for receiving the codes of both
    // are kept.
    codec.init(Record::map({{"dict", json(R"({"new": 6})")}}));
    EXPECT_EQ(codec.decode(bytes("07 00 05") + "{}", noRoute).route, "old") << "a code keeps its name";
    EXPECT_EQ(codec.encode(0, "old", Record::map()), bytes("02 03") + "old{}") << "but the route is sent as text again";
}

TEST(MessageCodec, RefusesWhatIsNoMessage)
{
    MessageCodec codec;
    codec.init(Record::map({{"protos", Record::map({{"server", json(SCHEMAS)["client"]}})}}));
    // In order: nothing at all, an id nobody asked with, an unknown code, an unknown kind, an
    // empty route, a route longer than the message, broken JSON, no body, and an id that breaks
    // off. The rest use the route "r", which has a schema.
    for (const std::string& bad : {std::string(), bytes("04 01") + "{}", bytes("07 00 09") + "{}", bytes("08 01 61") + "{}",
                                   bytes("06 00") + "{}", bytes("06 09 61"), bytes("06 01 61") + "{", bytes("06 01 61"), bytes("04 80"),
                                   bytes("06 01 72 08"),                // a field without its value
                                   bytes("06 01 72 78 01"),             // no such field
                                   bytes("06 01 72 20 FF FF FF FF 0F"), // a list longer than what follows
                                   bytes("06 01 72 1A 7F 61")})         // a text longer than what follows
        EXPECT_THROW(codec.decode(bad, noRoute), Malformed) << bad;
}

TEST_F(BodyTest, HasTheseBytes)
{
    // The first byte is the tag times 8 plus the kind of value. Signed numbers alternate, 0, -1,
    // 1, -2 becoming 0, 1, 2, 3, so that small negative ones stay short. A list of numbers has one
    // tag and its length, while texts and messages repeat the tag for each item. Nested lengths
    // count from inside: "x" makes 0A 01 78, so e is 12 03 and those three, and m holds 2 + 5 = 7
    // bytes.
    const std::pair<const char*, const char*> cases[] = {
        {R"({"i":0})", "10 00"},
        {R"({"i":-1})", "10 01"},
        {R"({"i":1})", "10 02"},
        {R"({"i":-2})", "10 03"},
        {R"({"i":2147483647})", "10 FE FF FF FF 0F"},
        {R"({"i":-2147483648})", "10 FF FF FF FF 0F"},
        {R"({"s":-1})", "50 01"},
        {R"({"n":300})", "08 AC 02"},
        {R"({"n":-1})", "08 FF FF FF FF 0F"},
        {R"({"t":"abc"})", "1A 03 61 62 63"},
        {R"({"t":"你好"})", "1A 06 E4 BD A0 E5 A5 BD"},
        {R"({"f":1.0,"n":1})", "35 00 00 80 3F 08 01"},
        {R"({"d":1.0})", "39 00 00 00 00 00 00 F0 3F"},
        {R"({"ns":[1,2,3]})", "20 03 01 02 03"},
        {R"({"ts":["a","b"]})", "2A 01 61 2A 01 62"},
        {R"({"m":{"a":5}})", "42 02 08 05"},
        {R"({"m":{"a":5,"e":{"b":"x"}}})", "42 07 08 05 12 03 0A 01 78"},
        {R"({"ms":[{"b":"x","c":[{"b":"y"}]},{"b":"z"}]})", "4A 08 0A 01 78 12 03 0A 01 79 4A 03 0A 01 7A"},
    };
    for (const auto& [body, hex] : cases) {
        EXPECT_EQ(encoded(body), bytes(hex)) << body;
        EXPECT_EQ(decoded(hex), json(body)) << body;
    }
}

TEST_F(BodyTest, LeavesOutWhatTheSchemaLacks)
{
    // Left out are a name the schema lacks, an empty list, a null, a type that isn't supported and
    // an option that isn't known. What remains is n.
    EXPECT_EQ(encoded(R"({"other":1,"ns":[],"ts":null,"long":5,"odd":6,"n":2})"), bytes("08 02"));
    EXPECT_EQ(encoded(R"({"t":12,"n":"7"})"), bytes("1A 02 31 32 08 07")) << "numbers and their texts serve for each other";
    EXPECT_EQ(decoded("42 00"), json(R"({"m":false})")) << "an empty message";
    EXPECT_EQ(decoded(""), Record::map());
    EXPECT_EQ(decoded("08 01 08 02")["n"].integer(), 2) << "the later value counts";
    // No schema gives no result, which differs from the empty record that an empty body gives
    // above.
    EXPECT_FALSE(protobuf.decode("other", "").has_value());
}

TEST_F(BodyTest, ListsMayBeLong)
{
    Record list = Record::list();
    for (int i = 0; i < 300; ++i) list.add(1);
    const std::string sent = protobuf.encode("r", Record::map({{"ns", list}})).value();
    // A length above 127 takes two bytes, AC 02 for 300.
    EXPECT_EQ(sent, bytes("20 AC 02") + std::string(300, '\1'));
    EXPECT_EQ((*protobuf.decode("r", sent))["ns"], list);
}

TEST_F(BodyTest, MendsTextThatIsNotUtf8)
{
    // Each byte that fits no character becomes a mark of its own, so the unfinished E4 BD gives
    // two. The literal is split because "\xbdb" would be read as a single escape.
    EXPECT_EQ(decoded("1A 05 61 FF 62 E4 BD")["t"].text(), "a\xef\xbf\xbd"
                                                           "b\xef\xbf\xbd\xef\xbf\xbd");
    // The first and last characters of each length, then their neighbours that are none.
    EXPECT_EQ(decoded("1A 0F C2 80 DF BF E0 A0 80 EF BF BF F0 90 80 80 FF")["t"].text(), "\u0080\u07ff\u0800\uffff\U00010000\xef\xbf\xbd");
    // Respectively: two forms longer than needed, half of a surrogate pair, another form too long,
    // and a value beyond U+10FFFF. How many marks follow the first is left open.
    for (const char* none : {"1A 02 C1 BF", "1A 03 E0 9F BF", "1A 03 ED A0 80", "1A 04 F0 8F BF BF", "1A 04 F4 90 80 80"})
        EXPECT_TRUE(decoded(none)["t"].view().starts_with("\xef\xbf\xbd")) << none;
}

TEST_F(BodyTest, RefusesNestingWithoutEnd)
{
    std::string inner;
    for (int i = 0; i < 200; ++i) {
        // Built from the innermost message outwards, since each length must be known before it is
        // written. 12 is the field c of Shared, which holds Shared again, so the schema itself
        // sets no limit to the depth.
        std::string outer("\x12");
        writeVarint(outer, uint32_t(inner.size()));
        inner = outer + inner;
    }
    std::string all("\x4a");
    writeVarint(all, uint32_t(inner.size()));
    EXPECT_THROW(protobuf.decode("r", all + inner), Malformed);
}

// Each value of the list is sent as a part of its own.
TEST_F(BodyTest, AListInManyPartsTakesNoLonger)
{
    constexpr size_t PARTS = 8'000;
    std::string all;
    for (size_t i = 0; i < PARTS; ++i) all += "\x20\x01\x07";
    // Copying the list for each new part would move about 32 million values for these 8000, as 0 +
    // 1 + ... + 7999 shows.
    EXPECT_LT(processorTime([&] { EXPECT_EQ((*protobuf.decode("r", all))["ns"].size(), PARTS); }), 1);
}

TEST(MessageCodec, KeepsABodyWithABrokenCharacter)
{
    // The raw strings hold escapes as JSON sends them. Half of a pair becomes a mark, a whole pair
    // stays one character, and an escaped backslash before "ud83d" is plain text that must not be
    // touched.
    const std::pair<const char*, const char*> cases[] = {
        {R"(\ud83d)", "\ufffd"},
        {R"(a\ude00\ud83d\ude00\ud83dz)", "a\ufffd😀\ufffdz"},
        {R"(\\ud83d\ud83d)", "\\ud83d\ufffd"},
        {"云\xe8", "云\ufffd"},
    };
    for (const auto& [sent, read] : cases) {
        const Record body = MessageCodec().decodeBody("any", R"({"gold":777,"by":")" + std::string(sent) + "\"}");
        // One bad character may cost itself but not the rest of the body.
        EXPECT_EQ(body["gold"].integer(), 777);
        EXPECT_EQ(body["by"].text(), read);
    }
}
