/*
 * Connects the dream overview with the dream model, the rank lists and the server's time.
 * initialize has the model tie its dreams to the current records, show fills one dream, counted
 * from 0, and onView answers the view's codes by filling all dreams or by opening and closing
 * panels.
 */
#pragma once
#include "engine/wiring/Wiring.h"
#include "game/features/dream/EmeraldDreamIndexView.h"

namespace game::guide
{
class GuideCmdSignal;
}
namespace game::network
{
class GatewayReqSignal;
class ServerTimeModel;
}
namespace game::ranks
{
class RankingListModel;
}
namespace game::ui
{
class UILayerSignal;
}

namespace game::dream
{

class EmeraldDreamModel;

// Fetches the rank lists of the dreams, and leads into one that is open today.
class EmeraldDreamIndexMediator : public engine::Mediator<EmeraldDreamIndexView>
{
public:
    void initialize() override;

private:
    void onView(int code, const engine::Payload& payload) override;
    void show(size_t dream);

    engine::Inject<EmeraldDreamModel> _model;
    engine::Inject<guide::GuideCmdSignal> _guide;
    engine::Inject<network::GatewayReqSignal> _requests;
    engine::Inject<network::ServerTimeModel> _time;
    engine::Inject<ranks::RankingListModel> _ranks;
    engine::Inject<ui::UILayerSignal> _panels;
};

}
