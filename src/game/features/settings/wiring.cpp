/*
 * Sets up the settings feature: its signal, model and panel, and SettingVO, which is cleared at
 * logout.
 */
#include "game/features/settings/SettingMediator.h"
#include "game/features/settings/SettingModel.h"
#include "game/features/settings/SettingSignal.h"
#include "game/mirror/state/LogoutModel.h"
#include "game/mirror/state/SettingVO.h"
#include "game/services/network/GatewayResponseModel.h"
#include "game/toolkit/ui/Panels.h"

namespace game::settings
{

void wire(engine::Wiring& w)
{
    w.signal<SettingSignal>();
    w.model<SettingModel>();
    clearAtLogout<SettingVO>();
    ui::panel<SettingView, SettingMediator>(w, ui::UILayerSignal::TYPE_SHOW_SETTING);

    using R = network::GatewayRespSignal;
    // These claims bring the server's two kinds of redeem reply to the model; without them its
    // methods would not be called.
    network::claim<&SettingModel::giftCDKeyReturn>(R::TYPE_GIFT_CDKEY_RETURN);
    network::claim<&SettingModel::penCodeReturn>(R::TYPE_PEN_CODE_RETURN);
}

}
