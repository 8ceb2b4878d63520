#include "game/features/bulletin/BulletinBoardMediator.h"
#include "game/features/bulletin/BulletinBoardModel.h"
#include "game/services/network/GatewayResponseModel.h"
#include "game/toolkit/ui/Panels.h"

namespace game::bulletin
{

void wire(engine::Wiring& w)
{
    w.model<BulletinBoardModel>();
    ui::panel<BulletinBoardView, BulletinBoardMediator>(w, ui::UILayerSignal::TYPE_SHOW_BULLETIN_BOARD);

    // Built before the first connection: it needs TYPE_TIME_INITED, which is dispatched only once.
    engine::Injector::current().get<network::GatewayResponseModel>().buildLater(
        [] { engine::Injector::current().get<BulletinBoardModel>(); });
}

}
