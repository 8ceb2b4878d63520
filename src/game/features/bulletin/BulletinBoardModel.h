#pragma once
#include "engine/base/Injector.h"

namespace engine
{
class Payload;
}
namespace game::network
{
class EventQueueModel;
class ServerTimeModel;
class ServerTimeSignal;
}
namespace game::ui
{
class UILayerSignal;
}

namespace game::bulletin
{

// The update notice. Players from LEVEL on see it once after the start, if it is meant for their server and for this time.
class BulletinBoardModel : public engine::Listener
{
public:
    static constexpr int LEVEL = 70;

    void initialize();
    const std::string& strTitle() const { return _title; }
    const std::string& strContent() const { return _content; } // HTML

private:
    void onPanels(int code, const engine::Payload&);
    void onTime(int code, const engine::Payload&);
    void onConditionMet(); // runs once when the panel host shows, and once if the notice is valid: the second run shows the notice
    bool noticeIsValid() const;

    engine::Inject<ui::UILayerSignal> _panels;
    engine::Inject<network::ServerTimeSignal> _timeSignal;
    engine::Inject<network::ServerTimeModel> _time;
    engine::Inject<network::EventQueueModel> _events;
    std::string _title, _content;
    bool _hasNotice = false, _forThisServer = false;
    double _start = 0, _end = 0; // milliseconds
    int _conditionsMet = 0;
};

}
