#pragma once
#include "game/mirror/campaigns/ActivityListVO.h"

namespace game::activities
{

// An activity as a tab of a panel. `canGet` lights the tab's red dot.
class ActivityVO : public VOBase
{
public:
    explicit ActivityVO(campaigns::ActivityListVO& group)
        : list(group), canGet(this, VOSignal::TYPE_ACTIVITY_LIST_CAN_GET, group.getSomeCanGet())
    {
        group.signal.add(this, [this](int, const engine::Payload&) { canGet = list.getSomeCanGet(); });
    }

    campaigns::ActivityListVO& list;
    Field<bool> canGet;
};

}
