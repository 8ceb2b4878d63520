#pragma once
#include "game/features/lottery/LotteryView.h"
#include "game/features/lottery/TreasureVO.h"

namespace game::cells
{
class ItemGrid;
}
namespace game::ui
{
class ScrollTextEx;
}

namespace game::lottery
{

// Prize cells over which a light runs, and the feed of wins. The turntable and the deep sea differ in the way of the light.
class TreasureView : public LotteryView
{
public:
    virtual void rewind() {}              // forgets where the last draw ended
    void setPrizes(const Prizes& prizes); // which outlive the screen
    void setTreasureItems();              // their results are those of this draw
    void showFeed(const std::vector<std::string>& lines);

protected:
    void buildTreasure(const std::string& layout, std::initializer_list<Caption> prices);
    void addCell(const std::string& frame, const std::string& slot, engine::DisplayObject* light); // the frame holds the slot

    void begin();
    bool answered() const { return _answered; }
    void light(int cell); // and no other; -1: none
    bool won(int cell) const;
    void reach(int cell); // lights it, and shows what it has won
    void finish(int code);

private:
    struct Cell {
        engine::Control* frame;
        cells::ItemGrid* slot;
        engine::DisplayObject* light; // null where the document gives it no picture
        const TreasureVO* prize = nullptr;
    };
    std::vector<Cell> _cells;
    ui::ScrollTextEx* _feed = nullptr;
    bool _answered = false;
};

}
