/*
 * Encodes and decodes message bodies in a variant of protobuf, by schemas that arrive at run time.
 * init() builds two sets of them, "client" for encode() and "server" for decode(). Each set first
 * reads its routes into descriptors and then links message fields to the descriptors of their
 * types. writeMessage() and writeValue() call each other down the nested messages, as do
 * readMessage() and readValue(), with one depth limit for both directions. A route without a
 * schema gives nullopt, so that the caller can use another encoding.
 */
#include "game/services/network/Protobuf.h"

#include "game/services/network/ValidText.h"

#include "engine/base/Log.h"
#include "game/services/network/Bytes.h"

#include <map>
#include <vector>

namespace game::network
{

using engine::Record;

static constexpr int DEEPEST = 100;         // nested messages
static constexpr size_t LONGEST_NAME = 255; // of a field, in bytes: each decoded value has a copy of its name

namespace
{

// The order matters: the types before STRING are the ones whose lists are packed, which is tested
// with `<`.
enum class Type : uint8_t { UINT32, INT32, DOUBLE, FLOAT, STRING, MESSAGE };

struct Descriptor;

struct Field {
    std::string name;
    Type type;
    bool repeated;
    uint32_t tag; // the field number and the wire type, as written before the value
    std::string messageType;
    const Descriptor* message = nullptr; // set by Schemas::link(); null if the type is unknown
    // The least that one value can take up, by which readMessage() refuses impossible list counts.
    // A string or message needs at least its length byte.
    size_t leastBytes() const { return type == Type::DOUBLE ? 8 : type == Type::FLOAT ? 4 : 1; }
};

struct Descriptor {
    std::vector<Field> fields;
    std::map<uint32_t, size_t> byNumber; // indices in `fields`; no hash table, as a server could choose numbers with the same hash
    std::map<std::string, Descriptor, std::less<>> messages;

    // Null for an unknown name, so the writer skips keys that the schema lacks. The overload by
    // number throws instead: the reader knows the size of a value only from its field, and cannot
    // step over an unknown one.
    const Field* find(std::string_view name) const
    {
        for (const Field& f : fields)
            if (f.name == name) return &f;
        return nullptr;
    }
    const Field& find(uint32_t number) const
    {
        const auto it = byNumber.find(number);
        if (it == byNumber.end()) throw Malformed(engine::text("no field ", number));
        return fields[it->second];
    }
};

std::optional<Type> typeOf(std::string_view name)
{
    if (name == "uInt32") return Type::UINT32;
    if (name == "int32" || name == "sInt32") return Type::INT32;
    if (name == "double") return Type::DOUBLE;
    if (name == "float") return Type::FLOAT;
    if (name == "string") return Type::STRING;
    if (name == "uInt64" || name == "sInt64") return std::nullopt; // they have no encoding: the field is left out
    // Any other name is taken for a message type. Whether it exists turns out in link().
    return Type::MESSAGE;
}

uint32_t wireType(Type type)
{
    switch (type) {
    case Type::UINT32:
    case Type::INT32: return 0;
    case Type::DOUBLE: return 1;
    case Type::FLOAT: return 5;
    default: return 2;
    }
}

Descriptor readDescriptor(const Record& schema)
{
    Descriptor d;
    for (const auto& [name, field] : schema.entries()) {
        if (name == "__tags" || name == "__messages" || !field.isMap()) continue;
        const std::string_view option = field["option"].view(), typeName = field["type"].view();
        const std::optional<Type> type = typeOf(typeName);
        if (!type || name.size() > LONGEST_NAME || (option != "required" && option != "optional" && option != "repeated")) {
            engine::Log::warning("schema: field ", name, " is left out: ", option, " ", typeName);
            continue;
        }
        // Field 3 of type string gets 3 << 3 | 2 = 26.
        const uint32_t tag = uint32_t(field["tag"].integer()) << 3 | wireType(*type);
        d.fields.push_back({name, *type, option == "repeated", tag, *type == Type::MESSAGE ? std::string(typeName) : std::string()});
    }
    // The keys are views of the names in `d.fields`, which must not grow from here on, as that
    // could move the strings.
    std::map<std::string_view, size_t> places;
    for (size_t i = 0; i < d.fields.size(); ++i) places.emplace(d.fields[i].name, i);
    // The numbers are keys, thus text, and become integers by way of a Record. A field that was
    // left out above has no place, so its number stays unknown and throws when it is read.
    for (const auto& [number, name] : schema["__tags"].entries())
        if (const auto at = places.find(name.view()); at != places.end()) d.byNumber[uint32_t(Record(number).integer())] = at->second;
    for (const auto& [name, message] : schema["__messages"].entries()) d.messages.emplace(name, readDescriptor(message));
    return d;
}

}

struct Protobuf::Schemas {
    std::map<std::string, Descriptor, std::less<>> routes; // by route; under "message <Type>" also the types that all routes may use

    explicit Schemas(const Record& schemas)
    {
        for (const auto& [route, schema] : schemas.entries()) routes.emplace(route, readDescriptor(schema));
        // Links only when all routes are present, since a field may refer to a shared type that is
        // read later. The pointers stay valid because a std::map does not move its elements, but a
        // copied Schemas would still point into the original.
        for (auto& [route, descriptor] : routes) link(descriptor);
    }

    const Descriptor* find(std::string_view route) const
    {
        const auto it = routes.find(route);
        return it == routes.end() ? nullptr : &it->second;
    }

    void link(Descriptor& d)
    {
        for (Field& f : d.fields) {
            if (f.type != Type::MESSAGE) continue;
            const auto own = d.messages.find(f.messageType);
            // The descriptor's own types come before the shared ones. Those of an enclosing
            // message are not searched.
            f.message = own != d.messages.end() ? &own->second : find("message " + f.messageType);
            if (!f.message) engine::Log::warning("schema: unknown message type ", f.messageType);
        }
        for (auto& [name, message] : d.messages) link(message);
    }
};

namespace
{

void writeMessage(std::string& to, const Descriptor& d, const Record& body, int depth);

void writeValue(std::string& to, const Field& f, const Record& value, int depth)
{
    const auto sized = [&](std::string_view bytes) {
        writeVarint(to, uint32_t(bytes.size()));
        to += bytes;
    };
    const auto raw = [&](auto number) { to.append(reinterpret_cast<const char*>(&number), sizeof number); };
    switch (f.type) {
    case Type::UINT32: return writeVarint(to, uint32_t(value.integer()));
    case Type::INT32: {
        const int32_t n = value.integer();
        // Zigzag, which keeps small negative numbers short: -1 becomes 1, 1 becomes 2 and -2
        // becomes 3.
        return writeVarint(to, uint32_t(n) << 1 ^ uint32_t(n >> 31));
    }
    case Type::DOUBLE: return raw(value.number());
    case Type::FLOAT: return raw(float(value.number()));
    case Type::STRING: return sized(value.isText() ? value.view() : std::string_view(value.text()));
    case Type::MESSAGE: {
        std::string message;
        // With an unknown type only a length of 0 is written, so the fields behind it remain
        // readable.
        if (f.message) writeMessage(message, *f.message, value, depth + 1);
        return sized(message);
    }
    }
}

void writeMessage(std::string& to, const Descriptor& d, const Record& body, int depth)
{
    if (depth > DEEPEST) throw std::length_error("message is nested too deeply");
    for (const auto& [key, value] : body.entries()) {
        const Field* f = d.find(key);
        if (!f) continue;
        if (!f->repeated) {
            writeVarint(to, f->tag);
            // An empty list writes nothing, not even its tag, so the receiver cannot tell it from
            // a missing one.
            writeValue(to, *f, value, depth);
        } else if (value.size()) {
            // Numbers share one tag, followed by how many values there are, not how many bytes as
            // in standard protobuf: 1, 2 and 300 in field 1 give 8, 3, 1, 2, 172, 2. Strings and
            // messages have a tag each.
            const bool packed = f->type < Type::STRING;
            if (packed) {
                writeVarint(to, f->tag);
                writeVarint(to, uint32_t(value.items().size()));
            }
            for (const Record& item : value.items()) {
                if (!packed) writeVarint(to, f->tag);
                writeValue(to, *f, item, depth);
            }
        }
    }
}

Record readMessage(Reader bytes, const Descriptor& d, int depth);

// Takes the reader by reference, as each value moves the caller's position. A nested message gets
// a reader of its own bytes alone and cannot run into what follows.
Record readValue(Reader& bytes, const Field& f, int depth)
{
    switch (f.type) {
    // Numbers above 2147483647 come out negative: 4294967295 becomes -1.
    case Type::UINT32: return int32_t(bytes.varint());
    case Type::INT32: {
        const uint32_t v = bytes.varint();
        // Undoes the zigzag: 3 gives 1 ^ 0xffffffff, which is -2.
        return int32_t(v >> 1 ^ (~(v & 1) + 1));
    }
    case Type::DOUBLE: return bytes.littleEndian<double>();
    case Type::FLOAT: return double(bytes.littleEndian<float>());
    case Type::STRING: {
        std::string mended;
        return validText(bytes.take(bytes.varint()), mended);
    }
    case Type::MESSAGE: {
        const std::string_view message = bytes.take(bytes.varint());
        // An empty message is read as `false`, not as an empty map. One of unknown type is too,
        // but its bytes have been consumed, so reading goes on behind it.
        if (message.empty() || !f.message) return false;
        return readMessage(Reader(message), *f.message, depth + 1);
    }
    }
    return {};
}

Record readMessage(Reader bytes, const Descriptor& d, int depth)
{
    if (depth > DEEPEST) throw Malformed("message is nested too deeply");
    std::vector<Record::Entry> body;      // a value that is sent again is added again: Record::map() keeps the last one
    std::map<const Field*, size_t> lists; // indices in `body`: a list may be sent in many parts
    // A field takes at least two bytes, its tag and a value, so a short message reserves little
    // even if its schema is large.
    body.reserve(std::min(d.fields.size(), bytes.left() / 2));
    while (bytes.left()) {
        // Drops the wire type in the low three bits, as the schema decides how the value is read:
        // 26 >> 3 is field 3.
        const Field& f = d.find(bytes.varint() >> 3);
        if (!f.repeated) {
            body.push_back({f.name, readValue(bytes, f, depth)});
            continue;
        }
        const auto [list, isNew] = lists.try_emplace(&f, body.size());
        if (isNew) body.push_back({f.name, Record::list()});
        const uint32_t count = f.type < Type::STRING ? bytes.varint() : 1;
        // Tested before any value is read, so a huge count fails at once: with 10 bytes left, 10 /
        // 8 allows one double, and a count of 2 throws.
        if (count > bytes.left() / f.leastBytes()) throw Malformed(engine::text("list of ", count, " values in ", bytes.left(), " bytes"));
        for (uint32_t i = 0; i < count; ++i) body[list->second].value.add(readValue(bytes, f, depth));
    }
    return Record::map(std::move(body));
}

}

Protobuf::Protobuf()
{
    // Creates two empty sets, so that encode() and decode() have something to search before the
    // first handshake.
    init({});
}

void Protobuf::init(const Record& protos)
{
    // Replaces the sets instead of changing them: copies of this object share the old ones, which
    // live until the last copy lets go.
    _client = std::make_shared<const Schemas>(protos["client"]);
    _server = std::make_shared<const Schemas>(protos["server"]);
}

std::optional<std::string> Protobuf::encode(std::string_view route, const Record& body) const
{
    const Descriptor* d = _client->find(route);
    if (!d) return std::nullopt;
    std::string bytes;
    writeMessage(bytes, *d, body, 0);
    return bytes;
}

std::optional<Record> Protobuf::decode(std::string_view route, std::string_view bytes) const
{
    const Descriptor* d = _server->find(route);
    if (!d) return std::nullopt;
    return readMessage(Reader(bytes), *d, 0);
}

}
