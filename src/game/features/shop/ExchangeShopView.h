#pragma once
#include "game/toolkit/ui/TabBarGroup.h"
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

namespace game::shop
{

class ExchangeShopCell;
class ExchangeShopCellVO;

// The exchange shop: tabs, nine offers to a page, and how much the player has of the item that pays for them.
class ExchangeShopView : public ui::UILayerScreen
{
public:
    void showTabs(const std::vector<int>& tabs, int selected); // they count from 1; 0 is none
    int selectedTab() const { return _tabs.getSelected() + 1; }
    void updateInfo(std::vector<ExchangeShopCellVO*> offers, BagVO* token); // shows the first page; `token` is null if none is to be shown

protected:
    void addToStage() override;

private:
    void showPage();
    void showToken(int = 0, const engine::Payload& = {});

    ui::TabBarGroup _tabs;
    std::array<engine::Button*, 8> _buttons{};
    ui::Flip* _pager = nullptr;
    cells::ItemGrid* _token = nullptr;
    std::array<ExchangeShopCell*, 9> _cells{};
    std::vector<ExchangeShopCellVO*> _offers;
};

}
