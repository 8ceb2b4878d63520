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

// What the update notice says. Experienced players see it once after the start, while it holds for their server.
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
    void onConditionMet(); // one of two conditions: the panels are there, the notice holds
    bool holds() const;

    engine::Inject<ui::UILayerSignal> _panels;
    engine::Inject<network::ServerTimeSignal> _timeSignal;
    engine::Inject<network::ServerTimeModel> _time;
    engine::Inject<network::EventQueueModel> _events;
    std::string _title, _content;
    bool _exists = false, _here = false; // for this server
    double _start = 0, _end = 0;         // milliseconds
    int _conditionsMet = 0;
};

}
