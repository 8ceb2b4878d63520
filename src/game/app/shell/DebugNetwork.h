#pragma once
#include "engine/base/Payload.h"
#include "engine/controls/Box.h"
#include "engine/wiring/Wiring.h"
#include "game/services/core/DebugSignal.h"

#include <deque>

namespace engine
{
class Header;
class Label;
class ScrollText;
class TabBar;
}

namespace game::network
{
class ServerTimeModel;
class ServerTimeSignal;
}

namespace game::shell
{

class INetworkModel;

// The state of the connection, and its latest messages one by one.
class DebugNetwork : public engine::Box
{
public:
    enum Fact { SERVER_TIME, SERVER, PORT, STATUS, SENT, RECEIVED, FACTS };
    DebugNetwork();

    void showFact(Fact fact, const std::string& value);
    void showMessages(const std::deque<engine::Record>& messages); // the oldest first; shows the newest
    bool wantsSent() const;                                        // whether the sent messages are chosen, not the received ones

    engine::Signal<> choiceChanged; // wantsSent() has changed

protected:
    void arrange() override;

private:
    void showMessage(size_t age);

    engine::Box* _facts;
    std::array<engine::Label*, FACTS> _labels;
    engine::Header* _choice;
    engine::TabBar* _tabs;
    engine::ScrollText* _message;
    std::deque<engine::Record> _messages;
    size_t _age = 0; // of the message shown; 0: the newest
};

class DebugNetworkMediator : public engine::Mediator<DebugNetwork>
{
public:
    void initialize() override;
    static std::string byteText(double count);

private:
    void onNews(int code, const engine::Payload&);
    void showTime();
    void showMessages();

    engine::Inject<DebugSignal> _signal;
    engine::Inject<INetworkModel> _network;
    engine::Inject<network::ServerTimeSignal> _timeSignal;
    engine::Inject<network::ServerTimeModel> _time;
};

}
