#pragma once
#include "engine/base/Injector.h"
#include "game/services/network/GatewayReqSignal.h"

namespace game::network
{
class SessionSignal;
}
namespace game::ui
{
class FlyWordSignal;
class UILayerSignal;
}

namespace game::waiting
{

class WaitingSignal;

// Starts fights, one at a time: sends the request and shows the waiting overlay until the battle's model closes the overlay. If the server
// refuses, the connection is lost or nothing comes, the player is told, and `failed` is called.
//   if (_fights->start(GatewayReqSignal::TYPE_SAVIOR_TOWER_BATTLE, {}, {this, [this] { view->thaw(); }})) view->freeze();
class FightStarter : public engine::Listener
{
public:
    void initialize();

    // False while another fight is awaited: the player is told, and nothing is sent.
    template<size_t N>
    bool start(std::type_identity_t<network::AnsweredRequest<N>> request, const engine::Record (&arguments)[N],
               engine::Callback<> failed = {})
    {
        return begin(request.code, {arguments, arguments + N}, std::move(failed));
    }
    bool start(network::AnsweredRequest<0> request, std::nullptr_t = {}, engine::Callback<> failed = {})
    {
        return begin(request.code, {}, std::move(failed));
    }
    bool awaitsBattle() const { return _timeout; }
    void waitOn(); // starts the time-out anew; the waiting overlay calls it too, whoever has opened it

    // A fight that brings no news for so long has failed, even if another panel has replaced the overlay.
    static constexpr engine::Milliseconds BATTLE_TIMEOUT{20000};

private:
    bool begin(network::GatewayReqSignal::Code request, std::vector<engine::Record> arguments, engine::Callback<> failed);
    void fail();
    void showNetworkError();

    engine::TimerId _timeout = 0;
    unsigned _attempt = 0; // its number, by which the reply to an earlier attempt is recognised
    engine::Callback<> _failed;
    engine::Inject<network::GatewayReqSignal> _requests;
    engine::Inject<network::SessionSignal> _session;
    engine::Inject<WaitingSignal> _progress;
    engine::Inject<ui::UILayerSignal> _panels;
    engine::Inject<ui::FlyWordSignal> _flyWords;
};

}
