/*
 * Records byte counts, status and messages of the connection; counts and status are signalled, new
 * messages are not.
 */
#include "game/app/shell/INetworkModel.h"

#include "game/services/core/DebugSignal.h"

namespace game::shell
{

using engine::Record;

void INetworkModel::setReceiveByte(int count)
{
    receiveByte += count;
    _signal->dispatch(DebugSignal::TYPE_RECEIVE_BYTE);
}

void INetworkModel::setSendByte(int count)
{
    sendByte = count;
    _signal->dispatch(DebugSignal::TYPE_SEND_BYTE);
}

void INetworkModel::setReceiveMsg(const Record& message)
{
    if (_watched) keep(arrReceive, message);
}

void INetworkModel::setSendMsg(const Record& message)
{
    // A route without this prefix counts as logging in. Its msg is masked in a copy, so the list
    // does not hold it and the caller's message stays unchanged.
    const bool logsIn = !message["route"].view().starts_with("areasrv.");
    keep(arrSend, logsIn ? Record(message).set("msg", "***") : message);
}

void INetworkModel::setSocketStatus(const std::string& status)
{
    socketStatus = status;
    _signal->dispatch(DebugSignal::TYPE_SOCKET_STATUS);
}

}
