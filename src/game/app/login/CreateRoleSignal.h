#pragma once
#include "engine/base/CodedSignal.h"

namespace game::login
{

// The creation of a role, for an account that has none.
class CreateRoleSignal : public engine::BaseSignal
{
public:
    enum Code : int {
        TYPE_SHOW_CREATE_ROLE = engine::codesOf("CreateRoleSignal"),
        TYPE_UPDATE_SHOW_NAME, // payload: the proposed name
        TYPE_REFUSED,          // the role was not created: the player may try another name
    };
};

}
