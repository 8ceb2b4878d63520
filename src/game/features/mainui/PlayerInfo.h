#pragma once
#include "engine/base/Payload.h"
#include "game/toolkit/ui/FunctionButton.h"

namespace game::player
{
class PlayerVO;
}
namespace game::ui
{
class DigitalGroup;
}

namespace game::mainui
{

class MainUILayer;

// The player's head, name, level, power and VIP level.
class PlayerInfo : public engine::Listener
{
public:
    explicit PlayerInfo(MainUILayer& screen);

    void setData(player::PlayerVO* player); // also shows this player's later changes; null: ends that
    void showDot(bool show = true) { _vipButton.showDot(show); }

private:
    void onPlayer(int code, const engine::Payload&);
    void showName();
    void showLevel();
    void showHead();
    void showVip();

    MainUILayer& _screen;
    ui::DigitalGroup *_power, *_vip;
    ui::FunctionButton _vipButton;
    player::PlayerVO* _player = nullptr;
};

}
