/*
 * Declares the mediator between the rune page and the server. onView receives what the page
 * raises, and the private methods answer with a popup, a toast or a request. Bag and recipe
 * signals reach the same popups through initialize.
 */
#pragma once
#include "game/features/herogear/HerosTrainRuneView.h"
#include "game/toolkit/pages/HeroPageMediator.h"
#include "game/toolkit/ui/FlyWordSignal.h"
#include "game/toolkit/widgets/QuickTaps.h"

namespace game
{
class QuickBuySignal;
}
namespace game::bag
{
class BagModel;
}
namespace game::ui
{
class FlyWordModel;
}

namespace game::herogear
{

// Puts runes in, takes them out and composes them.
class HerosTrainRuneMediator : public pages::HeroPageMediator<HerosTrainRuneView>
{
public:
    void initialize() override;

protected:
    void onView(int code, const engine::Payload& payload, heroes::HeroVO& hero) override;

private:
    void offer(int pos);
    // The cells must not be null. Each one's rune decides its slot.
    void equip(const heroes::HeroVO& hero, const std::vector<BagVO*>& cells);
    void equipAll(const heroes::HeroVO& hero);
    void takeOff(const heroes::HeroVO& hero, const std::vector<int>& slots);
    void takeOffAll(const heroes::HeroVO& hero);
    network::GatewayReqSignal::Answer flyWhenGranted(std::vector<std::string> changes);

    void openCompose();
    void onRecipe(int code, const engine::Payload&);
    void compose(const recipes::ComposeVO& recipe, double most);

    int _slotWithoutRunes = 0; // as its list showed when it was opened; 0: none
    // Is told of each tap on a compose button, by the recipe's id, before compose asks it whether
    // to go on.
    widgets::QuickTaps _taps;
    engine::Inject<bag::BagModel> _bag;
    engine::Inject<recipes::ComposeModel> _recipes;
    engine::Inject<QuickBuySignal> _quickBuy;
    // Shows attribute changes after an answer, while _flyWords shows the toasts that refuse a
    // touch.
    engine::Inject<ui::FlyWordModel> _lines;
    engine::Inject<ui::FlyWordSignal> _flyWords;
};

}
