/*
 * Turns the short form of message descriptions into full ones with numbered fields, and writes and
 * reads bodies in a binary form close to Protocol Buffers. Writing goes through the body and looks
 * up each field by name; reading goes through the bytes and finds the name by tag. Both call
 * themselves for nested messages, with the inner description taking the place of the outer one.
 */
#include "Schema.h"
#include "Values.h"
#include "Wire.h"
#include <cstring>
#include <stdexcept>

namespace world
{
namespace json = boost::json;
namespace
{

bool isNumber(const json::string& type)
{
    return type == "uInt32" || type == "int32" || type == "sInt32" || type == "float" || type == "double";
}

// The low three bits of a field's tag: 1 for eight bytes, 5 for four, 0 for a varint, 2 for
// content that its length precedes.
int wireType(const json::string& type)
{
    return type == "double" ? 1 : type == "float" ? 5 : isNumber(type) ? 0 : 2;
}

// Copies the value as it lies in memory, so the bytes have this machine's order; readBytes()
// relies on the same.
template<class T>
void writeBytes(std::string& out, T value)
{
    char bytes[sizeof value];
    std::memcpy(bytes, &value, sizeof value);
    out.append(bytes, sizeof value);
}

template<class T>
T readBytes(std::string_view& in)
{
    T value;
    std::memcpy(&value, take(in, sizeof value).data(), sizeof value);
    return value;
}

// Tags follow the order of the fields, so moving a field in the short form changes the format.
// {"id": "uInt32", "items": [{"n": "int32"}]} gives "id" tag 1 and "items" tag 2, repeated, of
// type "Of_items"; that message stands in "__messages", where "n" has tag 1 again.
json::object describe(const json::object& brief)
{
    json::object result, tags, messages;
    int tag = 0;
    for (const auto& [name, field] : brief) {
        const bool repeated = field.is_array();
        // A list has to hold its element type: at(0) throws on an empty one.
        const json::value& of = repeated ? field.get_array().at(0) : field;
        json::string type;
        if (of.is_object()) {
            type = "Of_" + std::string(name);
            messages[type] = describe(of.get_object());
        } else {
            type = of.as_string();
        }
        result[name] = {{"option", repeated ? "repeated" : "optional"}, {"type", type}, {"tag", ++tag}};
        // The way back from tag to name, which readFields() needs.
        tags[std::to_string(tag)] = name;
    }
    result["__tags"] = std::move(tags);
    result["__messages"] = std::move(messages);
    return result;
}

}

Schemas::Schemas(const json::object& brief)
{
    for (const auto& [route, fields] : brief) _all[route] = describe(fields.as_object());
}

std::string Schemas::write(std::string_view route, const json::object& body) const
{
    std::string out;
    writeFields(out, _all.at(route).as_object(), body);
    return out;
}

json::object Schemas::read(std::string_view route, std::string_view bytes) const
{
    return readFields(_all.at(route).as_object(), bytes);
}

const json::object& Schemas::message(const json::object& within, const json::string& type) const
{
    // A message nested directly in this one comes before a shared one, which stands among the
    // routes as "message <type>". If neither exists, at() throws.
    if (const auto* inner = within.at("__messages").as_object().if_contains(type)) return inner->as_object();
    return _all.at("message " + std::string(type)).as_object();
}

void Schemas::writeFields(std::string& out, const json::object& description, const json::object& body) const
{
    for (const auto& [name, value] : body) {
        // Names with "__" belong to the description's own entries, not to fields. Members that the
        // description lacks, and nulls, are left out without an error.
        const auto* field = name.starts_with("__") ? nullptr : description.if_contains(name);
        if (!field || value.is_null()) continue;
        const auto& type = field->at("type").as_string();
        // A string field with tag 2 gives 2 << 3 | 2 = 18.
        const uint32_t tag = field->at("tag").to_number<uint32_t>() << 3 | wireType(type);
        if (field->at("option") != "repeated") {
            writeVarint(out, tag);
            writeValue(out, description, type, value);
        } else if (value.is_array() && !value.get_array().empty()) {
            const auto& list = value.get_array();
            // Repeated numbers share one tag, followed by the count of elements, not of bytes as
            // in Protocol Buffers. Strings and messages repeat the tag before each element.
            const bool packed = isNumber(type);
            if (packed) {
                writeVarint(out, tag);
                writeVarint(out, static_cast<uint32_t>(list.size()));
            }
            for (const auto& element : list) {
                if (!packed) writeVarint(out, tag);
                writeValue(out, description, type, element);
            }
        }
    }
}

void Schemas::writeValue(std::string& out, const json::object& within, const json::string& type, const json::value& value) const
{
    if (type == "uInt32") {
        writeVarint(out, static_cast<uint32_t>(static_cast<int64_t>(number(value))));
    } else if (type == "int32" || type == "sInt32") {
        const auto n = static_cast<int32_t>(static_cast<int64_t>(number(value)));
        // Zigzag keeps small negative numbers short: 0, -1, 1, -2 become 0, 1, 2, 3.
        writeVarint(out, static_cast<uint32_t>(n) << 1 ^ static_cast<uint32_t>(n >> 31));
    } else if (type == "float") {
        writeBytes(out, static_cast<float>(number(value)));
    } else if (type == "double") {
        writeBytes(out, number(value));
    } else {
        std::string bytes;
        if (type == "string") {
            // A value that is no text goes out as its JSON text.
            bytes = value.is_string() ? std::string(value.get_string()) : json::serialize(value);
        } else {
            writeFields(bytes, message(within, type), value.as_object());
        }
        // The content is built first because its length in bytes has to precede it.
        writeVarint(out, static_cast<uint32_t>(bytes.size()));
        out += bytes;
    }
}

json::object Schemas::readFields(const json::object& description, std::string_view bytes) const
{
    json::object result;
    while (!bytes.empty()) {
        // The wire type in the low three bits is dropped: the description alone decides how to
        // read on.
        const auto* name = description.at("__tags").as_object().if_contains(std::to_string(readVarint(bytes) >> 3));
        if (!name) throw std::runtime_error("a field that the description lacks");
        const auto& field = description.at(name->as_string());
        const auto& type = field.at("type").as_string();
        if (field.at("option") != "repeated") {
            result[name->as_string()] = readValue(bytes, description, type);
            continue;
        }
        auto& list = result[name->as_string()];
        // Elements with a tag of their own arrive one by one, so the list is created at the first
        // and extended by the rest.
        if (!list.is_array()) list = json::array();
        for (uint32_t count = isNumber(type) ? readVarint(bytes) : 1; count > 0; --count)
            list.get_array().push_back(readValue(bytes, description, type));
    }
    return result;
}

json::value Schemas::readValue(std::string_view& in, const json::object& within, const json::string& type) const
{
    if (type == "uInt32") return static_cast<int32_t>(readVarint(in));
    if (type == "int32" || type == "sInt32") {
        const uint32_t n = readVarint(in);
        // Undoes the zigzag: the low bit becomes a mask of all ones or zeros, so 1 gives 0 ^
        // 0xFFFFFFFF = -1, and 2 gives 1 ^ 0 = 1.
        return static_cast<int32_t>(n >> 1 ^ (~(n & 1) + 1));
    }
    if (type == "float") return numeric(readBytes<float>(in));
    if (type == "double") return numeric(readBytes<double>(in));
    const auto bytes = take(in, readVarint(in));
    if (type == "string") return json::string(bytes);
    return readFields(message(within, type), bytes);
}

}
