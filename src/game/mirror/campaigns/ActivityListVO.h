#pragma once
#include "game/mirror/campaigns/ActivityDetailVO.h"

namespace game::campaigns
{

// One activity: a group of rewards. It announces their changes too.
class ActivityListVO : public VOBase
{
public:
    explicit ActivityListVO(const tables::TBLActiveListVO& row) : tbl(row) {}

    const tables::TBLActiveListVO& tbl;

    void add(ActivityDetailVO& reward);
    const std::vector<ActivityDetailVO*>& details() const { return _details; }
    bool getSomeCanGet() const;

protected:
    void changed(int code) override;

private:
    std::vector<ActivityDetailVO*> _details;
};

}
