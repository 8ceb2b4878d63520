#pragma once
#include "engine/base/CodedSignal.h"

namespace game::chat
{

// Shows a text over the game.
class NoticeSignal : public engine::BaseSignal
{
public:
    enum Code : int { TYPE_SHOW_MIDDLE = engine::codesOf("NoticeSignal"), TYPE_SHOW_TOP_ROLL };
};

}
