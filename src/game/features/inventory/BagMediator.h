/*
 * Declares the link between BagView and the game's models. The view's codes enter by onView() and
 * the models' changes by onBag(), onPlayer() and onSelected(); both end in calls on the view.
 * Between calls it keeps the order of the cells, the selection and the recent taps.
 */
#pragma once
#include "engine/wiring/Wiring.h"
#include "game/features/inventory/BagPlaces.h"
#include "game/features/inventory/BagView.h"
#include "game/toolkit/widgets/QuickTaps.h"

namespace game::bag
{
class BagModel;
class BagSignal;
}
namespace game::guide
{
class GuideCmdSignal;
}
namespace game::hints
{
class GuideModel;
}
namespace game::network
{
class GatewayReqSignal;
}
namespace game::player
{
class PlayerVO;
}
namespace game::ui
{
class FlyWordSignal;
class UILayerSignal;
}

namespace game::inventory
{

class BagCapacityModel;

// Keeps the bag's screen up to date, and does with the selected item what the player asks.
class BagMediator : public engine::Mediator<BagView>
{
public:
    void initialize() override;

private:
    void onView(int code, const engine::Payload& payload) override;
    void onBag(int code, const engine::Payload& cell);
    void onPlayer(int code, const engine::Payload&);
    void onSelected(int code, const engine::Payload&);

    void showItems();
    void showCapacity();
    // Null clears the selection. _selected is written nowhere else, because the listener on the
    // cell has to move with it.
    void select(BagVO* cell);
    BagView::Details detailsOf(const BagVO& cell) const;

    void act(int code, BagVO& cell);
    // Records a tap as well as judging it, so call it once for a tap.
    bool isMeant(int64_t target);
    void useOnHero(const BagVO& cell);
    void goUse(const BagVO& cell);
    void putInOrder();
    void decompose(const engine::Record& ticks);
    void guideNext();

    engine::Inject<bag::BagModel> _bag;
    engine::Inject<bag::BagSignal> _signal;
    engine::Inject<BagCapacityModel> _capacity;
    engine::Inject<player::PlayerVO> _player;
    engine::Inject<hints::GuideModel> _hints;
    engine::Inject<guide::GuideCmdSignal> _guide;
    engine::Inject<network::GatewayReqSignal> _requests;
    engine::Inject<ui::FlyWordSignal> _flyWords;
    engine::Inject<ui::UILayerSignal> _panels;
    widgets::QuickTaps _taps;
    // Kept apart from the bag's own list, so that an item that leaves does not shift the others;
    // reset() takes over the bag's order.
    BagPlaces _places;
    BagVO* _selected = nullptr; // never an empty cell; cells last as long as the program
};

}
