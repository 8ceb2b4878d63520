/*
 * Registers the sound model and claims the TYPE_PLAYER_USE_PROFESSION response for its startSound,
 * at the AFTER stage.
 */
#include "engine/wiring/Wiring.h"
#include "game/network/GatewayResponseModel.h"
#include "game/sound/SoundModel.h"

namespace game::sound
{

void wire(engine::Wiring& w)
{
    w.model<SoundModel>();

    using network::GatewayResponseModel;
    network::claim<&SoundModel::startSound>(network::GatewayRespSignal::TYPE_PLAYER_USE_PROFESSION, nullptr, GatewayResponseModel::AFTER);
}

}
