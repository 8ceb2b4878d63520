#pragma once
#include "engine/base/Record.h"

namespace game::network
{

// Receives what happens on the connection. This base ignores it; the developers' panel has a model that keeps it.
class INetwork
{
public:
    virtual ~INetwork() = default;
    virtual void setReceiveByte(int) {} // of one package
    virtual void setSendByte(int) {}
    virtual void setReceiveMsg(const engine::Record&) {}
    virtual void setSendMsg(const engine::Record&) {}
    virtual void setSocketStatus(const std::string&) {}
    virtual void addDebug(const std::string&) {}
};

struct INetworkInst {
    static INetwork& network();
    static void install(INetwork* network); // null: back to one that ignores everything
    static inline std::string host;         // where the latest connection went
    static inline int port = 0;
};

}
