#pragma once
#include "engine/base/CodedSignal.h"

namespace game::growth
{

// What the artifact model announces.
class ArtifactSignal : public engine::BaseSignal
{
public:
    enum Code : int {
        TYPE_RISE_FAILED = engine::codesOf("ArtifactSignal"), // payload: the reply
        TYPE_ARRIVED                                          // the ArtifactVOs have been built; no payload
    };
};

}
