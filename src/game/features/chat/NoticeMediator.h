/*
 * Ties the notice view to the model that queues the texts and the signal that hands them out one
 * by one.
 */
#pragma once
#include "engine/wiring/Wiring.h"
#include "game/features/chat/NoticeView.h"

namespace game::chat
{

class NoticeModel;
class NoticeSignal;

class NoticeMediator : public engine::Mediator<NoticeView>
{
private:
    void onView(int code, const engine::Payload&) override;
    void onNotice(int code, const engine::Payload& html);

    engine::Inject<NoticeModel> _model;
    engine::Inject<NoticeSignal> _signal;
};

}
