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

// Claims the attachments of one mail, or of all, one mail after another: the next claim is sent once the last one has been granted.
class MailMediator : public engine::Mediator<MailView>
{
public:
    void initialize() override;

private:
    void onView(int code, const engine::Payload& payload) override;
    void onMails(int code, const engine::Payload&);
    bool claim(const MailVO& mail); // false if the bag has no room
    void claimNext();

    engine::Inject<MailModel> _model;
    engine::Inject<MailSignal> _signal;
    engine::Inject<bag::BagModel> _bag;
    engine::Inject<network::GatewayReqSignal> _requests;
    engine::Inject<ui::UILayerSignal> _panels;
    bool _claimsAll = false; // stays set when all are claimed: a later claim goes on to the next mail too
};

}
