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

// Prize cells over which a light runs, and the feed of wins. The turntable and the deep sea differ in how the light moves.
class TreasureView : public LotteryView
{
public:
    virtual void rewind() {}              // forgets where the last draw ended
    void setPrizes(const Prizes& prizes); // `prizes` must outlive the screen
    void setTreasureItems();              // call once the prizes have their results: lets the running light go on to those won, and end
    void showFeed(const std::vector<std::string>& lines);

protected:
    void buildTreasure(const std::string& layout, std::initializer_list<Caption> prices);
    void addCell(const std::string& frame, const std::string& slot, engine::DisplayObject* light); // the frame holds the slot

    void begin();
    bool answered() const { return _answered; }
    void light(int cell); // lights this cell alone; -1: none
    bool won(int cell) const;
    void reach(int cell); // lights it, and shows its prize if the draw has won that
    void finish(int code);

private:
    struct Cell {
        engine::Control* frame;
        cells::ItemGrid* slot;
        engine::DisplayObject* light; // null if the document has no image for it
        const TreasureVO* prize = nullptr;
    };
    std::vector<Cell> _cells;
    ui::ScrollTextEx* _feed = nullptr;
    bool _answered = false;
};

}
