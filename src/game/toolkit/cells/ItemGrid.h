#pragma once
#include "engine/wiring/Wiring.h"
#include "game/toolkit/ui/TipsBase.h"

namespace game
{
class BagVO;
class ItemVO;
}
namespace game::player
{
class PlayerVO;
}
namespace game::ui
{
class AsyncImage;
class DigitalGroup;
}

namespace game::cells
{

// The small square that shows one cell of the bag: the icon in the frame of its quality, how many there are, an arrow if the item is better
// than what is worn, a mark if it cannot be worn. A touch opens the item's tip.
//
//   auto* slot = box->make<ItemGrid64>();
//   slot->setVo(cell);   // from now on it follows the cell
class ItemGrid : public engine::Box
{
public:
    ViewSignal signal;

    // To be set before setVo().
    bool showUpDown, showProfessionLimit; // the arrow and the mark
    int profession = 0;                   // the one that would wear the item; 0: the one in use
    bool showTips = true, showQuality = true, showItemCount = true;
    bool showIconOnDeleted = false; // an empty cell still shows the icon of its item type

    BagVO* vo() const { return _vo.get(); }
    void setVo(BagVO* cell);                          // null: an empty slot
    void setSize(float width, float height) override; // stays square, by the shorter side

    // For its mediator.
    void clearShow();
    void updateQuality(int quality);
    void updateIcon(const std::string& icon);
    void updateItemCount(int count); // a number below 2 is not shown
    void showUpDownArrow(bool show);
    void showLimitFlag(bool show);
    void initTips(BagVO* cell);

protected:
    ItemGrid(float width, float height, bool showUpDown, bool showProfessionLimit);
    void arrange() override;

private:
    void showMark(ui::AsyncImage*& mark, const char* picture, bool show);

    engine::Weak<BagVO> _vo;
    ui::AsyncImage *_frame, *_icon, *_arrow = nullptr, *_limit = nullptr;
    ui::DigitalGroup* _count = nullptr;
    ui::TipsPtr _tips;
    std::weak_ptr<ItemVO> _tipItem; // the item that the tip describes
};

template<int SIZE>
struct SquareItemGrid : ItemGrid {
    explicit SquareItemGrid(bool showUpDown = false, bool showProfessionLimit = true)
        : ItemGrid(SIZE, SIZE, showUpDown, showProfessionLimit)
    {
    }
};
using ItemGrid24 = SquareItemGrid<24>;
using ItemGrid32 = SquareItemGrid<32>;
using ItemGrid40 = SquareItemGrid<40>;
using ItemGrid48 = SquareItemGrid<48>;
using ItemGrid64 = SquareItemGrid<64>;
struct ItemGridAuto : ItemGrid {
    ItemGridAuto(float width, float height, bool showUpDown = false, bool showProfessionLimit = true)
        : ItemGrid(width, height, showUpDown, showProfessionLimit)
    {
    }
};

// Draws the cell of a slot, and again whenever it changes, even while the slot is off the stage.
class ItemGridMediator : public engine::Mediator<ItemGrid>
{
public:
    void initialize() override;

private:
    void onView(int code, const engine::Payload& payload) override;
    void onCell(int code, const engine::Payload& payload);
    void follow();
    void draw();
    void mark(const BagVO& cell);

    engine::Weak<BagVO> _followed;
    engine::Inject<player::PlayerVO> _player;
};

}
