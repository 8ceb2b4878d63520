/*
 * Carries chat lines between the model, the view and the server. When a tab is selected the view
 * raises a show code, which replay answers with the stored lines; later ones arrive singly through
 * onChat. The player's own line has to pass the debug commands, the level limit and the pause
 * before it is sent, and is not added to the list here.
 */
#include "game/features/chat/ChatMediator.h"

#include "engine/base/Loop.h"
#include "engine/base/Text.h"
#include "game/features/chat/ChatSignal.h"
#include "game/mirror/player/PlayerVO.h"
#include "game/services/core/DebugSignal.h"
#include "game/services/core/HTMLFormatting.h"
#include "game/services/core/ShowNewSignal.h"
#include "game/services/network/GatewayReqSignal.h"
#include "game/services/resources/WordFilter.h"
#include "game/services/tables/StcConstDefineModel.h"
#include "game/toolkit/ui/FlyWordSignal.h"
#include "game/toolkit/ui/UILayerSignal.h"

namespace game::chat
{

using namespace engine;

static constexpr double PAUSE = 0.256; // seconds between two lines that the player sends

void ChatMediator::initialize()
{
    _signal->add(this, &ChatMediator::onChat);
}

void ChatMediator::destroy()
{
    _dots->dispatch(ShowNewSignal::TYPE_NEW_CHAT, false); // what came meanwhile has been seen
}

void ChatMediator::onView(int code, const Payload& payload)
{
    switch (code) {
    // showInitView raises a show code in turn, and that brings in the first lines through replay.
    case ViewSignal::TYPE_ADDED_TO_STAGE: return view->showInitView(_model->getShowIndex());
    case ViewSignal::TYPE_BTN_CHAT_SHOW_SYS: return replay(ChatModel::SYS_CHAT);
    case ViewSignal::TYPE_BTN_CHAT_SHOW_WORLD: return replay(ChatModel::WORLD_CHAT);
    case ViewSignal::TYPE_BTN_CHAT_SHOW_BATTLE: return replay(ChatModel::BATTLE_CHAT);
    case ViewSignal::TYPE_BTN_CHAT_SEND: return send(payload.text());
    case ViewSignal::TYPE_BTN_CLOSE: return _panels->close(ui::UILayerSignal::TYPE_SHOW_CHAT);
    }
}

// Expects the view to have emptied its list, or the lines would appear twice.
void ChatMediator::replay(ChatModel::Channel channel)
{
    for (const std::string& line : _model->lines(channel)) view->updateChat(channel, line);
}

void ChatMediator::onChat(int code, const Payload& line)
{
    view->updateChat(code == ChatSignal::TYPE_UPDATE_SYSTEM ? ChatModel::SYS_CHAT
                     : code == ChatSignal::TYPE_UPDATE_CHAT ? ChatModel::WORLD_CHAT
                                                            : ChatModel::BATTLE_CHAT,
                     line.text());
}

void ChatMediator::send(const std::string& line)
{
    // Commands come first, so they work below the level limit and do not count towards the pause.
    if (_debug->handleCommand(line)) return;
    const int limit = _constants->chatLevelLimit();
    if (_player->expValue.level() < limit) return _flyWords->toast(text("等级达到Lv.", limit, "才可使用世界频道"));
    // Must precede the pause test: updateChat drops lines of a channel that is not selected, and
    // the warning below would be lost.
    view->showWorldChat();
    const double now = Loop::current().time();
    if (now - _lastSent <= PAUSE)
        return view->updateChat(ChatModel::WORLD_CHAT, HTMLFormatting::spanNode("发言太频繁!", "f12_#ffffff_ld3"));
    _lastSent = now;
    _requests->send(network::GatewayReqSignal::TYPE_CHAT_INFO, {resources::WordFilter::inst().filterTalk(line)});
}

}
