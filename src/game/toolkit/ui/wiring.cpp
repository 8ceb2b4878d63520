#include "engine/wiring/Wiring.h"

#include "engine/display/TapFilter.h"
#include "game/services/network/GatewayResponseModel.h"
#include "game/services/resources/UIConfigModel.h"
#include "game/toolkit/ui/DescTips.h"
#include "game/toolkit/ui/FlyWordCmd.h"
#include "game/toolkit/ui/PreloadView.h"
#include "game/toolkit/ui/UILayerMediator.h"

namespace game::ui
{

// For the TapFilter, each screen is a panel, and so is each dialog in a screen, known by its background. The panel host is none: the tips
// and the tutorial's overlay, which stand in it, belong to no panel.
static bool isPanel(const engine::DisplayObject& object)
{
    const auto* view = dynamic_cast<const UIView*>(&object);
    return view && !dynamic_cast<const UILayerView*>(view) && (dynamic_cast<const UILayerScreen*>(view) || view->background());
}

static bool leadsBack(const engine::DisplayObject& touched)
{
    static constexpr std::array<std::string_view, 5> NAMES{"btnReturn", "btnClose", "btnclose", "close", "back"};
    const engine::DisplayObject* o = &touched;
    while (o && !dynamic_cast<const engine::Button*>(o)) o = o->parent();
    return o && std::ranges::find(NAMES, o->name()) != NAMES.end();
}

void wire(engine::Wiring& w)
{
    engine::TapFilter::isPanel = isPanel;
    engine::TapFilter::leadsBack = leadsBack;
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
