/*
 * Registers the lottery signal and three lotteries, each with its model, panel and purchase reply.
 * wireGame() holds the steps they share, and wire() calls it once for each lottery with its own
 * types and codes.
 */
#include "game/features/lottery/DeepSeaTreasureView.h"
#include "game/features/lottery/LatticeBigAdventureMediator.h"
#include "game/features/lottery/LuckyTurntableView.h"
#include "game/features/lottery/TreasureMediator.h"
#include "game/mirror/state/LogoutModel.h"
#include "game/services/network/GatewayResponseModel.h"
#include "game/toolkit/ui/Panels.h"

namespace game::lottery
{

using namespace engine;
using R = network::GatewayRespSignal;
using S = ui::UILayerSignal;

// Model needs a buyReturn() that takes the body of the reply. View and M are the screen and the
// mediator for the panel code.
template<class Model, class View, class M>
static void wireGame(Wiring& w, S::Code panel, R::Code reply)
{
    w.model<Model>();
    ui::panel<View, M>(w, panel);
    clearAtLogout<Model>();
    // The handler captures nothing and asks the injector for the model when a reply comes. The
    // reply goes to the model, not to the view, so it needs no open panel here.
    Injector::current().get<network::GatewayResponseModel>().add(
        reply, [](const Record& body, const Payload&) { Injector::current().get<Model>().buyReturn(body); });
}

void wire(Wiring& w)
{
    w.signal<LotterySignal>();
    wireGame<LuckyTurntableModel, LuckyTurntableView, LuckyTurntableMediator>(w, S::TYPE_SHOW_LUCK_TURNTABLE,
                                                                              R::TYPE_BUY_LUCKY_TREASURE_RETURN);
    wireGame<DeepSeaTreasureModel, DeepSeaTreasureView, DeepSeaTreasureMediator>(w, S::TYPE_SHOW_DEEP_SEA_TREASURE,
                                                                                 R::TYPE_BUY_DEEP_SEA_RETURN);
    wireGame<LatticeBigAdventureModel, LatticeBigAdventureView, LatticeBigAdventureMediator>(w, S::TYPE_SHOW_LATTICE_BIG_ADVENTURE,
                                                                                             R::TYPE_BUY_BIG_ADVENTURE_RETURN);
    // The one message here besides the purchase replies; the other two lotteries have no such
    // entry.
    network::claim<&LatticeBigAdventureModel::initInfo>(R::TYPE_GRID_ADVENTURE_INIT);
}

}
