#pragma once
#include <cstdint>
#include <map>
#include <optional>
#include <string>
#include <string_view>

namespace world
{

enum class PackageType : uint8_t { Handshake = 1, HandshakeAck = 2, Heartbeat = 3, Data = 4, Kick = 5 };

struct Package {
    PackageType type;
    std::string body;
};

std::string package(PackageType type, std::string_view body = {});

/// Cuts a stream of bytes into packages.
class PackageReader
{
public:
    void add(std::string_view bytes) { _bytes += bytes; }
    /// The next whole package, or nothing yet. Throws on bytes that are no package, or one larger than any client sends.
    std::optional<Package> next();

private:
    std::string _bytes;
};

/// The route dictionary: texts to the two-byte codes that stand for them.
class Dictionary
{
public:
    void add(const std::string& route);
    /// 0 for a route outside the dictionary, which travels as text.
    uint16_t code(const std::string& route) const;
    const std::string& route(uint16_t code) const;
    const std::map<std::string, uint16_t>& codes() const { return _codes; }

private:
    std::map<std::string, uint16_t> _codes;
    std::map<uint16_t, std::string> _routes;
};

/// What a client asks. A notification has the id 0.
struct Request {
    uint32_t id = 0;
    std::string route;
    std::string body;
};

/// Throws std::runtime_error on bytes that are no request.
Request readRequest(std::string_view message, const Dictionary& dictionary);
std::string response(uint32_t id, std::string_view body);
std::string push(const std::string& route, std::string_view body, const Dictionary& dictionary);

/// Numbers in groups of 7 bits, the lowest first. readVarint() moves the view on, and throws if the number doesn't end.
void writeVarint(std::string& out, uint32_t value);
uint32_t readVarint(std::string_view& in);
/// Takes so many bytes from the front, or throws.
std::string_view take(std::string_view& in, size_t count);

}
