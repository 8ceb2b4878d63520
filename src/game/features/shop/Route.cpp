/*
 * Maps the codes of an item's sources to a caption and, for some, a panel to open.
 */
#include "game/features/shop/Route.h"

namespace game::shop
{

using S = ui::UILayerSignal;

// Ranges must not overlap, since find() takes the first match. An entry without a panel serves as
// a hint to read.
static constexpr Route ROUTES[] = {
    {1, 1, "挂机", S::TYPE_SHOW_FARM},
    {2, 2, "快速战斗", S::TYPE_SHOW_FARM},
    {3, 3, "信仰神殿", S::TYPE_SHOW_TEMPLE_FAITH},
    {4, 4, "翡翠梦境", S::TYPE_SHOW_EMERALD_DREAM_INDEX},
    {5, 5, "永恒元素合成", S::TYPE_SHOW_COMPOSE},
    {6, 6, "开启青铜宝箱"},
    {7, 7, "开启黄金宝箱"},
    {8, 8, "开启卡奈魔盒"},
    {9, 9, "领取VIP每日福利", S::TYPE_SHOW_VIP},
    {10, 10, "领取充值返利礼包", S::TYPE_SHOW_WONDERFUL},
    {11, 11, "击杀精英怪有极低概率"},
    {12, 12, "击杀首领怪有较低概率"},
    {13, 13, "挑战心魔", S::TYPE_SHOW_PERSONAL_CHALLENGES},
    {14, 14, "挑战神魔之塔", S::TYPE_SHOW_SAVIOR_TOWER},
    {15, 15, "购买投资计划"},
    {16, 16, "精彩活动", S::TYPE_SHOW_WONDERFUL},
    {17, 17, "格子大冒险", S::TYPE_SHOW_LATTICE_BIG_ADVENTURE},
    {101, 109, "合成", S::TYPE_SHOW_COMPOSE},
    {201, 209, "兑换商店", S::TYPE_SHOW_SHOP},
};

const Route* Route::find(int code)
{
    // Both ends belong to the range: 109 still matches, while 110 gives null. The pointer leads
    // into the static table, so it stays valid and has no owner to free it.
    const auto found = std::ranges::find_if(ROUTES, [code](const Route& r) { return code >= r.first && code <= r.last; });
    return found == std::end(ROUTES) ? nullptr : found;
}

}
