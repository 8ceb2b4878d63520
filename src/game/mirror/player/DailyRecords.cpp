/*
 * Takes over the server's records of things limited by day or by time, and announces the changes.
 * Full messages go through parse() and single entries through changeOne(); both find the entry by
 * its id and update it. Entries that a message does not name keep their values, so old ones go
 * only through clearForLogout() or, for the counts, startAnew().
 */
#include "game/mirror/player/DailyRecords.h"

#include "game/services/tables/PlayerTables.h"

namespace game::player
{

using engine::Record;

void InstanceVO::keys(Keys& k)
{
    k("instanceTypeId", instanceTypeId)("achiveLevel", achiveLevel)("achiveScore", achiveScore)("buyCount", buyCount);
    k("instanceVars", instanceVars)("useTickets", useTickets)("totalTickets", totalTickets)("leftTickets", leftTickets);
    k("reserve_val1", reserve_val1)("reserve_val2", reserve_val2)("reserve_val3", reserve_val3);
}

void InstanceVO::parse(const Record& record)
{
    // Set to -1 first, to tell afterwards whether the record brought a number of used tickets. If
    // it did, leftTickets is derived, for example 5 in total less 2 used gives 3; if not,
    // leftTickets is left as it is.
    useTickets = -1;
    VOBase::parse(record);
    if (useTickets != -1) leftTickets = int(int64_t(totalTickets) - useTickets);
    changed(VOSignal::TYPE_INSTANCE_CHANGE);
}

InstanceVO* InstInfoListVO::getInstance(int instanceTypeId) const
{
    const auto found = _instances.find(instanceTypeId);
    return found == _instances.end() ? nullptr : found->second.get();
}

void InstInfoListVO::parse(const Record& body)
{
    for (const Record& record : body["instanceInfos"].items()) {
        auto& instance = _instances[record["instanceTypeId"].integer()];
        // A new instance is followed before its first parse(), so that the list passes on that
        // announcement too. Known ones are updated in place, which keeps pointers from
        // getInstance() valid until clearForLogout().
        if (!instance) {
            instance = std::make_unique<InstanceVO>();
            follow(*instance);
        }
        instance->parse(record);
    }
}

int DailyCountListVO::getUseCount(int id) const
{
    const auto found = _counts.find(id);
    return found == _counts.end() ? 0 : found->second;
}

bool DailyCountListVO::take(const Record& entry)
{
    const auto id = valueOf<int>(entry[_idKey]), count = valueOf<int>(entry["useCount"]);
    // Tests whether both values could be read, not whether they are zero: a count of 0 is stored,
    // while a broken entry leaves the old count alone.
    if (id && count) _counts[*id] = *count;
    return id && count;
}

bool DailyCountListVO::takeAll(const Record& body)
{
    for (const Record& entry : body[_allKey].items()) take(entry);
    return body.has(_allKey);
}

void DailyCountListVO::changeOne(const Record& body)
{
    if (take(body[_oneKey])) changed(_code);
}

void DailyCountListVO::startAnew()
{
    _counts.clear();
    changed(_code);
}

void DailyUseListVO::parse(const Record& body)
{
    takeAll(body);
    changed(VOSignal::TYPE_DAILY_USE_LIST_CHANGE);
}

void DailyExchangeListVO::parse(const Record& body)
{
    // Announced whenever the message carries the list, even an empty one.
    if (takeAll(body)) changed(VOSignal::TYPE_EXCHANGE_SHOP_COUNT);
}

void SystemBuffVO::parse(const Record& record)
{
    // Read by hand and not through VOBase::parse(), because keys() names leftTime without
    // converting its unit.
    buffId = record["buffId"].integer();
    buffType = record["buffType"].integer();
    Keys::from(record)("isRunning", isRunning);
    // Milliseconds become seconds, so 90000 is kept as 90; without a finite number the old value
    // stays.
    if (const auto milliseconds = record["leftTime"].finite()) leftTime = *milliseconds / 1000;
}

void SystemBuffVO::clearForLogout()
{
    isRunning.forget(-1);
    leftTime.forget(-1);
}

SystemBuffVO* SysBuffListVO::getBuff(int buffId)
{
    // Ids count from 1: 1 and 2 give the two buffs, 0 and 3 give null.
    return buffId >= 1 && buffId <= int(_buffs.size()) ? &_buffs[size_t(buffId - 1)] : nullptr;
}

void SysBuffListVO::parse(const Record& body)
{
    for (const Record& record : body["sysBuffs"].items()) {
        SystemBuffVO* buff = getBuff(record["buffId"].integer());
        if (!buff) continue;
        // Only this path looks up the table row; changeOne() leaves it as it is.
        if (!buff->tbl) buff->tbl = _rows->getItem(record["buffId"].integer());
        buff->parse(record);
    }
}

void SysBuffListVO::changeOne(const Record& body)
{
    const Record& record = body["sysBuff"];
    if (SystemBuffVO* buff = getBuff(record["buffId"].integer())) buff->parse(record);
}

void SysBuffListVO::clearForLogout()
{
    for (SystemBuffVO& buff : _buffs) buff.clearForLogout();
}

}
