#pragma once
#include "game/toolkit/ui/UIView.h"

namespace engine
{
class ScrollContainer;
}

namespace game::mail
{

class MailVO;

// One mail of the list: its title, what it brings, and the way to take it.
class MailCell : public ui::UIView
{
public:
    explicit MailCell(ViewSignal& owner); // hears TYPE_BTN_GET with the mail
    void show(MailVO& mail);              // and follows it

private:
    void onMail(int code, const engine::Payload&);
    void scrollOn();

    engine::Weak<MailVO> _mail;
    engine::ScrollContainer* _items;
};

}
