/*
 * Registers the models, signal and panel of the settings, has SettingVO cleared at logout, and
 * lets SettingModel claim two gateway responses, so that each arrives at its own method.
 */
#include "game/network/GatewayResponseModel.h"
#include "game/settings/SettingMediator.h"
#include "game/settings/SettingModel.h"
#include "game/settings/SettingSignal.h"
#include "game/settings/SettingVO.h"
#include "game/state/LogoutModel.h"
#include "game/ui/Panels.h"

namespace game::settings
{

void wire(engine::Wiring& w)
{
    w.model<SettingVO>();
    w.signal<SettingSignal>();
    w.model<SettingModel>();
    clearAtLogout<&SettingVO::clearForLogout>();
    ui::panel<SettingView, SettingMediator>(w, ui::UILayerSignal::TYPE_SHOW_SETTING);

    using R = network::GatewayRespSignal;
    network::claim<&SettingModel::giftCDKeyReturn>(R::TYPE_GIFT_CDKEY_RETURN);
    network::claim<&SettingModel::penCodeReturn>(R::TYPE_PEN_CODE_RETURN);
}

}
