#pragma once
#include "game/features/mainui/FunctionsInfo.h"
#include "game/features/mainui/GuideInfo.h"
#include "game/features/mainui/MainUISignal.h"
#include "game/features/mainui/MoneyInfo.h"
#include "game/features/mainui/PlayerInfo.h"
#include "game/features/mainui/Reputation.h"
#include "game/features/mainui/SkyBoxView.h"
#include "game/toolkit/ui/UILayerScreen.h"

namespace game::mainui
{

// The main screen: what the player sees once inside the game. Its parts raise MainUISignal's codes on the screen's signal.
class MainUILayer : public ui::UILayerScreen
{
public:
    PlayerInfo& playerInfo() { return _parts->playerInfo; }
    MoneyInfo& moneyInfo() { return _parts->moneyInfo; }
    FunctionsInfo& funBtn() { return _parts->funBtn; }
    Reputation& reputation() { return _parts->reputation; }
    GuideInfo& guide() { return _parts->guide; }

    void showDay(SkyBoxView::Look look); // the light on the buildings

    // Public for the parts of the screen.
    using UILayerScreen::get;
    using UILayerScreen::picture;
    using UILayerScreen::place;
    using UILayerScreen::press;
    using UILayerScreen::write;
    void pressWhole(std::string_view box, std::function<void()> call); // calls at a tap anywhere on the box

protected:
    void initialize() override;

private:
    struct Parts {
        explicit Parts(MainUILayer& screen) : playerInfo(screen), moneyInfo(screen), funBtn(screen), reputation(screen), guide(screen) {}
        PlayerInfo playerInfo;
        MoneyInfo moneyInfo;
        FunctionsInfo funBtn;
        Reputation reputation;
        GuideInfo guide;
    };
    std::optional<Parts> _parts;
};

}
