/*
 * Registers the bulletin model and its panel, and has the gateway's response model build the
 * bulletin model later instead of waiting for the panel to ask for it.
 */
#include "game/bulletin/BulletinBoardMediator.h"
#include "game/bulletin/BulletinBoardModel.h"
#include "game/network/GatewayResponseModel.h"
#include "game/ui/Panels.h"

namespace game::bulletin
{

void wire(engine::Wiring& w)
{
    w.model<BulletinBoardModel>();
    ui::panel<BulletinBoardView, BulletinBoardMediator>(w, ui::UILayerSignal::TYPE_SHOW_BULLETIN_BOARD);

    // It hears of the server's time, which is told once.
    engine::Injector::current().get<network::GatewayResponseModel>().buildLater(
        [] { engine::Injector::current().get<BulletinBoardModel>(); });
}

}
