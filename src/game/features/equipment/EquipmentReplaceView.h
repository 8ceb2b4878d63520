#pragma once
#include "game/toolkit/ui/UILayerScreen.h"

namespace game
{
class BagVO;
}
namespace game::cells
{
class ItemGrid;
}
namespace game::ui
{
class Flip;
}
namespace game::widgets
{
class BagCell;
class ItemAttrib;
}

namespace game::equipment
{

// The piece worn in one slot beside the one that is picked to replace it, above the pages of all pieces that fit.
class EquipmentReplaceView : public ui::UILayerScreen
{
public:
    static constexpr size_t MAX_SHOW = 16; // pieces on a page

    EquipmentReplaceView(BagVO& place, int profession) : wornPlace(place), profession(profession) {}

    BagVO& wornPlace;
    const int profession;

    BagVO* picked() const { return _candidate.cell; }
    void initAllEquipment(std::vector<BagVO*> pieces, bool fromStart); // unmarks the picked piece; `fromStart`: shows the first page

protected:
    void addToStage() override;

private:
    // One of the two halves. It is redrawn when the item in its cell changes.
    struct Pane {
        std::string area, button;
        cells::ItemGrid* slot = nullptr;
        widgets::ItemAttrib* attributes = nullptr;
        BagVO* cell = nullptr;
    };
    void buildPane(Pane& pane, int code);
    void bind(Pane& pane, BagVO* cell);
    void drawPane(const Pane& pane);
    void buildList();
    void showPage();
    void pick(const widgets::BagCell& cell);

    Pane _current{"currItemTips", "btnUnload"}, _candidate{"checkItemTips", "btnEquip"};
    std::array<widgets::BagCell*, MAX_SHOW> _cells{};
    std::vector<BagVO*> _pieces;
    const BagVO* _marked = nullptr;
    ui::Flip* _pager = nullptr;
};

}
