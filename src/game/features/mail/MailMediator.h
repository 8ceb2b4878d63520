#pragma once
#include "engine/wiring/Wiring.h"
#include "game/features/mail/MailView.h"

namespace game::bag
{
class BagModel;
}
namespace game::network
{
class GatewayReqSignal;
}
namespace game::ui
{
class UILayerSignal;
}

namespace game::mail
{

// Takes the attachments of a mail, or of all: one after another, each once the server has sent those of the one before.
class MailMediator : public engine::Mediator<MailView>
{
public:
    void initialize() override;

private:
    void onView(int code, const engine::Payload& payload) override;
    void onMails(int code, const engine::Payload&);
    bool claim(const MailVO& mail); // false where the bag has no room
    void claimNext();

    engine::Inject<MailModel> _model;
    engine::Inject<MailSignal> _signal;
    engine::Inject<bag::BagModel> _bag;
    engine::Inject<network::GatewayReqSignal> _requests;
    engine::Inject<ui::UILayerSignal> _panels;
    bool _claimsAll = false;
};

}
