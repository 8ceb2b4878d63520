#include "engine/wiring/Wiring.h"
#include "game/settings/SettingVO.h"
#include "game/state/LogoutModel.h"

namespace game::settings
{

void wire(engine::Wiring& w)
{
    w.model<SettingVO>();
    clearAtLogout<&SettingVO::clearForLogout>();
}

}
