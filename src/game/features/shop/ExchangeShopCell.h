#pragma once
#include "game/toolkit/ui/UIView.h"

namespace game::cells
{
class ItemGrid;
}

namespace game::shop
{

class ExchangeShopCellVO;

// One offer on the shop's page. Its button raises TYPE_SHOW_EXCHANGE_DIALOG with the offer.
class ExchangeShopCell : public ui::UIView
{
public:
    ExchangeShopCell();
    void show(ExchangeShopCellVO* offer); // also shows its later changes; null hides the cell

private:
    void showLimit(int = 0, const engine::Payload& = {});

    cells::ItemGrid *_dest, *_src;
    ExchangeShopCellVO* _offer = nullptr;
};

}
