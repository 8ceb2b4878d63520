#pragma once
#include "engine/base/Injector.h"
#include "game/services/tables/SplitTable.h"

namespace game::tables
{

// A reward of an activity, and the target to reach for it. An activity names its rewards in `boxId`. The file has short column names.
inline constexpr ShortName ACTIVE_DETAIL_NAMES[] = {
    {"id", "id"},        {"tb", "tmStatBegin"}, {"te", "tmStatEnd"}, {"at", "activityType"}, {"sp", "showProgress"},
    {"tv", "targetVal"}, {"p", "param"},        {"i", "itemId"},     {"n", "itemNum"},
};
COLUMNS(ActiveDetailColumns, int id, tmStatBegin, tmStatEnd, activityType, targetVal; Ints<1, 6> param; Ints<1, 10> itemId, itemNum;
        Text showProgress;);
struct TBLActiveDetailVO : Row<ActiveDetailColumns, ACTIVE_DETAIL_NAMES> {
    static constexpr int itemIndexCount = 10;
    void derive() override
    {
        if (activityType == 6) targetVal = int(int64_t(targetVal) - param[4]); // type 6: target and progress are both counted from param4
    }
};

// Rewards are stored in chunks with their activities: getItem() finds one only after an activity of its chunk has been looked up.
class StcActiveDetailModel : public TBLDataModel
{
public:
    StcActiveDetailModel() : TBLDataModel("ActiveDetail") {}
    Found<TBLActiveDetailVO> getItem(Id id) const { return id.isNumber() ? _rows.find(id.number()) : nullptr; }
    void decodeStringArray(const std::vector<std::string>& columns, const std::vector<std::string_view>& rows);
    const Columns* columns() const override { return &TBLActiveDetailVO::type(); }
    std::vector<const TBLVO*> allRows() override { return _rows.all(); }

private:
    void decode(std::string_view) override {}
    RowStore<TBLActiveDetailVO, &TBLActiveDetailVO::id> _rows;
};

// An activity. isRelative 1: its days count from the server's opening; 3: from the last merging of servers; else it goes by date.
COLUMNS(ActiveListColumns, int id, isOpen, isRelative, platform, sortId; Ints<1, 20> boxId;
        Text activeName, region, beginTime, endTime, activeRules;);
struct TBLActiveListVO : Row<ActiveListColumns> {
    static constexpr int boxIdCount = 20;
};
class StcActiveListModel : public SplitTable<TBLActiveListVO, &TBLActiveListVO::id>
{
public:
    StcActiveListModel() : SplitTable("activity/activity_index") {}

private:
    bool hasDetails() const override { return true; }
    void readDetails(const std::vector<std::string>& columns, const std::vector<std::string_view>& texts) override;
    engine::Inject<StcActiveDetailModel> _details;
};

}
