/*
 * Builds the mailbox and shows the mails as rows of a list. The list holds only indexes, and a row
 * looks its mail up when it is filled. A mail added in front shifts the indexes, so updateMails()
 * has to be called again after such a change.
 */
#include "game/features/mail/MailView.h"

#include "engine/base/Text.h"
#include "engine/controls/List.h"
#include "engine/display/Image.h"
#include "game/features/mail/MailCell.h"

namespace game::mail
{

using namespace engine;

void MailView::addToStage()
{
    buildDialog("mail3");
    setBackground(shade(0.75f));
    _list = place<List>("scrrongqi");
    _list->setLayout({.kind = Layout::COLUMN, .gap = 10});
    _list->setSelectable(false);
    press("btn145859", ViewSignal::TYPE_BTN_GET_ALL);
    press("btnClose", ViewSignal::TYPE_BTN_CLOSE);
    // Sent last, since the mediator answers by filling the list built above.
    signal.dispatch(ViewSignal::TYPE_ADDED_TO_STAGE);
}

void MailView::updateMails(const MailModel::Mails& mails)
{
    _list->setRows<MailCell>([&mails](MailCell& row, const Record& place, bool) { row.show(*mails.at(size_t(place.integer()))); },
                             [this] { return std::make_unique<MailCell>(signal); });
    std::vector<Record> places;
    for (size_t i = 0; i < mails.size(); ++i) places.emplace_back(i);
    _list->setItems(std::move(places));
}

void MailView::updateCount(int count)
{
    write("capacity", text("容量：", count, "/", MailModel::CAPACITY));
}

}
