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

// Has the report shown, once, where one has come before the game itself shows.
class OfflineBattleModel : public engine::Listener
{
public:
    void initialize();
    void setAllReward(const engine::Record& record);
    void setCurrencyReward(const engine::Record& record) { setAllReward(record); } // of a long absence

private:
    void onPanels(int code, const engine::Payload&);

    engine::Inject<OfflineBattleVO> _report;
    engine::Inject<ui::UILayerSignal> _panels;
    engine::Inject<network::EventQueueModel> _events;
    engine::Inject<network::SessionSignal> _session;
    bool _ready = false;
};

}
