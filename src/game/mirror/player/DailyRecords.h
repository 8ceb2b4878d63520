#pragma once
#include "engine/base/Injector.h"
#include "game/mirror/state/VOBase.h"
#include "game/services/tables/Columns.h"

#include <map>

namespace game::tables
{
struct StcPlayerSysBuffModel;
struct TBLPlayerSysBuffVO;
}

// What the player may do only so often a day, or only for a time.
namespace game::player
{

// One instance: an arena, a trial, a tower, a dream.
class InstanceVO : public VOBase
{
public:
    int instanceTypeId = 0, achiveLevel = 0, buyCount = 0;
    double achiveScore = 0;
    std::string instanceVars; // what the instance keeps, for example a lineup
    int useTickets = -1;      // -1 where the server did not say
    int totalTickets = 0, leftTickets = 0;
    double reserve_val1 = 0, reserve_val2 = 0, reserve_val3 = 0; // each instance gives them a meaning of its own

    void parse(const engine::Record& record) override; // announced even if nothing has changed

protected:
    void keys(Keys& k) override;
};

// All instances, by `instanceTypeId`. Announces their changes too.
class InstInfoListVO : public VOBase
{
public:
    InstanceVO* getInstance(int instanceTypeId) const; // null before the server has told of it
    void parse(const engine::Record& body) override;
    void clearForLogout() { _instances.clear(); }
    void each(auto&& call) const
    {
        for (const auto& [id, instance] : _instances) call(*instance);
    }

private:
    std::map<int, std::unique_ptr<InstanceVO>> _instances;
};

// Base of the lists that count today's uses of each id.
class DailyCountListVO : public VOBase
{
public:
    int getUseCount(int id) const;
    void changeOne(const engine::Record& body);
    void clearForLogout() { _counts.clear(); }
    void startAnew(); // forgets all counts and announces it

protected:
    DailyCountListVO(const char* oneKey, const char* allKey, const char* idKey, int code)
        : _oneKey(oneKey), _allKey(allKey), _idKey(idKey), _code(code)
    {
    }
    bool takeAll(const engine::Record& body);

private:
    bool take(const engine::Record& entry);

    const char *_oneKey, *_allKey, *_idKey;
    const int _code;
    std::map<int, int> _counts;
};

// Items that may be used only so often a day.
class DailyUseListVO : public DailyCountListVO
{
public:
    DailyUseListVO() : DailyCountListVO("dailyUse", "dailyUses", "typeId", VOSignal::TYPE_DAILY_USE_LIST_CHANGE) {}
    void parse(const engine::Record& body) override;                          // announced even if nothing has changed
    int testRemainingNumber(int typeId) const { return getUseCount(typeId); } // how often it was used today, not what remains
};

// How often each offer of the exchange shop was taken today.
class DailyExchangeListVO : public DailyCountListVO
{
public:
    DailyExchangeListVO() : DailyCountListVO("dailyExchange", "dailyExchanges", "exchangeId", VOSignal::TYPE_EXCHANGE_SHOP_COUNT) {}
    void parse(const engine::Record& body) override;
};

class SystemBuffVO : public VOBase
{
public:
    int buffId = 0, buffType = 0;
    tables::Found<tables::TBLPlayerSysBuffVO> tbl;
    Field<int> isRunning{this, VOSignal::TYPE_SYSTEM_BUFF_LIST_STATE, -1};
    Field<double> leftTime{this, VOSignal::TYPE_SYSTEM_BUFF_LIST_LEFT_TIME, -1}; // seconds

    void parse(const engine::Record& record) override;
    void clearForLogout();

protected:
    void keys(Keys& k) override { k("buffId", buffId)("buffType", buffType)("isRunning", isRunning)("leftTime", leftTime); }
};

// The player's two system buffs: more income, and extra hours of battles while offline.
class SysBuffListVO : public VOBase
{
public:
    SystemBuffVO* getBuff(int buffId); // a PlayerType::SystemBuff; null for others
    void parse(const engine::Record& body) override;
    void changeOne(const engine::Record& body);
    void clearForLogout();

private:
    std::array<SystemBuffVO, 2> _buffs;
    engine::Inject<tables::StcPlayerSysBuffModel> _rows;
};

}
