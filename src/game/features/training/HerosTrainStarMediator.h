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

// Offers the next star if the heroes' total of awakenings allows it, and requests it if the player can pay.
class HerosTrainStarMediator : public pages::HeroPageMediator<HerosTrainStarView>
{
protected:
    void onView(int code, const engine::Payload&, heroes::HeroVO& hero) override;
    void onRoster(int code, const engine::Payload& payload) override;

private:
    std::string limit(const heroes::HeroVO& hero) const; // why no star can be gained now, or empty
    void rise(const heroes::HeroVO& hero);

    engine::Inject<MoneyVO> _money;
    engine::Inject<tables::StcConstDefineModel> _constants;
    engine::Inject<ui::FlyWordSignal> _flyWords;
};

}
