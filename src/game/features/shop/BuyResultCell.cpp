/*
 * Fills a result row once, in its constructor: cost, amount, an icon if there is one, and a mark
 * for a multiplied purchase.
 */
#include "game/features/shop/BuyResultCell.h"

#include "engine/base/Text.h"

namespace game::shop
{

using engine::text;

BuyResultCell::BuyResultCell(int costGold, int64_t amount, const char* icon, int times)
{
    buildOnce("godskillpoint");
    write("lbl134922", text(costGold));
    write("lbl141215", text(amount));
    if (icon) picture("scr135907", icon);
    get("scr141311")->setVisible(times > 1);
    if (hasMark(times)) picture("scr141311", text("words/newwords/word_baoji", times));
}

}
