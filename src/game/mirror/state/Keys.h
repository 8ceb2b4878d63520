#pragma once
#include "engine/base/Record.h"

namespace game
{

class VOBase;
template<class T>
class Field;

// Converts a record's value to the type of a field; nullopt if that is not possible.
template<class T>
std::optional<T> valueOf(const engine::Record& value)
{
    if constexpr (std::is_same_v<T, engine::Record>)
        return value;
    else if constexpr (std::is_same_v<T, bool>)
        return value.truth();
    else if constexpr (std::is_floating_point_v<T>)
        return value.finite();
    else if constexpr (std::is_integral_v<T>) {
        constexpr double LARGEST = 1e15; // so that sums fit, whatever a server says
        const auto number = value.finite();
        if (!number || (sizeof(T) > 4 && std::abs(*number) > LARGEST)) return std::nullopt;
        return T(std::clamp(*number, double(std::numeric_limits<T>::min()), double(std::numeric_limits<T>::max())));
    } else if constexpr (std::is_same_v<T, std::string>)
        return value.isNothing() || value.isList() || value.isMap() ? std::nullopt : std::optional(value.text());
    else {
        if (!value.isList()) return std::nullopt;
        T list;
        for (const engine::Record& item : value.items())
            list.push_back(valueOf<typename T::value_type>(item).value_or(typename T::value_type()));
        return list;
    }
}

template<class T>
engine::Record recordOf(const T& value)
{
    if constexpr (std::is_constructible_v<engine::Record, T>)
        return value;
    else
        return engine::Record::list(std::vector<engine::Record>(value.begin(), value.end()));
}

// The table of a value object: which key of a server record goes to which field. The same table takes a record in, or gives
// the fields out as a record.
class Keys
{
public:
    static Keys from(const engine::Record& in) { return Keys(&in, nullptr); }
    static Keys into(engine::Record& out) { return Keys(nullptr, &out); }

    template<class T>
    Keys& operator()(const char* key, Field<T>& field)
    {
        return (*this)(key, field(), [&](T value) { field = std::move(value); });
    }
    template<class T>
    Keys& operator()(const char* key, T& plain) // a plain member, whose changes are not announced
    {
        return (*this)(key, plain, [&](T value) { plain = std::move(value); });
    }
    // A value with a setter of its own.
    template<class T, class Set>
    Keys& operator()(const char* key, const T& now, Set&& set)
    {
        if (_out) {
            _out->set(key, recordOf(now));
            return *this;
        }
        const engine::Record& value = (*_in)[key];
        if (!value.isNothing())
            if (auto usable = valueOf<T>(value)) set(std::move(*usable));
        return *this;
    }
    const engine::Record* in() const { return _in; } // null while fields are given out
    engine::Record* out() const { return _out; }     // null while a record is taken in

    // A part whose keys stand in the same record. When fields are given out, it gets a record of its own under `name`.
    Keys& part(const char* name, VOBase& part);

private:
    Keys(const engine::Record* in, engine::Record* out) : _in(in), _out(out) {}

    const engine::Record* _in;
    engine::Record* _out;
};

}
