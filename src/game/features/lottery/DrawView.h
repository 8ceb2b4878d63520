#pragma once
#include "game/toolkit/ui/UILayerScreen.h"

namespace game
{
class BagVO;
}

namespace game::lottery
{

// What the screens of all draw games share: the strip of diamonds and tickets, and draw buttons that rest while a draw shows.
class DrawView : public ui::UILayerScreen
{
public:
    bool bTreasuing() const { return _drawing; }
    void showCurrencies(BagVO& diamond, BagVO& ticket);
    void updateWealthAndMaterial(double diamonds, int tickets); // and the dots of the buttons

    virtual void startTreasue() = 0;
    virtual void cancelBuy() {} // the question was answered with no
    virtual void failBuy() { _awaiting = false; }

protected:
    struct DrawButton {
        const char* name;
        int tickets; // from which it has a dot
    };
    struct Caption {
        const char *box, *sabrelPicture; // that channel words the prices otherwise
    };
    void buildDraw(const std::string& layout, std::vector<DrawButton> buttons, std::initializer_list<Caption> prices);
    void showWin(engine::Control& cell, const std::string& name, int64_t count); // the effect, and TYPE_SHOW_GET_ITEM
    void removeFromStage() override { _drawing = false; }
    void begin(); // a draw, whose show goes on as long as it awaits the server's answer: the next one would be paid too

    bool _drawing = false, _awaiting = false;

private:
    std::vector<DrawButton> _buttons;
    engine::TimerId _timeout = 0;
};

}
