/*
 * Reads the update notice once, in `initialize`, and later queues an event for the bulletin board.
 * Two handlers, one for the panels and one for the server's time, report to `onConditionMet`,
 * which acts on the second report. The time handler reports only if the player's level is high
 * enough and the notice is meant for this server and current.
 */
#include "game/features/bulletin/BulletinBoardModel.h"

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "game/services/core/Core.h"
#include "game/services/network/EventQueueModel.h"
#include "game/services/network/ServerTimeModel.h"
#include "game/services/tables/HostList.h"
#include "game/toolkit/ui/UILayerSignal.h"

namespace game::bulletin
{

using namespace engine;
using network::ServerTimeSignal;

// Milliseconds of a date like 20240131235959, in the device's time zone. Not a number unless it has 14 digits.
static double time(std::string_view digits)
{
    // Call it only after the length check below, as `substr` throws when `from` lies beyond the
    // end.
    const auto part = [&](size_t from, size_t count) { return Record(digits.substr(from, count)).integer(); };
    if (digits.size() != 14 || !std::ranges::all_of(digits, [](char c) { return c >= '0' && c <= '9'; })) return std::nan("");
    return Clock::fromLocal({part(0, 4), part(4, 2), part(6, 2), 0, part(8, 2), part(10, 2), part(12, 2)});
}

void BulletinBoardModel::initialize()
{
    _panels->add(this, &BulletinBoardModel::onPanels);
    _timeSignal->add(this, &BulletinBoardModel::onTime);

    std::string notice = Core::bulletinBoard;
    std::erase_if(notice, [](char c) { return c == '\r' || c == '\n'; }); // its texts hold raw line breaks, which JSON forbids
    if (notice.empty()) return;
    std::string error;
    // Only the first entry of the list counts. Text that cannot be parsed becomes a null record,
    // whose first entry is no map, so it ends in the same warning as an empty list.
    const Record entry = Record::parse(notice, &error).value_or(nullptr)[0];
    _hasNotice = entry.isMap();
    if (!_hasNotice) return Log::warning("update notice: ", error.empty() ? "no entry" : error);
    _title = entry["title"].text();
    _content = entry["content"].text();
    _start = time(entry["start"].view());
    _end = time(entry["end"].view());
    // One matching region is enough; a notice that names none is shown on no server.
    for (const Record& region : entry["region"].items()) _forThisServer |= tables::hasHost(region.view(), Core::params.hostId);
}

void BulletinBoardModel::onPanels(int code, const Payload&)
{
    if (code == ui::UILayerSignal::TYPE_UI_LAYER_SHOW) onConditionMet();
}

void BulletinBoardModel::onTime(int code, const Payload&)
{
    if (code == ServerTimeSignal::TYPE_TIME_INITED && Core::level >= LEVEL && noticeIsValid()) onConditionMet();
}

bool BulletinBoardModel::noticeIsValid() const
{
    // Both ends count as valid. A malformed date is not a number, so its comparison is false and
    // the notice is never valid.
    return _hasNotice && _forThisServer && _start <= _time->date() && _time->date() <= _end;
}

void BulletinBoardModel::onConditionMet()
{
    ++_conditionsMet;
    // Later reports raise the count past 2 and do nothing, so the event is queued at most once.
    if (_conditionsMet != 2) return;
    after(Milliseconds(1000), [this] { _events->addOneEventToEqueue({network::EventQueueVO::TYPE_BULLETIN_BOARD, {}}); });
}

}
