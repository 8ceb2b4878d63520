#pragma once
#include "game/toolkit/ui/TabBarGroup.h"
#include "game/toolkit/ui/UILayerScreen.h"

namespace game::cells
{
class ItemGrid;
}
namespace game::recipes
{
class ComposeVO;
}
namespace game::ui
{
class Flip;
class Flip6;
}
namespace game::widgets
{
class MaterialSlot;
class SuccessEffect;
}

namespace game::compose
{

// The recipes of a tab, eight to a page, and beside them what the chosen one takes and gives.
class ComposeView : public ui::UILayerScreen
{
public:
    using Recipes = std::vector<recipes::ComposeVO*>; // they must outlive the screen

    int getShowTabs() const { return _tabs.getSelected(); }
    bool showOnlyCanCompose();
    recipes::ComposeVO* currVO() const { return _current; } // the chosen recipe; an empty list leaves it as it was
    int count() const;

    void showList(Recipes list);
    void showSilver(double silver); // what the player has; a higher price is shown in red
    void composeSuccess();

protected:
    void addToStage() override;

private:
    static constexpr int TABS = 5;
    static constexpr size_t PER_PAGE = 8;

    recipes::ComposeVO* onPage(size_t place) const; // null after the last recipe
    void showPage();
    void showNames();
    void select(recipes::ComposeVO& recipe);
    void onListed(int code, const engine::Payload&);
    void onCurrent(int code, const engine::Payload&);
    void showRecipe();
    void showPrice();

    ui::TabBarGroup _tabs, _buttons;
    ui::Flip* _pager = nullptr;
    ui::Flip6* _count = nullptr;
    cells::ItemGrid* _product = nullptr;
    std::array<cells::ItemGrid*, PER_PAGE> _icons{};
    std::array<widgets::MaterialSlot*, 5> _materials{};
    widgets::SuccessEffect* _success = nullptr;
    Recipes _list;
    recipes::ComposeVO* _current = nullptr;
    double _silver = 0;
};

}
