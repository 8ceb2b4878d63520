#pragma once
#include "game/mirror/state/VOBase.h"
#include "game/services/tables/PlayerTables.h"

namespace game::reputation
{

// One task that is rewarded with honor. The server removes it once the reward is claimed.
class TaskVO : public VOBase
{
public:
    explicit TaskVO(const tables::TBLTaskVO& row) : tbl(row) {}

    const tables::TBLTaskVO& tbl;
    Field<int> isGot{this, VOSignal::TYPE_REPUTATION_ISGOT};
    Field<double> value{this, VOSignal::TYPE_REPUTATION_VALUE};
    Field<bool> canGet{this, VOSignal::TYPE_REPUTATION_CAN_GET};

protected:
    void keys(Keys& k) override
    {
        k("isGetted", isGot)("curVal", value(), [this](double progress) {
            value = std::trunc(progress);
            canGet = value() >= tbl.targetVal;
        });
    }
};

}
