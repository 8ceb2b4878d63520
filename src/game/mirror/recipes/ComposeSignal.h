#pragma once
#include "engine/base/CodedSignal.h"

namespace game::recipes
{

class ComposeSignal : public engine::BaseSignal
{
public:
    enum Code : int {
        TYPE_COMPOSE_SUCCESS = engine::codesOf("ComposeSignal"),
        TYPE_SHOW_SPECIFY_TAB, // the payload says where an item is obtained: 101 is the first tab
    };
};

}
