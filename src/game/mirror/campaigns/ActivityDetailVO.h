#pragma once
#include "game/mirror/state/RewardCells.h"
#include "game/services/tables/ActivityTables.h"

namespace game::campaigns
{

// One reward of an activity, which is earned by reaching a target, or bought.
class ActivityDetailVO : public VOBase
{
public:
    enum Type { RECHARGE = 1, FROM_BASELINE = 6, PURCHASE = 12 }; // values of tbl->activityType; any other is plain progress

    explicit ActivityDetailVO(int id) : id(id) {}

    const int id;
    tables::Found<tables::TBLActiveDetailVO> tbl; // null if the table lacks the id
    RewardCells reward;
    Field<int> state{this, VOSignal::TYPE_ACTIVITY_DETAIL_STATE_CHANGE};

    void bind(tables::Found<tables::TBLActiveDetailVO> row);
    int value() const { return _value; }
    bool hasGot() const { return state() == 1; } // claimed, or bought
    bool canGet() const { return !hasGot() && _value >= tbl->targetVal; }

protected:
    void keys(Keys& k) override;
    void changed(int code) override;

private:
    void setValue(int progress);

    int _value = 0;
};

}
