#pragma once
#include "engine/base/CodedSignal.h"

namespace game::waiting
{

// How much of a battle report has come.
class WaitingSignal : public engine::BaseSignal
{
public:
    enum Code : int { TYPE_UPDATE_PROGRESS = engine::codesOf("WaitingSignal") }; // 0 to 1
};

}
