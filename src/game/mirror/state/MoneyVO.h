/*
 * Ties the record keys "coin" and "gold" to two announced amounts, and forgets both when the
 * player logs out.
 */
#pragma once
#include "game/mirror/state/VOBase.h"

namespace game
{

// The player's purse.
class MoneyVO : public VOBase
{
public:
    Field<double> sliverCoin{this, VOSignal::TYPE_SLIVER_COIN}, diamonds{this, VOSignal::TYPE_DIAMONDS};
    void clearForLogout()
    {
        sliverCoin.forget();
        diamonds.forget();
    }

protected:
    void keys(Keys& k) override { k("coin", sliverCoin)("gold", diamonds); }
};

}
