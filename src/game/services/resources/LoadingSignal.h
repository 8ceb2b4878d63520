#pragma once
#include "engine/base/CodedSignal.h"

namespace game::resources
{

// How much of the package has been read at the start.
class LoadingSignal : public engine::BaseSignal
{
public:
    enum Code : int { TYPE_PROGRESS = engine::codesOf("LoadingSignal") }; // 0 to 1
};

}
