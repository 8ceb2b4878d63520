#pragma once
#include "engine/base/CodedSignal.h"

namespace game::resources
{

// How far the reading at the start has come.
class LoadingSignal : public engine::BaseSignal
{
public:
    enum Code : int { TYPE_PROGRESS = engine::codesOf("LoadingSignal") }; // 0 to 1
};

}
