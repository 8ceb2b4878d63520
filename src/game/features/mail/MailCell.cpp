/*
 * Shows one mail and listens to it, so that a change of the mail draws the cell again. show()
 * moves the subscription to the given mail and then rewrites title, claim state and attachments;
 * onMail() simply calls it for the same mail.
 */
#include "game/features/mail/MailCell.h"

#include "engine/controls/ScrollContainer.h"
#include "game/features/mail/MailVO.h"
#include "game/toolkit/cells/ItemGrid.h"

namespace game::mail
{

using namespace engine;

MailCell::MailCell(ViewSignal& owner)
{
    buildOnce("uimail");
    _items = place<ScrollContainer>("scr150758");
    _items->setLayout({.kind = Layout::ROW, .gap = 6, .valign = VAlign::MIDDLE});
    _items->setBars(ScrollContainer::NO_BARS, ScrollContainer::NO_BARS);
    get<Button>("btn145958")->triggered.add(this, [this, &owner](Button&) {
        if (_mail) owner.dispatch(ViewSignal::TYPE_BTN_GET, _mail.get());
    });
    get<Button>("btnRight")->triggered.add(this, [this](Button&) { scrollOn(); });
}

void MailCell::show(MailVO& mail)
{
    // Dropped before the new one is added, so a cell used for another mail no longer reacts to the
    // old one.
    if (_mail) _mail->signal.remove(this, &MailCell::onMail);
    _mail = &mail;
    mail.signal.add(this, &MailCell::onMail);

    write("lbl150114", mail.title);
    get<Button>("btn145958")->setVisible(!mail.isGetted);
    get("scr155814")->setVisible(mail.isGetted);
    _items->removeAll();
    for (const auto& item : mail.arrItem) _items->make<cells::ItemGrid40>(false, false)->setVo(item.get());
    _items->setPosition({});
    get("btnRight")->setVisible(_items->largestPosition().x > 0);
}

void MailCell::onMail(int, const Payload&)
{
    show(*_mail);
}

void MailCell::scrollOn()
{
    const float at = _items->position().x, end = _items->largestPosition().x;
    // Steps by 40 up to the end, then back to the start: with an end of 100 the positions are 0,
    // 40, 80, 100, 0.
    _items->scrollTo({at < end ? std::min(at + 40, end) : 0, 0}, 0.2);
}

}
