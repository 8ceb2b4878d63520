/*
 * Keeps the current question in one shared object and tells the dialog about it through a signal.
 * show() fills in the fields before it dispatches true, hideSelf() dispatches false, and the
 * dialog reports back through `showing`.
 */
#include "game/services/core/AlertMsg.h"

namespace game
{

AlertMsg* AlertMsg::inst()
{
    return engine::Injector::current().built<AlertMsg>();
}

void AlertMsg::show(const std::string& text, Answer ok, Answer cancel, bool showCheck, const std::string& chkTitle)
{
    AlertMsg* alert = inst();
    if (!alert) return;
    const bool marked = text.find("<p") != std::string::npos || text.find("<span") != std::string::npos;
    alert->content = marked ? text : "<span class='f16_#19e119_tac_ld2'>" + text + "</span>";
    alert->cbOK = std::move(ok);
    alert->cbCancel = std::move(cancel);
    alert->showCheck = showCheck;
    alert->chkTitle = chkTitle;
    alert->_signal->dispatch(AlertMsgSignal::TYPE_SHOW_ALERT, true);
}

void AlertMsg::hideSelf()
{
    if (AlertMsg* alert = inst()) alert->_signal->dispatch(AlertMsgSignal::TYPE_SHOW_ALERT, false);
}

bool AlertMsg::isShowing()
{
    const AlertMsg* alert = inst();
    return alert && alert->showing;
}

bool AlertMsg::isAsking()
{
    // hideSelf() leaves the callbacks set, so they alone don't prove that a question is open.
    return isShowing() && (inst()->cbOK || inst()->cbCancel);
}

}
