/*
 * Compares the player with the limits of a gift and words the first one that is not met, so the
 * order of the table decides which message appears when several fail.
 */
#include "game/mirror/gifts/GiftLimits.h"

#include "engine/base/Text.h"
#include "game/mirror/player/PlayerVO.h"
#include "game/services/core/Core.h"
#include "game/services/tables/RewardTables.h"

namespace game::gifts
{

std::string checkGetLimit(const tables::TBLGiftVO& gift, const player::PlayerVO& player)
{
    struct Minimum {
        int needs, has;
        const char *before, *after;
    };
    const Minimum minimums[] = {{gift.limitLevel, player.expValue.level(), "", "级可以领取"},
                                {gift.limitDiamondLevel, Core::params.platformVip, "曦章", "级可以领取"},
                                {gift.limitYearDiamond, Core::params.yearPlatformVip, "年费曦章", "级可以领取"},
                                {gift.limitRecharge, player.vip->vipMoney(), "累计充值", "可以领取"},
                                {gift.limitLogin, player.logon->loginDays(), "累计登录", "天可以领取"}};
    // A limit of 0 or less always passes, as a negative count is raised to 0. A limit of 30 with a
    // player at level 25 gives "30级可以领取".
    for (const Minimum& m : minimums)
        if (m.needs > std::max(m.has, 0)) return engine::text(m.before, m.needs, m.after);
    // Unlike the minimums, this must match exactly: 3 refuses VIP 4 as well as VIP 2, and -1
    // admits every level.
    const int vip = gift.distinctVipLevel;
    return vip == -1 || vip == player.vip->vip() ? "" : engine::text("VIP等级", vip, "级可以领取");
}

}
