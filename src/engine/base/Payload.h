#pragma once
#include "engine/base/Listener.h"
#include "engine/base/Record.h"

#include <stdexcept>

namespace engine
{

// What a coded signal carries beside its code: a plain value, or a pointer to an object. The object is not owned, so use it only during the
// dispatch; KeptPayload is for later.
class Payload : public Record
{
public:
    using Record::Record;
    Payload() = default;
    Payload(Record value) : Record(std::move(value)) {}
    template<std::derived_from<Listener> T>
    Payload(T* object) : _object(const_cast<std::remove_const_t<T>*>(object))
    {
    }

    // The object, or null if the payload is empty. Throws std::logic_error if it is a value or an object of another class.
    template<std::derived_from<Listener> T>
    T* as() const
    {
        if (!_object) {
            if (!isNothing()) throw std::logic_error("payload: a value where an object is expected");
            return nullptr;
        }
        T* object = dynamic_cast<T*>(_object);
        if (!object) throw std::logic_error("payload: an object of another class");
        return object;
    }
    template<std::derived_from<Listener> T>
    bool is() const
    {
        return dynamic_cast<T*>(_object);
    }
    bool isObject() const { return _object; }

private:
    Listener* _object = nullptr;
};

// A payload that may be kept after its dispatch. Once its object has ended, get() returns an empty payload.
class KeptPayload
{
public:
    KeptPayload(Payload payload = {}) : _payload(std::move(payload)), _object(_payload.isObject() ? _payload.as<Listener>() : nullptr) {}
    Payload get() const { return _payload.isObject() && !_object ? Payload() : _payload; }

private:
    Payload _payload;
    Weak<Listener> _object;
};

}
