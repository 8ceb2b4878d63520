/*
 * Registers the gift signal and model, has the model cleared at logout, and routes the push of all
 * gifts and that of a single gift to it; clearForLogout() is tied to the former too.
 */
#include "engine/wiring/Wiring.h"
#include "game/mirror/gifts/GiftModel.h"
#include "game/mirror/gifts/GiftSignal.h"
#include "game/mirror/state/LogoutModel.h"
#include "game/services/network/GatewayResponseModel.h"

namespace game::gifts
{

void wire(engine::Wiring& w)
{
    w.signal<GiftSignal>();
    w.model<GiftModel>();
    clearAtLogout<GiftModel>();

    using R = network::GatewayRespSignal;
    network::claim<&GiftModel::giftInit>(R::TYPE_GIFT_INIT, "gifts");
    network::renew<GiftModel>(R::TYPE_GIFT_INIT, &GiftModel::clearForLogout);
    network::claim<&GiftModel::giftGet>(R::TYPE_GIFT_GET, "gift");
}

}
