#pragma once
#include "engine/base/CodedSignal.h"

namespace game::login
{

// Enters the game server that Core::params name, or leaves it.
class UtilityCMDSignal : public engine::CommandSignal
{
public:
    enum Code : int { TYPE_LOGIN = 1, TYPE_LOGOUT };
};

}
