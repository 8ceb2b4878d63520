#pragma once
#include "engine/wiring/Wiring.h"
#include "game/toolkit/ui/UILayerScreen.h"

namespace game::bag
{
class BagModel;
}
namespace game::gifts
{
class GiftModel;
class GiftVO;
}
namespace game::player
{
class PlayerVipVO;
}
namespace game::ui
{
class UILayerSignal;
}

namespace game::privileges
{

// The gift for a player's first recharge.
class FirstRechargeView : public ui::UILayerScreen
{
public:
    void showReward(const gifts::GiftVO& gift);
    void showRecharge(bool shown) { get("btnRecharge")->setVisible(shown); }
    void showGet(bool shown) { get("btnGet")->setVisible(shown); }

protected:
    void addToStage() override;
};

// Leads to the offers until the player has paid, and then to the gift.
class FirstRechargeMediator : public engine::Mediator<FirstRechargeView>
{
public:
    void initialize() override;

private:
    void onView(int code, const engine::Payload&) override;
    void updateButtons();
    void close();

    gifts::GiftVO* _gift = nullptr;
    engine::Inject<gifts::GiftModel> _gifts;
    engine::Inject<player::PlayerVipVO> _vip;
    engine::Inject<bag::BagModel> _bag;
    engine::Inject<ui::UILayerSignal> _panels;
};

}
