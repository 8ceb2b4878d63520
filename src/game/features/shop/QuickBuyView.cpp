/*
 * Fills one of two dialog layouts: a list of routes, or the same list with a sale. showDlg() does
 * the part they share and has to run first, as it builds the layout that the other calls write to.
 * In a sale, _price and the count control together give the total, which is written again when the
 * count or its limit changes.
 */
#include "game/features/shop/QuickBuyView.h"

#include "engine/base/Text.h"
#include "engine/display/Image.h"
#include "game/features/shop/Route.h"
#include "game/mirror/state/BagVO.h"
#include "game/services/core/StringFormatting.h"
#include "game/services/tables/TipTables.h"
#include "game/services/tables/TradeTables.h"
#include "game/toolkit/cells/ItemGrid.h"
#include "game/toolkit/ui/Flip.h"
#include "game/toolkit/widgets/RewardSlots.h"

namespace game::shop
{

using namespace engine;

void QuickBuyView::showDlg(const char* layout, const tables::TBLItemSourceVO& source)
{
    buildDialog(layout);
    setBackground(shade(0.75f));
    press("btnClose", ViewSignal::TYPE_BTN_CLOSE);
    for (int row = 1; row <= 4; ++row) {
        // Rows count from 1 to 4, as in the names of the layout's parts. A code of 0 hides the
        // row.
        const int code = source.otherWay[row];
        for (const char* part : {"scrpoint", "lblpoint", "btnqianwang"}) get(text(part, row))->setVisible(code);
        // A code that Route doesn't know leaves the caption of the layout as it is.
        if (const Route* route = Route::find(code)) write(text("lblpoint", row), route->caption);
        // The code travels as the payload of the press, and the mediator hands it to goTo().
        press(text("btnqianwang", row), ViewSignal::TYPE_BTN_GET_WAY, code);
    }
}

// Makes no count control, so neither updatePrice() nor count() may be called after it.
void QuickBuyView::showRoutes(BagVO& item, const tables::TBLItemSourceVO& source)
{
    showDlg("access2", source);
    widgets::rewardSlot(*get("itemIcon"), false)->setVo(&item);
    write("itemName", std::string(item.tbl->getName()));
    write("itemCount", "拥有数量：" + StringFormatting::formatNumber2a(item.itemCount()));
}

void QuickBuyView::showSale(BagVO& item, const tables::TBLItemSourceVO& source, bool forCoins, int price)
{
    showDlg("access1", source);
    widgets::rewardSlot(*get("scritemkuang"), false)->setVo(&item);
    // The size of a purchase is added only if it isn't 1: a base number of 10 appends ×10.
    write("lblitemname", std::string(item.tbl->getName()) + (source.itemBaseNum == 1 ? "" : text("×", source.itemBaseNum)));
    // Kept for showTotal(), which is not given the price.
    _price = price;
    write("lbldanjianum", text(price));
    for (const char* icon : {"scrdanjiadia", "scrzuanshi1"})
        picture(icon, forCoins ? "commons/newothers/coin" : "commons/newothers/diamonds");
    // The credit limits silver alone, so a sale for diamonds hides these parts.
    for (const char* credit : {"lbledu", "scrzuanshi2", "lblremain"}) get(credit)->setVisible(forCoins);
    get("btnchongzhi")->setVisible(!tables::StcASConfigModel::isClose(tables::ASConfigType::TYPE_RECHARGE_DEAD_LINE));
    press("btnchongzhi", ViewSignal::TYPE_BTN_RECHARGE);
    press("btngoumai", ViewSignal::TYPE_BTN_BUY);
    _count = place<ui::Flip6>("scrfanye");
    _count->signal.add(this, [this](int, const Payload&) { showTotal(); });
}

void QuickBuyView::updatePrice(int most, int64_t credit)
{
    _count->setMaxValue(most);
    write("lblremain", text(credit));
    // Written after the new maximum is set, so that the total matches the count which holds under
    // it.
    showTotal();
}

void QuickBuyView::showTotal()
{
    // Widened first: 50,000,000 × 99 is 4,950,000,000, too much for an int.
    write("lblnum", text(int64_t(_price) * count()));
}

int QuickBuyView::count() const
{
    return _count->currValue();
}

}
