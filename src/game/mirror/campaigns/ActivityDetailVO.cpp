/*
 * Turns the server's raw progress into the value of a reward, and announces when it can be claimed
 * or has been claimed. bind() must come before any progress, since setValue() ignores progress
 * without a table row.
 */
#include "game/mirror/campaigns/ActivityDetailVO.h"

namespace game::campaigns
{

void ActivityDetailVO::bind(tables::Found<tables::TBLActiveDetailVO> row)
{
    tbl = row;
    reward = {row->itemId, row->itemNum};
}

// The state comes first, or a reward that was claimed would look claimable in between.
void ActivityDetailVO::keys(Keys& k)
{
    k("isGetted", state)("curVal", value(), [this](int progress) { setValue(progress); });
}

void ActivityDetailVO::changed(int code)
{
    if (code == state.code() && hasGot()) VOBase::changed(VOSignal::TYPE_ACTIVITY_DETAIL_HAS_GOT);
    VOBase::changed(code);
}

void ActivityDetailVO::setValue(int progress)
{
    if (!tbl) return;
    // With a param[4] of 100, progress 130 counts as 30 and 80 as 0; the 64-bit difference cannot
    // overflow.
    _value = tbl->activityType == FROM_BASELINE ? int(std::clamp<int64_t>(int64_t(progress) - tbl->param[4], 0, INT32_MAX)) : progress;
    if (canGet()) changed(VOSignal::TYPE_ACTIVITY_DETAIL_CAN_GET);
    changed(VOSignal::TYPE_ACTIVITY_DETAIL_VALUE_CHANGE);
}

}
