#pragma once
#include "engine/base/Payload.h"
#include "engine/base/Signal.h"

namespace engine
{

// The first code of a signal class. It is a hash of the name, so that codes are constants and differ between classes without a common list.
consteval int codesOf(std::string_view signalClass)
{
    uint32_t hash = 2166136261u;
    for (const char c : signalClass) hash = (hash ^ uint8_t(c)) * 16777619u;
    return int(((hash ^ (hash >> 13)) & 0x3fffff) << 9 | 1); // room for 511 codes a class
}

// Base of the coded signals. Listeners take (code, payload). A view may pass on the codes of a child view, as no two classes share one.
//   struct MailSignal : BaseSignal { enum Code : int { TYPE_NEW_MAIL = codesOf("MailSignal"), TYPE_GET_MAIL }; };
class BaseSignal : public Signal<int, const Payload&>
{
public:
    void dispatch(int code, const Payload& payload = {}) const { Signal::dispatch(code, payload); }
};

// Base of the signals that run a command. doSignal() puts the code and the payload into `type` and `obj`, where the command reads them.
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
