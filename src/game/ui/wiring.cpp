/*
 * Registers the models, signals, command and mediators that the interface is made of, then ties
 * two kinds of gateway reply to FlyWordModel.
 */
#include "engine/wiring/Wiring.h"

#include "game/network/GatewayResponseModel.h"
#include "game/ui/DescTips.h"
#include "game/ui/FlyWordCmd.h"
#include "game/ui/PreloadView.h"
#include "game/ui/UIConfigModel.h"
#include "game/ui/UILayerMediator.h"

namespace game::ui
{

void wire(engine::Wiring& w)
{
    w.model<UIConfigModel>();
    w.model<Panels>();
    w.model<FlyWordModel>();
    w.signal<UILayerSignal>();
    w.command<FlyWordSignal, FlyWordCmd>();

    w.mediator<DescTips, TipsMediator<DescTips>>();
    w.mediator<PreloadView, PreloadMediator>();
    w.mediator<UILayerView, UILayerMediator>();

    using R = network::GatewayRespSignal;
    // The method is a template argument and the reply type a value, so each pair is a line of its
    // own.
    network::claim<&FlyWordModel::flyUseItem>(R::TYPE_USE_ITEM_RETURN);
    network::claim<&FlyWordModel::flyGetItem>(R::TYPE_GET_ITEM);
}

}
