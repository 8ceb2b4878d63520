#pragma once
#include "game/toolkit/ui/UILayerScreen.h"

namespace game
{
class BagVO;
}

namespace game::lottery
{

// Base of the lotteries' screens: the strip of diamonds and tickets, and draw buttons that do nothing while a draw is shown.
class LotteryView : public ui::UILayerScreen
{
public:
    bool bTreasuing() const { return _playing; }
    void showCurrencies(BagVO& diamond, BagVO& ticket);
    void updateWealthAndMaterial(double diamonds, int tickets); // and the dots of the buttons

    virtual void startTreasue() = 0;
    virtual void cancelBuy() {} // the player has declined to pay with diamonds
    virtual void failBuy() { _awaiting = false; }

protected:
    struct PlayButton {
        const char* name;
        int tickets; // the button has a dot if the player has this many
    };
    struct Caption {
        const char *box, *sabrelPicture; // `sabrelPicture`: for the channel Sabrel, which words the prices differently
    };
    void buildLottery(const std::string& layout, std::vector<PlayButton> buttons, std::initializer_list<Caption> prices);
    void showWin(engine::Control& cell, const std::string& name, int64_t count); // dispatches TYPE_SHOW_GET_ITEM if there is a `name`
    void removeFromStage() override { _playing = false; }
    void begin(); // starts a draw's animation. It ends only after the reply or a time-out, so that no second draw is paid for meanwhile

    bool _playing = false, _awaiting = false;

private:
    std::vector<PlayButton> _buttons;
    engine::TimerId _timeout = 0;
};

}
