/*
 * Describes two kinds of purchase as constant data, so that the same code can sell either. Each
 * constant joins a panel, a layout and a request with functions that read the price, the day's
 * allowance and the number already used. Prices are looked up at the time of the call, not stored
 * here.
 */
#include "game/features/shop/Goods.h"

#include "game/mirror/player/PlayerRecords.h"
#include "game/services/tables/PlayerTables.h"
#include "game/services/tables/TradeTables.h"

namespace game::shop
{

using namespace tables;
using player::PlayerCountsVO;

// The table and its amount column are template arguments, so an instance captures nothing and fits
// the plain function pointer in Goods.
template<class Table, auto AMOUNT>
static std::optional<Goods::Price> priceIn(int ordinal)
{
    const auto row = engine::Injector::current().get<Table>().getItem(ordinal);
    // An ordinal without a row gives an empty result, which the caller must test before using the
    // price.
    if (!row) return {};
    return Goods::Price{row->costGold, (*row).*AMOUNT, row->bangRate};
}

// constinit has the constant set up at compile time, so code that runs during static
// initialisation can use it already.
constinit const Goods Goods::COINS{ui::UILayerSignal::TYPE_SHOW_BUY_COIN,
                                   "god",
                                   "银币",
                                   "commons/newothers/coin",
                                   network::GatewayReqSignal::TYPE_CHEST_MIDAS,
                                   priceIn<StcChestMidasModel, &TBLChestMidasVO::coin>,
                                   [](const TBLVIPDetailVO& level) { return level.midasTickets; },
                                   [](const PlayerCountsVO& today) { return today.usedMidas; }};

constinit const Goods Goods::SKILL_POINTS{ui::UILayerSignal::TYPE_SHOW_BUY_SKILL_POINT,
                                          "skillpoint",
                                          "技能点",
                                          nullptr,
                                          network::GatewayReqSignal::TYPE_BUY_SKILL_POINT,
                                          priceIn<StcChestSPModel, &TBLChestSPVO::sp>,
                                          [](const TBLVIPDetailVO& level) { return level.skillPointTickets; },
                                          [](const PlayerCountsVO& today) { return today.usedBuySP; }};

}
