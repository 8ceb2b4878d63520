/*
 * Registers the sound model and lets the reply about the profession start the music, without
 * waiting for a settings change.
 */
#include "engine/wiring/Wiring.h"
#include "game/features/sound/SoundModel.h"
#include "game/services/network/GatewayResponseModel.h"

namespace game::sound
{

void wire(engine::Wiring& w)
{
    w.model<SoundModel>();

    using network::GatewayResponseModel;
    network::claim<&SoundModel::startSound>(network::GatewayRespSignal::TYPE_PLAYER_USE_PROFESSION, nullptr, GatewayResponseModel::AFTER);
}

}
