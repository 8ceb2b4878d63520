#pragma once
#include "engine/base/Injector.h"
#include "game/services/tables/SplitTable.h"

namespace game::tables
{

// A box of an activity: a target and its rewards. The file has short names.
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
        if (activityType == 6) targetVal = int(int64_t(targetVal) - param[4]); // as the progress of such a box is
    }
};

// The boxes come with their activity: they are found once an activity of the same chunk has been looked up.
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

// An activity. isRelative: 1 counts its days from the server's opening, 3 from the last merging of servers; others go by date.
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
    void readDetails(const std::vector<std::string>& columns, std::string_view texts) override;
    engine::Inject<StcActiveDetailModel> _details;
};

}
