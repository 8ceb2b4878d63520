#pragma once
#include "game/features/mail/MailModel.h"
#include "game/toolkit/ui/UILayerScreen.h"

namespace engine
{
class List;
}

namespace game::mail
{

// The mailbox.
class MailView : public ui::UILayerScreen
{
public:
    void updateMails(const MailModel::Mails& mails); // they must live as long as the screen shows them
    void updateCount(int count);

protected:
    void addToStage() override;

private:
    engine::List* _list = nullptr;
};

}
