#pragma once
#include "engine/base/CodedSignal.h"

namespace game::resources
{

// How far a download has come.
class ApkUpdateSignal : public engine::BaseSignal
{
public:
    enum Code : int { TYPE_UPDATE_PROGRESS = engine::codesOf("ApkUpdateSignal") }; // 0 to 1
};

}
