/*
 * Gathers rewards that it does not own, and translates their signals into those of the group.
 */
#include "game/mirror/campaigns/ActivityListVO.h"

namespace game::campaigns
{

void ActivityListVO::add(ActivityDetailVO& reward)
{
    _details.push_back(&reward);
    follow(reward);
}

bool ActivityListVO::getSomeCanGet() const
{
    return std::ranges::any_of(_details, &ActivityDetailVO::canGet);
}

// A claim is passed on as the end of the group once no other reward can be claimed; until then it
// is swallowed. Rewards whose target is not reached do not hold it back.
void ActivityListVO::changed(int code)
{
    if (code == VOSignal::TYPE_ACTIVITY_DETAIL_CAN_GET)
        VOBase::changed(VOSignal::TYPE_ACTIVITY_LIST_CAN_GET);
    else if (code != VOSignal::TYPE_ACTIVITY_DETAIL_HAS_GOT)
        VOBase::changed(code);
    else if (!getSomeCanGet())
        VOBase::changed(VOSignal::TYPE_ACTIVITY_LIST_ALL_HAS_GOT);
}

}
