#pragma once
#include "game/features/training/HerosTrainStarView.h"
#include "game/toolkit/pages/HeroPageMediator.h"

namespace game
{
class MoneyVO;
}
namespace game::ui
{
class FlyWordSignal;
}

namespace game::training
{

// Offers the next star where the roster allows it, and asks for it where it can be paid.
class HerosTrainStarMediator : public pages::HeroPageMediator<HerosTrainStarView>
{
protected:
    void onView(int code, const engine::Payload&, heroes::HeroVO& hero) override;
    void onRoster(int code, const engine::Payload& payload) override;

private:
    std::string limit(const heroes::HeroVO& hero) const; // empty where there is none
    void rise(const heroes::HeroVO& hero);

    engine::Inject<MoneyVO> _money;
    engine::Inject<tables::StcConstDefineModel> _constants;
    engine::Inject<ui::FlyWordSignal> _flyWords;
};

}
