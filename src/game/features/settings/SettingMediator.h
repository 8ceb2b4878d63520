/*
 * Declares the link between the settings screen and the record, the sound, the server and the
 * other panels.
 */
#pragma once
#include "engine/wiring/Wiring.h"
#include "game/features/settings/SettingView.h"

namespace game::network
{
class GatewayReqSignal;
}
namespace game::sound
{
class SoundModel;
}
namespace game::ui
{
class FlyWordSignal;
class UILayerSignal;
}

namespace game::settings
{

class SettingSignal;

// Changes the player's settings at once, and has the server save them when the panel closes.
class SettingMediator : public engine::Mediator<SettingView>
{
public:
    void initialize() override;
    void destroy() override;

private:
    void onView(int code, const engine::Payload& payload) override;
    // Hears SettingSignal, which the model raises, while onView() hears the view's own signal.
    void onModel(int code, const engine::Payload& reason);
    void redeem(const std::string& code);

    engine::Inject<SettingVO> _record;
    engine::Inject<SettingSignal> _signal;
    engine::Inject<sound::SoundModel> _sound;
    engine::Inject<network::GatewayReqSignal> _requests;
    engine::Inject<ui::FlyWordSignal> _flyWords;
    engine::Inject<ui::UILayerSignal> _panels;
    // Set by the first change that the view reports and not reset, so a visit without changes
    // sends nothing.
    bool _changed = false;
};

}
