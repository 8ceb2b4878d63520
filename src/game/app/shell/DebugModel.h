#pragma once
#include "engine/display/Stage.h"
#include "game/app/shell/INetworkModel.h"

namespace game::guide
{
class GuideCmdSignal;
}

namespace game::shell
{

// Opens the developers' panel, and keeps the error messages that it shows.
class DebugModel : public engine::Listener
{
public:
    void onKey(const engine::Key& key);

    void addTrace(const std::string& message) { keep(arrTrace, message); } // of an uncaught error
    std::deque<std::string> arrTrace;                                      // the oldest first

private:
    engine::Inject<DebugSignal> _signal;
    engine::Inject<guide::GuideCmdSignal> _guide;
    engine::Inject<INetworkModel> _network; // built here, so that it counts from the start
};

}
