#pragma once
#include "engine/wiring/Wiring.h"
#include "game/features/privileges/SunmarkModel.h"
#include "game/features/privileges/SunmarkView.h"

namespace game::ui
{
class FlyWordSignal;
class UILayerSignal;
}

namespace game::privileges
{

// Lets members claim their gifts. Memberships are opened and renewed on a web page, so the buttons for that do nothing here.
class SunmarkMediator : public engine::Mediator<SunmarkView>
{
public:
    void initialize() override;

private:
    void onView(int code, const engine::Payload&) override;
    void showGifts();
    void claimAsMember(const gifts::GiftVO& gift, int needsLevel = 0);

    engine::Inject<SunmarkModel> _model;
    engine::Inject<SunmarkSignal> _signal;
    engine::Inject<player::PlayerVO> _player;
    engine::Inject<ui::FlyWordSignal> _flyWords;
    engine::Inject<ui::UILayerSignal> _panels;
};

}
