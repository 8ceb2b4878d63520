/*
 * Carries notices from the model's signal to the view and reports finished rolls back. The signal
 * is joined before the model starts, because the model holds its texts while nobody listens.
 */
#include "game/features/chat/NoticeMediator.h"

#include "game/features/chat/NoticeModel.h"
#include "game/features/chat/NoticeSignal.h"

namespace game::chat
{

using engine::Payload;

void NoticeMediator::onView(int code, const Payload&)
{
    if (code == ViewSignal::TYPE_NOTICE_TOP_ROLL_FINISH) return _model->rollFinished();
    if (code != ViewSignal::TYPE_ADDED_TO_STAGE) return;
    _signal->add(this, &NoticeMediator::onNotice);
    _model->start();
}

void NoticeMediator::onNotice(int code, const Payload& html)
{
    if (code == NoticeSignal::TYPE_SHOW_TOP_ROLL)
        view->showTopRoll(html.text());
    else
        view->showMiddle(html.text());
}

}
