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

// Records of the player's that the server counts by the day, or that run out.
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
    double reserve_val1 = 0, reserve_val2 = 0, reserve_val3 = 0; // of a meaning that each instance has for itself

    void parse(const engine::Record& record) override; // announced each time

protected:
    void keys(Keys& k) override;
};

// It passes on what its instances announce.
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

// Base of the counts of the day, by the id of what is used.
class DailyCountListVO : public VOBase
{
public:
    int getUseCount(int id) const;
    void changeOne(const engine::Record& body);
    void clearForLogout() { _counts.clear(); }
    void startAnew(); // announced

protected:
    DailyCountListVO(const char* one, const char* all, const char* id, int code) : _one(one), _all(all), _id(id), _code(code) {}
    bool takeAll(const engine::Record& body);

private:
    bool take(const engine::Record& entry);

    const char *_one, *_all, *_id;
    const int _code;
    std::map<int, int> _counts;
};

// Items that may be used only so often a day.
class DailyUseListVO : public DailyCountListVO
{
public:
    DailyUseListVO() : DailyCountListVO("dailyUse", "dailyUses", "typeId", VOSignal::TYPE_DAILY_USE_LIST_CHANGE) {}
    void parse(const engine::Record& body) override;                          // announced each time
    int testRemainingNumber(int typeId) const { return getUseCount(typeId); } // what was used, whatever the name says
};

// Offers of the exchange shop.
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

// The buffs that belong to the player as such: income, and longer battles while away.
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
