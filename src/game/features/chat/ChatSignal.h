#pragma once
#include "engine/base/CodedSignal.h"

namespace game::chat
{

// A channel has one more line: the payload, in HTML.
class ChatSignal : public engine::BaseSignal
{
public:
    enum Code : int { TYPE_UPDATE_SYSTEM = engine::codesOf("ChatSignal"), TYPE_UPDATE_CHAT, TYPE_UPDATE_BATTLE };
};

}
