#pragma once
#include "game/toolkit/ui/UIView.h"

namespace engine
{
class ScrollContainer;
}

namespace game::mail
{

class MailVO;

// One mail of the list: its title, its attachments, and the button that claims them.
class MailCell : public ui::UIView
{
public:
    explicit MailCell(ViewSignal& owner); // `owner` dispatches TYPE_BTN_GET with the mail
    void show(MailVO& mail);              // also shows its later changes

private:
    void onMail(int code, const engine::Payload&);
    void scrollOn();

    engine::Weak<MailVO> _mail;
    engine::ScrollContainer* _items;
};

}
