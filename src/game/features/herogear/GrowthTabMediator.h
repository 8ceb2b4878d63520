#pragma once
#include "game/features/herogear/GearMediator.h"
#include "game/features/herogear/GrowthTab.h"

namespace game
{
class MoneyVO;
}

namespace game::herogear
{

// Strengthens and advances a weapon or a wing, where material and silver allow it.
class GrowthTabMediator : public GearMediator<GrowthTab>
{
protected:
    void onView(heroes::HeroVO& hero, int code, const engine::Payload& payload) override;
    void onRoster(int code) override;

private:
    bool canPay(const GrowthStep& step, const char* lackOfMaterial);

    engine::Inject<MoneyVO> _money;
};

}
