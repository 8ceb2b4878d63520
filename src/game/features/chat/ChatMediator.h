/*
 * Declares the link between the chat window, its stored lines and the server. The time of the last
 * sent line is the only state of its own; the other members are injected.
 */
#pragma once
#include "engine/wiring/Wiring.h"
#include "game/features/chat/ChatView.h"

#include <cmath>

namespace game::network
{
class GatewayReqSignal;
}
namespace game
{
class DebugSignal;
class ShowNewSignal;
}
namespace game::tables
{
class StcConstDefineModel;
}
namespace game::ui
{
class FlyWordSignal;
class UILayerSignal;
}

namespace game::chat
{

// Shows the channels, and sends what the player writes to the world channel.
class ChatMediator : public engine::Mediator<ChatView>
{
public:
    void initialize() override;
    void destroy() override;

private:
    void onView(int code, const engine::Payload& payload) override;
    // The code tells the channel; one that is neither system nor world counts as battle.
    void onChat(int code, const engine::Payload& line);
    void replay(ChatModel::Channel channel);
    // May end without a request: for a debug command, too low a level, or too short a pause.
    void send(const std::string& line);

    engine::Inject<ChatModel> _model;
    engine::Inject<ChatSignal> _signal;
    engine::Inject<player::PlayerVO> _player;
    engine::Inject<tables::StcConstDefineModel> _constants;
    engine::Inject<DebugSignal> _debug;
    engine::Inject<ShowNewSignal> _dots;
    engine::Inject<network::GatewayReqSignal> _requests;
    engine::Inject<ui::FlyWordSignal> _flyWords;
    engine::Inject<ui::UILayerSignal> _panels;
    // Starts below any time, so the first line is never held back.
    double _lastSent = -INFINITY; // Loop::time() of the last line, in seconds
};

}
