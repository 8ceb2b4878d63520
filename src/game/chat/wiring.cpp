/*
 * Registers the chat and notice signals and models, ties the chat to a panel signal and the
 * notices to a layer of their own, and hands the gateway's chat messages to ChatModel.
 */
#include "game/chat/ChatMediator.h"
#include "game/chat/ChatSignal.h"
#include "game/chat/NoticeMediator.h"
#include "game/chat/NoticeModel.h"
#include "game/chat/NoticeSignal.h"
#include "game/network/GatewayResponseModel.h"
#include "game/ui/Panels.h"

namespace game::chat
{

void wire(engine::Wiring& w)
{
    w.signal<ChatSignal>();
    w.signal<NoticeSignal>();
    w.model<ChatModel>();
    w.model<NoticeModel>();
    ui::panel<ChatView, ChatMediator>(w, ui::UILayerSignal::TYPE_SHOW_CHAT);
    ui::layer<NoticeView, NoticeMediator>(w, ui::Panels::NOTICE);

    network::claim<&ChatModel::setChatInfo>(network::GatewayRespSignal::TYPE_CHAT_INFO);
}

}
