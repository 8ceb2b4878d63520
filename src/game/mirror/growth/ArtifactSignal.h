#pragma once
#include "engine/base/CodedSignal.h"

namespace game::growth
{

// What the artifact model tells the page on show.
class ArtifactSignal : public engine::BaseSignal
{
public:
    enum Code : int {
        TYPE_RISE_FAILED = engine::codesOf("ArtifactSignal"), // with the reply
        TYPE_ARRIVED                                          // the records are there
    };
};

}
