/*
 * Declares the go-between of VIPModel, which finds and obtains a level's offers, and VIPView,
 * which draws them. The level on show is its only state of its own; the rest is read from the
 * injected models at each redraw.
 */
#pragma once
#include "engine/wiring/Wiring.h"
#include "game/features/privileges/VIPModel.h"
#include "game/features/privileges/VIPView.h"

namespace game::gifts
{
class GiftSignal;
}
namespace game::tables
{
class StcConstDefineModel;
class StcVIPDetailModel;
}
namespace game::ui
{
class UILayerSignal;
}

namespace game::privileges
{

// Pages through the VIP levels, from the player's own.
class VIPMediator : public engine::Mediator<VIPView>
{
public:
    void initialize() override;

private:
    void onView(int code, const engine::Payload&) override;
    // Ignores its arguments, since showPackage reads the box again.
    void onPackage(int, const engine::Payload&) { showPackage(); }
    void showProgress();
    void showOwnLevel();
    void showLevel(int level);
    void showPackage();

    // Starts at 1, a valid page, in case gifts arrive before the first page is chosen.
    int _shownLevel = 1;

    engine::Inject<VIPModel> _model;
    engine::Inject<campaigns::ActivitesModel> _activities;
    engine::Inject<gifts::GiftModel> _gifts;
    engine::Inject<gifts::GiftSignal> _giftSignal;
    engine::Inject<player::PlayerVO> _player;
    engine::Inject<tables::StcVIPDetailModel> _levels;
    engine::Inject<tables::StcConstDefineModel> _constants;
    engine::Inject<ui::UILayerSignal> _panels;
};

}
