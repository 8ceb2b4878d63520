/*
 * Runs the first recharge dialog, where payment and the gift's state decide which button shows.
 * The mediator follows the gift and the VIP record, and a change in either leads to
 * updateButtons(). The view holds no state of its own.
 */
#include "game/features/privileges/FirstRechargeView.h"

#include "game/features/privileges/claimGift.h"
#include "game/mirror/bag/BagModel.h"
#include "game/mirror/player/PlayerRecords.h"
#include "game/toolkit/ui/CindralFunc.h"
#include "game/toolkit/ui/PanelHop.h"
#include "game/toolkit/widgets/RewardSlots.h"

namespace game::privileges
{

using namespace engine;
using S = ui::UILayerSignal;

void FirstRechargeView::addToStage()
{
    buildDialog("shouchong");
    press("btnClose", ViewSignal::TYPE_BTN_CLOSE);
    press("btnRecharge", ViewSignal::TYPE_BTN_RECHARGE);
    for (const auto& [state, face] : {std::pair{Button::UP, "up"}, {Button::DOWN, "down"}, {Button::HOVER, "hover"}})
        get<Button>("btnRecharge")->setSkin(state, ui::CindralImageFactory::createImage(std::string("panels/firstRecharge/btn2_") + face));
    press("btnGet", ViewSignal::TYPE_BTN_GET);
    signal.dispatch(ViewSignal::TYPE_ADDED_TO_STAGE);
}

void FirstRechargeView::showReward(const gifts::GiftVO& gift)
{
    widgets::RewardSlots(*container(), "item").show(gift.reward);
}

void FirstRechargeMediator::initialize()
{
    // The pointer is kept for later calls, so the gift model has to leave this gift at the same
    // address.
    _gift = &_gifts->getGiftVOByID(tables::StcGiftModel::TYPE_FIRST_RECHARGE);
    // The list names its type because the two pointers differ in type and share only the base
    // VOBase.
    for (VOBase* record : std::initializer_list<VOBase*>{_gift, _vip})
        record->signal.add(this, [this](int, const Payload&) { updateButtons(); });
}

void FirstRechargeMediator::onView(int code, const Payload&)
{
    switch (code) {
    case ViewSignal::TYPE_ADDED_TO_STAGE: view->showReward(*_gift); return updateButtons();
    case ViewSignal::TYPE_BTN_CLOSE: return close();
    case ViewSignal::TYPE_BTN_RECHARGE: return ui::hop(*_panels, S::TYPE_SHOW_FIRST_RECHARGE, S::TYPE_SHOW_RECHARGE);
    case ViewSignal::TYPE_BTN_GET:
        // Without room for the gift's items no claim is made and the dialog stays open. close is
        // handed on as the callback of the claim.
        if (_bag->hasRoomFor(_gift->getItemNum())) claimGift(*_gift, {this, &FirstRechargeMediator::close});
    }
}

void FirstRechargeMediator::updateButtons()
{
    const bool paid = _vip->vipMoney() > 0;
    view->showRecharge(!paid);
    // Before payment only the recharge button shows, and after it only the get button while stat()
    // is 0. With any other stat() a player who has paid sees neither.
    view->showGet(paid && _gift->stat() == 0);
}

void FirstRechargeMediator::close()
{
    _panels->close(S::TYPE_SHOW_FIRST_RECHARGE);
}

}
