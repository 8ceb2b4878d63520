/*
 * Registers the chat feature's signals and models, then the chat panel and the notice layer that
 * use them. TYPE_CHAT_INFO responses are routed to ChatModel::setChatInfo, and ChatModel is also
 * the one registered here for clearing at logout.
 */
#include "game/features/chat/ChatMediator.h"
#include "game/features/chat/ChatSignal.h"
#include "game/features/chat/NoticeMediator.h"
#include "game/features/chat/NoticeModel.h"
#include "game/features/chat/NoticeSignal.h"
#include "game/mirror/state/LogoutModel.h"
#include "game/services/network/GatewayResponseModel.h"
#include "game/toolkit/ui/Panels.h"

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
    clearAtLogout<ChatModel>();
}

}
