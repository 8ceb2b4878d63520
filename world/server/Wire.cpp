/*
 * Translates between bytes and messages at two levels. PackageReader cuts a received stream into
 * packages by their header, and package() puts such a header before outgoing bytes. readRequest()
 * takes a client's message apart, while response() and push() build the server's. A route travels
 * as text or as a two-byte code, so both ends must hold the same Dictionary.
 */
#include "Wire.h"
#include <stdexcept>

namespace world
{
namespace
{
// One byte for the type and three for the length of the body, the highest first.
constexpr size_t HEADER = 4;
/// No request of the client comes near this.
constexpr size_t LARGEST_REQUEST = 1 << 20;

enum MessageType { REQUEST = 0, NOTIFY = 1, RESPONSE = 2, PUSH = 3 };

uint8_t byte(std::string_view bytes, size_t index)
{
    return static_cast<uint8_t>(bytes[index]);
}

}

std::string package(PackageType type, std::string_view body)
{
    if (body.size() > 0xFFFFFF) throw std::length_error("a package holds at most 16777215 bytes");
    std::string bytes;
    bytes.reserve(HEADER + body.size());
    bytes += static_cast<char>(type);
    // A body of 258 bytes gets the length bytes 0, 1, 2, since 258 = 1 * 256 + 2.
    for (int shift : {16, 8, 0}) bytes += static_cast<char>(body.size() >> shift & 0xFF);
    return bytes += body;
}

// One add() may bring several packages or a part of one, so call this until it returns nothing.
std::optional<Package> PackageReader::next()
{
    if (_bytes.size() < HEADER) return {};
    const uint8_t type = byte(_bytes, 0);
    const size_t length = byte(_bytes, 1) << 16 | byte(_bytes, 2) << 8 | byte(_bytes, 3);
    // Checked before the body has arrived, so that a bad header fails at once instead of
    // collecting bytes for it. The bytes stay, so a later call throws again.
    if (type < 1 || type > 5 || length > LARGEST_REQUEST) throw std::runtime_error("not a package");
    if (_bytes.size() < HEADER + length) return {};
    Package result{static_cast<PackageType>(type), _bytes.substr(HEADER, length)};
    _bytes.erase(0, HEADER + length);
    return result;
}

void Dictionary::add(const std::string& route)
{
    // Codes start at 1, because 0 means "not in the dictionary". A repeated route keeps its first
    // code and uses up no number.
    const auto code = static_cast<uint16_t>(_codes.size() + 1);
    if (_codes.emplace(route, code).second) _routes.emplace(code, route);
}

uint16_t Dictionary::code(const std::string& route) const
{
    const auto found = _codes.find(route);
    return found == _codes.end() ? 0 : found->second;
}

const std::string& Dictionary::route(uint16_t code) const
{
    const auto found = _routes.find(code);
    if (found == _routes.end()) throw std::runtime_error("a route code outside the dictionary");
    return found->second;
}

void writeVarint(std::string& out, uint32_t value)
{
    // The high bit marks that more groups follow: 300 becomes the bytes 0xAC 0x02.
    for (; value > 0x7F; value >>= 7) out += static_cast<char>(value | 0x80);
    out += static_cast<char>(value);
}

uint32_t readVarint(std::string_view& in)
{
    uint64_t value = 0;
    // The bound keeps the shift below the width of the 64-bit value. Bits above the lowest 32 are
    // lost in the result.
    for (int shift = 0; shift < 64; shift += 7) {
        const uint8_t group = byte(take(in, 1), 0);
        value |= static_cast<uint64_t>(group & 0x7F) << shift;
        if (group < 0x80) return static_cast<uint32_t>(value);
    }
    throw std::runtime_error("a number without an end");
}

std::string_view take(std::string_view& in, size_t count)
{
    if (in.size() < count) throw std::runtime_error("bytes end inside a value");
    const auto taken = in.substr(0, count);
    in.remove_prefix(count);
    return taken;
}

Request readRequest(std::string_view message, const Dictionary& dictionary)
{
    const uint8_t flag = byte(take(message, 1), 0);
    // Bit 0 tells whether the route is a code, and the three bits above it hold the type: 1 is a
    // request with a code, 2 a notification with a text.
    const int type = flag >> 1 & 7;
    if (type != REQUEST && type != NOTIFY) throw std::runtime_error("a message that only a server sends");

    Request request;
    if (type == REQUEST) request.id = readVarint(message);
    if (flag & 1) {
        const auto code = take(message, 2);
        request.route = dictionary.route(static_cast<uint16_t>(byte(code, 0) << 8 | byte(code, 1)));
    } else {
        // The inner take() moves the view past the length byte before the outer one cuts the
        // route.
        request.route = take(message, byte(take(message, 1), 0));
    }
    request.body = message;
    return request;
}

std::string response(uint32_t id, std::string_view body)
{
    std::string bytes(1, static_cast<char>(RESPONSE << 1));
    writeVarint(bytes, id);
    return bytes += body;
}

std::string push(const std::string& route, std::string_view body, const Dictionary& dictionary)
{
    std::string bytes;
    // Code 0 counts as false and leads to the route as text, after a single length byte.
    if (const uint16_t code = dictionary.code(route)) {
        bytes += static_cast<char>(PUSH << 1 | 1);
        bytes += static_cast<char>(code >> 8);
        bytes += static_cast<char>(code & 0xFF);
    } else {
        if (route.size() > 255) throw std::length_error("a route is at most 255 bytes long");
        bytes += static_cast<char>(PUSH << 1);
        bytes += static_cast<char>(route.size());
        bytes += route;
    }
    return bytes += body;
}

}
