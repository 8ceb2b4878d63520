/*
 * Keeps the mails and tells the screen and the dot for new mail when they change. updateMailData()
 * appends a batch, newMail() puts one in front, and getMail() updates one that was claimed and
 * shows what it gave. All look the mail up by its id first, so a known mail is updated in place
 * and not listed twice.
 */
#include "game/features/mail/MailModel.h"

#include "game/features/mail/MailSignal.h"
#include "game/services/core/ShowNewSignal.h"
#include "game/toolkit/ui/FlyWordModel.h"

namespace game::mail
{

using engine::Record;

int MailModel::getCount() const
{
    return int(std::ranges::count(_arrMails, 0, [](const auto& mail) { return mail->isGetted; }));
}

MailVO* MailModel::find(const Record& record) const
{
    const auto at = std::ranges::find(_arrMails, record["mailId"].number(), [](const auto& mail) { return mail->mailId; });
    return at == _arrMails.end() ? nullptr : at->get();
}

void MailModel::updateMailData(const Record& mails)
{
    const size_t before = _arrMails.size();
    for (const Record& record : mails.items()) {
        // Limits the mails added by one call, not the whole list: with 20 mails before, it stops
        // at 170. The records after that are not read, even those of known mails.
        if (_arrMails.size() == before + CAPACITY) break;
        if (!record.isMap()) continue;
        MailVO* known = find(record);
        (known ? *known : *_arrMails.emplace_back(std::make_unique<MailVO>())).parse(record);
    }
    if (!_arrMails.empty() && _arrMails.size() == before) return;
    _signal->dispatch(MailSignal::TPYE_NEW_MAILS);
    _dots->dispatch(ShowNewSignal::TYPE_NEW_MAIL, getCount() > 0);
}

void MailModel::newMail(const Record& record)
{
    if (!record.isMap()) return;
    if (MailVO* known = find(record)) return known->parse(record); // the server has sent it again: it is not announced as new
    // Only the owning pointers shift here; the mails stay at their addresses, on which the cells
    // that point to them rely.
    MailVO* mail = _arrMails.insert(_arrMails.begin(), std::make_unique<MailVO>())->get();
    mail->parse(record);
    _signal->dispatch(MailSignal::TPYE_NEW_MAIL, mail);
    _dots->dispatch(ShowNewSignal::TYPE_NEW_MAIL);
}

void MailModel::getMail(const Record& record)
{
    MailVO* mail = find(record);
    if (!mail) return;
    mail->parse(record);
    Record gained = Record::list();
    // Read after parse(), which has rebuilt arrItem from the reply.
    for (const auto& cell : mail->arrItem) gained.add(Record::map({{"name", cell->item()->eName()}, {"itemCount", cell->itemCount()}}));
    _flyWords->flyGetItem(gained);
    _signal->dispatch(MailSignal::TPYE_READ_MAIL);
    if (!getCount()) _dots->dispatch(ShowNewSignal::TYPE_NEW_MAIL, false); // it may have come while the mailbox was open
}

}
