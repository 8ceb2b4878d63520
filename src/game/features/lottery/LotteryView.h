#pragma once
#include "game/toolkit/ui/UILayerScreen.h"

namespace game
{
class BagVO;
}

namespace game::lottery
{

// What the screens of all lotteries share: the strip of diamonds and tickets, and draw buttons that rest while a draw shows.
class LotteryView : public ui::UILayerScreen
{
public:
    bool bTreasuing() const { return _playing; }
    void showCurrencies(BagVO& diamond, BagVO& ticket);
    void updateWealthAndMaterial(double diamonds, int tickets); // and the dots of the buttons

    virtual void startTreasue() = 0;
    virtual void cancelBuy() {} // the question was answered with no
    virtual void failBuy() { _awaiting = false; }

protected:
    struct PlayButton {
        const char* name;
        int tickets; // from which it has a dot
    };
    struct Caption {
        const char *box, *sabrelPicture; // that channel words the prices otherwise
    };
    void buildLottery(const std::string& layout, std::vector<PlayButton> buttons, std::initializer_list<Caption> prices);
    void showWin(engine::Control& cell, const std::string& name, int64_t count); // the effect, and TYPE_SHOW_GET_ITEM
    void removeFromStage() override { _playing = false; }
    void begin(); // a draw, whose show goes on as long as it awaits the server's answer: the next one would be paid too

    bool _playing = false, _awaiting = false;

private:
    std::vector<PlayButton> _buttons;
    engine::TimerId _timeout = 0;
};

}
