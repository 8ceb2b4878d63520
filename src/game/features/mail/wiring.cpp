/*
 * Registers the mailbox's signal, model and panel, and ties the server's mail messages to the
 * methods of the model.
 */
#include "game/features/mail/MailMediator.h"
#include "game/features/mail/MailSignal.h"
#include "game/mirror/state/LogoutModel.h"
#include "game/services/network/GatewayResponseModel.h"
#include "game/toolkit/ui/Panels.h"

namespace game::mail
{

void wire(engine::Wiring& w)
{
    w.signal<MailSignal>();
    w.model<MailModel>();
    clearAtLogout<MailModel>();
    ui::panel<MailView, MailMediator>(w, ui::UILayerSignal::TYPE_SHOW_MAIL);

    using R = network::GatewayRespSignal;
    network::claim<&MailModel::updateMailData>(R::TYPE_INIT_MAILS, "mails");
    // The list is emptied for this message as well as at logout; updateMailData() on its own only
    // merges into the mails already there.
    network::renew<MailModel>(R::TYPE_INIT_MAILS, &MailModel::clearForLogout);
    network::claim<&MailModel::newMail>(R::TYPE_NEW_MAIL);
    network::claim<&MailModel::getMail>(R::TYPE_GET_MAIL);
}

}
