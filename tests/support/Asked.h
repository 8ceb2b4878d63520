#pragma once
#include "engine/base/Text.h"
#include "game/services/network/GatewayReqSignal.h"

// Notes what the game asks of the server.
class Asked : public engine::Listener
{
public:
    explicit Asked(game::network::GatewayReqSignal& requests)
    {
        requests.add(this, [this, &requests] {
            _all += engine::text(requests.type, engine::Record::list(requests.obj.arguments).json(), " ");
            answer = requests.obj.answer;
        });
    }
    std::string take() { return std::exchange(_all, {}); }
    engine::Callback<const engine::Record&> answer; // takes the reply to the last request

private:
    std::string _all;
};

// The code and the arguments of a request, as Asked notes them.
inline std::string request(game::network::GatewayReqSignal::Code code, const std::string& arguments)
{
    return engine::text(int(code), "[", arguments, "] ");
}
