#pragma once
#include "engine/base/Injector.h"

namespace engine
{
class Payload;
class Record;
}
namespace game::network
{
class EventQueueModel;
class SessionSignal;
}
namespace game::ui
{
class UILayerSignal;
}

namespace game::offline
{

class OfflineBattleVO;

// Shows what the idle farm earned offline, once, if the server's report has arrived before the panel host appears.
class OfflineBattleModel : public engine::Listener
{
public:
    void initialize();
    void setAllReward(const engine::Record& record);
    void setCurrencyReward(const engine::Record& record) { setAllReward(record); } // the same report in another push

private:
    void onPanels(int code, const engine::Payload&);

    engine::Inject<OfflineBattleVO> _report;
    engine::Inject<ui::UILayerSignal> _panels;
    engine::Inject<network::EventQueueModel> _events;
    engine::Inject<network::SessionSignal> _session;
    bool _reportArrived = false;
};

}
