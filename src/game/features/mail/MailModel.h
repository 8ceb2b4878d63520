#pragma once
#include "engine/base/Injector.h"
#include "game/features/mail/MailVO.h"

namespace game
{
class ShowNewSignal;
}
namespace game::ui
{
class FlyWordModel;
}

namespace game::mail
{

class MailSignal;

// The player's mails. They stay, also when their attachments have been taken.
class MailModel : public engine::Listener
{
public:
    using Mails = std::vector<std::unique_ptr<MailVO>>;
    static constexpr size_t CAPACITY = 150;

    const Mails& arrMails() const { return _arrMails; }
    int getCount() const; // how many mails have not been claimed yet

    void updateMailData(const engine::Record& mails);
    void newMail(const engine::Record& record);
    void getMail(const engine::Record& record); // called when the player has received the attachments of this mail
    void clearForLogout() { _arrMails.clear(); }

private:
    MailVO* find(const engine::Record& record) const;

    engine::Inject<MailSignal> _signal;
    engine::Inject<ShowNewSignal> _dots;
    engine::Inject<ui::FlyWordModel> _flyWords;
    Mails _arrMails;
};

}
