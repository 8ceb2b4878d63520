#pragma once
#include "game/features/herogear/GrowthTab.h"
#include "game/toolkit/pages/HeroPageMediator.h"
#include "game/toolkit/ui/FlyWordSignal.h"

namespace game
{
class MoneyVO;
}

namespace game::herogear
{

// Strengthens and advances a weapon or a wing, if material and silver allow it.
class GrowthTabMediator : public pages::HeroPageMediator<GrowthTab>
{
protected:
    void onView(int code, const engine::Payload& payload, heroes::HeroVO& hero) override;
    void onRoster(int code, const engine::Payload& payload) override;

private:
    bool canPay(const GrowthStep& step, const char* lackOfMaterial);

    engine::Inject<MoneyVO> _money;
    engine::Inject<ui::FlyWordSignal> _flyWords;
};

}
