#pragma once
#include "engine/base/Injector.h"
#include "game/services/core/DebugSignal.h"
#include "game/services/network/INetwork.h"

#include <deque>

namespace game::shell
{

// Adds to a list that keeps the latest 65.
template<class T>
void keep(std::deque<T>& list, T value)
{
    if (list.size() > 64) list.pop_front();
    list.push_back(std::move(value));
}

// What the connection has done, for the developers' panel.
class INetworkModel : public network::INetwork
{
public:
    INetworkModel() { network::INetworkInst::install(this); }
    ~INetworkModel() override { network::INetworkInst::install(nullptr); }

    void setReceiveByte(int count) override;
    void setSendByte(int count) override;
    void setReceiveMsg(const engine::Record& message) override;
    void setSendMsg(const engine::Record& message) override;
    void setSocketStatus(const std::string& status) override;

    std::string socketStatus;
    double receiveByte = 0, sendByte = 0;           // bytes received in all; bytes sent last
    std::deque<engine::Record> arrReceive, arrSend; // messages, the oldest first

    // Keeps the received messages from now on. Until somebody looks at them they are dropped, as they can be large.
    void watch() { _watched = true; }

private:
    bool _watched = false;
    engine::Inject<DebugSignal> _signal;
};

}
