#pragma once
#include "engine/base/Payload.h"
#include "engine/base/Signal.h"

namespace engine
{

// The first code of a signal class, out of its name: codes are constants, and no two classes share one.
consteval int codesOf(std::string_view signalClass)
{
    uint32_t hash = 2166136261u;
    for (const char c : signalClass) hash = (hash ^ uint8_t(c)) * 16777619u;
    return int(((hash ^ (hash >> 13)) & 0x3fffff) << 9 | 1); // room for 511 codes a class
}

// Base of the coded signals. Listeners take (code, payload); a holder may pass a child's code on unchanged.
//   struct MailSignal : BaseSignal { enum Code : int { TYPE_NEW_MAIL = codesOf("MailSignal"), TYPE_GET_MAIL }; };
class BaseSignal : public Signal<int, const Payload&>
{
public:
    void dispatch(int code, const Payload& payload = {}) const { Signal::dispatch(code, payload); }
};

// Base of the signals that run a command: the sender sets `type`, then `obj`, and dispatches.
class CommandSignal : public Signal<>
{
public:
    int type = 0;
    Payload obj;

    void doSignal(int code, Payload payload = {})
    {
        type = code;
        obj = std::move(payload);
        dispatch();
    }
};

}
