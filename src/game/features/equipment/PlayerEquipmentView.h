#pragma once
#include "game/toolkit/ui/TabBarGroup.h"
#include "game/toolkit/ui/UIView.h"

namespace game
{
class BagVO;
}
namespace game::player
{
class ProfessionEquipmentVO;
}
namespace game::ui
{
class Flip;
}

namespace game::equipment
{

class PickerCell;

// The picker of a piece to polish or to refine: what the three professions wear, and pages of what the bag holds. A touch on a cell raises
// TYPE_TOUCH_CONTROL with the cell's BagVO, null if it has none.
class PlayerEquipmentView : public ui::UIView
{
public:
    explicit PlayerEquipmentView(const char* hint) : hint(hint) {}

    const char* const hint; // the toast for a touch on a cell that holds no suitable piece

    void updateProf(int profession, player::ProfessionEquipmentVO& places);
    void updateBag(std::vector<BagVO*> pieces);
    void updateSelect(const BagVO* chosen);

protected:
    void addToStage() override;

private:
    static constexpr size_t ROW = 12, PAGE = 3 * ROW;
    using Cells = std::array<PickerCell*, PAGE>;

    void buildCells(Cells& cells, std::initializer_list<const char*> rows, bool showWord);
    void showTab();
    void showBagPage();

    ui::TabBarGroup _tabs;
    Cells _wornCells{}, _bagCells{};
    std::vector<BagVO*> _pieces;
    ui::Flip* _pager = nullptr;
};

}
