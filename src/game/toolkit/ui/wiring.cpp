#include "engine/wiring/Wiring.h"

#include "game/services/network/GatewayResponseModel.h"
#include "game/services/resources/UIConfigModel.h"
#include "game/toolkit/ui/DescTips.h"
#include "game/toolkit/ui/FlyWordCmd.h"
#include "game/toolkit/ui/PreloadView.h"
#include "game/toolkit/ui/UILayerMediator.h"

namespace game::ui
{

void wire(engine::Wiring& w)
{
    w.model<resources::UIConfigModel>();
    w.model<Panels>();
    w.model<FlyWordModel>();
    w.signal<UILayerSignal>();
    w.command<FlyWordSignal, FlyWordCmd>();

    w.mediator<DescTips, TipsMediator<DescTips>>();
    w.mediator<PreloadView, PreloadMediator>();
    w.mediator<UILayerView, UILayerMediator>();

    using R = network::GatewayRespSignal;
    network::claim<&FlyWordModel::flyUseItem>(R::TYPE_USE_ITEM_RETURN);
    network::claim<&FlyWordModel::flyGetItem>(R::TYPE_GET_ITEM);
}

}
