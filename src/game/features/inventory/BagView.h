#pragma once
#include "game/toolkit/ui/TabBarGroup.h"
#include "game/toolkit/ui/UILayerScreen.h"

namespace game
{
class BagVO;
class Flag;
class MoneyVO;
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

namespace game::inventory
{

class DecomposeNewView;

// The bag: one page of cells, and beside it the selected item with what can be done with it. Only the cells of a page exist,
// however large the bag is.
class BagView : public ui::UILayerScreen
{
public:
    static constexpr int MAX_SHOW = 32; // cells on a page

    // How an item is presented.
    struct Details {
        enum Actions { NONE, EQUIPMENT, HERO_ITEM, USE, GO_USE } actions = NONE; // the groups "state1" to "state4"
        bool usesMany = false;
        const char *limitColour = "#ffffff", *scoreColour = "#ffffff";
    };

    int getShowIndex() const { return _tabs.getSelected(); }
    void showItems(std::vector<BagVO*> list, int freeCells); // stays on the current page, or goes to the first if that is gone
    void showFirstPage();
    void showDetails(BagVO* cell, const Details& details); // also marks the cell; null: nothing is selected
    void showUseGrid(int capacity, int used);
    void updateDiamondsAndGold(const MoneyVO& money);
    void showBagFull(const Flag& full);
    void showDecompose(const engine::Record& savedTicks); // `savedTicks` are used only the first time

    engine::Control* getControlByName(std::string_view uiName, std::string_view ctrlName, std::string_view condition) override;

protected:
    void addToStage() override;

private:
    void buildGrid();
    void showPage();
    void markSelected();

    ui::TabBarGroup _tabs;
    ui::Flip* _pager = nullptr;
    std::array<widgets::BagCell*, MAX_SHOW> _cells{};
    cells::ItemGrid* _icon = nullptr;
    widgets::ItemAttrib* _attributes = nullptr;
    engine::Weak<DecomposeNewView> _decompose;
    engine::Record _ticks; // the boxes ticked in the dialog of showDecompose(); nothing before it first opens
    std::vector<BagVO*> _list;
    int _freeCells = 0;
};

}
