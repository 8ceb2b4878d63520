#pragma once
#include "game/toolkit/ui/UIView.h"

namespace game::shop
{

class ExchangeShopCellVO;

// The dialog over the shop that asks how often to exchange. It raises TYPE_BTN_EXCHANGE with itself, and stays until the player closes it.
class ExchangeShopChooseCount : public ui::UIView
{
public:
    explicit ExchangeShopChooseCount(ExchangeShopCellVO& offer);

    const ExchangeShopCellVO& offer;
    int count() const { return _count; }

private:
    void setCount(int count);

    engine::Label* _input;
    int _count = 1;
};

}
