/*
 * Links the mailbox screen to the model and sends claims to the server. To claim all, claimNext()
 * sends a claim for the first unclaimed mail, and TPYE_READ_MAIL makes onMails() call it again
 * until none is left or the bag is too full.
 */
#include "game/features/mail/MailMediator.h"

#include "game/features/mail/MailSignal.h"
#include "game/mirror/bag/BagModel.h"
#include "game/services/network/GatewayTables.h"
#include "game/toolkit/ui/UILayerSignal.h"

namespace game::mail
{

using namespace engine;

void MailMediator::initialize()
{
    _signal->add(this, &MailMediator::onMails);
}

void MailMediator::onView(int code, const Payload& payload)
{
    switch (code) {
    case ViewSignal::TYPE_ADDED_TO_STAGE:
        view->updateMails(_model->arrMails());
        view->updateCount(_model->getCount());
        break;
    case ViewSignal::TYPE_BTN_CLOSE: _panels->close(ui::UILayerSignal::TYPE_SHOW_MAIL); break;
    case ViewSignal::TYPE_BTN_GET: claim(*payload.as<MailVO>()); break;
    case ViewSignal::TYPE_BTN_GET_ALL:
        _claimsAll = true;
        claimNext();
        break;
    }
}

void MailMediator::onMails(int code, const Payload&)
{
    // A claimed mail stays in the list and its cell redraws itself, so the rows are rebuilt only
    // for the other codes.
    if (code != MailSignal::TPYE_READ_MAIL)
        view->updateMails(_model->arrMails());
    else if (_claimsAll)
        claimNext();
    view->updateCount(_model->getCount());
}

void MailMediator::claimNext()
{
    const auto& mails = _model->arrMails();
    const auto next = std::ranges::find(mails, 0, [](const auto& mail) { return mail->isGetted; });
    // If this mail does not fit in the bag, the flag goes down and the chain stops, even if a
    // later mail would fit.
    if (next != mails.end()) _claimsAll = claim(**next);
}

bool MailMediator::claim(const MailVO& mail)
{
    if (!_bag->hasRoomFor(mail.itemCount())) return false;
    _requests->send(network::GatewayReqSignal::TYPE_MAIL_GET_ITEM, {mail.mailId});
    return true;
}

}
