#pragma once
#include <cstdint>
#include <cstring>
#include <stdexcept>
#include <string>
#include <string_view>

namespace game::network
{

// What the server sent cannot be read.
struct Malformed : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// Takes values off the front of received bytes. Reading past the end throws Malformed.
class Reader
{
public:
    explicit Reader(std::string_view bytes) : _at(bytes.data()), _end(bytes.data() + bytes.size()) {}

    size_t left() const { return size_t(_end - _at); }
    uint8_t byte() { return uint8_t(*take(1).data()); }
    std::string_view take(size_t count)
    {
        if (count > left()) throw Malformed("bytes end inside a value");
        const std::string_view part(_at, count);
        _at += count;
        return part;
    }
    std::string_view rest() { return take(left()); }

    // Seven bits a byte, the lowest first. Of longer values the low 32 bits count.
    uint32_t varint()
    {
        uint64_t value = 0;
        for (int shift = 0;; shift += 7) {
            const uint8_t b = byte();
            if (shift < 63) value |= uint64_t(b & 0x7f) << shift;
            if (b < 0x80) return uint32_t(value);
        }
    }
    template<class T>
    T littleEndian() // T: float or double
    {
        T value;
        std::memcpy(&value, take(sizeof value).data(), sizeof value);
        return value;
    }

private:
    const char *_at, *_end;
};

inline void writeVarint(std::string& to, uint32_t value)
{
    for (; value >= 0x80; value >>= 7) to += char(value | 0x80);
    to += char(value);
}

}
