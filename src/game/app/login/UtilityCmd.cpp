/*
 * Turns the code of the session signal into a login or logout at LoginService.
 */
#include "game/app/login/UtilityCmd.h"

#include "game/app/login/LoginService.h"

namespace game::login
{

void UtilityCmd::execute()
{
    switch (_signal->type) {
    case UtilityCMDSignal::TYPE_LOGIN: return _service->login();
    case UtilityCMDSignal::TYPE_LOGOUT: return _service->logout();
    }
}

}
