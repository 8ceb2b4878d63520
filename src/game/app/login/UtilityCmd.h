/*
 * Declares the command that carries out a session signal, with signal and service injected.
 */
#pragma once
#include "engine/base/Injector.h"
#include "game/app/login/UtilityCMDSignal.h"

namespace game::login
{

class LoginService;

class UtilityCmd
{
public:
    void execute();

private:
    engine::Inject<UtilityCMDSignal> _signal;
    engine::Inject<LoginService> _service;
};

}
