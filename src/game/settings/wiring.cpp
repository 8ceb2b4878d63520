#include "engine/wiring/Wiring.h"
#include "game/network/GatewayResponseModel.h"
#include "game/settings/SoundModel.h"
#include "game/state/LogoutModel.h"

namespace game::settings
{

void wire(engine::Wiring& w)
{
    w.model<SettingVO>();
    w.model<SoundModel>();
    clearAtLogout<&SettingVO::clearForLogout>();

    using network::GatewayResponseModel;
    network::claim<&SoundModel::startSound>(network::GatewayRespSignal::TYPE_PLAYER_USE_PROFESSION, nullptr, GatewayResponseModel::AFTER);
}

}
