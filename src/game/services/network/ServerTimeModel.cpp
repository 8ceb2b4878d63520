/*
 * Carries the server's time forward between its pushes by adding up frame time. The first accepted
 * push announces TYPE_TIME_INITED and hooks advanceTime() into the frame loop. From then on
 * advanceTime() turns frames into whole seconds, and announce() tells the listeners and sends the
 * regular echo request. A logout or lost connection only clears `_synced`, so the clock runs on
 * and the next push sets the date at once.
 */
#include "game/services/network/ServerTimeModel.h"

#include "engine/base/Clock.h"
#include "engine/base/Log.h"
#include "engine/base/Loop.h"
#include "game/services/core/AlertMsg.h"
#include "game/services/core/Core.h"
#include "game/services/network/GatewayReqSignal.h"
#include "game/services/network/SessionSignal.h"

namespace game::network
{

using engine::Payload;

static constexpr double SECOND = 1000, HOUR = 3600 * SECOND;
static constexpr double LATEST = 8.64e15; // milliseconds; the last moment that counts as a date
static constexpr int ECHO_SECONDS = 25;

ServerTimeModel::ServerTimeModel() : _date(engine::Clock::now()) {}

void ServerTimeModel::initialize()
{
    _session->add(this, [this](int code, const Payload&) {
        if (code == SessionSignal::TYPE_LOGOUT) _noticesShown = {};
        if (code == SessionSignal::TYPE_LOGOUT || code == SessionSignal::TYPE_CONNECTION_LOST) _synced = false;
    });
}

void ServerTimeModel::syncServerTime(double milliseconds)
{
    if (milliseconds <= 0 || milliseconds > LATEST)
        return engine::Log::warning("impossible server time ignored: ", milliseconds, " ms since 1970");
    svrTime = milliseconds;
    if (!std::exchange(_synced, true)) _date = svrTime; // a connection's first time sync counts at once, later ones with the next second
    if (std::exchange(_started, true)) return;
    _signal->dispatch(ServerTimeSignal::TYPE_TIME_INITED);
    engine::Loop::current().frame.add(this, &ServerTimeModel::advanceTime);
}

void ServerTimeModel::advanceTime(double seconds)
{
    _elapsed += seconds * SECOND;
    if (_elapsed <= SECOND) return;
    // At least 1 here, as `_elapsed` exceeds a second: 2500 ms give 2 and leave 500, while exactly
    // 2000 ms give 1 and leave 1000.
    _passed = int(std::ceil(_elapsed / SECOND)) - 1; // a remainder above 0 and up to one second stays in `_elapsed`
    _elapsed -= _passed * SECOND;
    svrTime += _passed * SECOND;
    // The cap keeps a long pause from driving the countdown far below 0; announce() sends one echo
    // however many seconds have passed.
    _secondsToEcho -= std::min(_passed, ECHO_SECONDS);
    _date = svrTime;
    announce();
}

void ServerTimeModel::announce()
{
    if (_secondsToEcho <= 0) {
        _secondsToEcho = ECHO_SECONDS;
        _requests->send(GatewayReqSignal::TYPE_C2S_ECHO);
    }
    if (_skillPointInterval > 0) {
        // The 0 is still dispatched once; after that the condition above ends the countdown.
        _skillPointInterval = std::max(_skillPointInterval - _passed, 0);
        _signal->dispatch(ServerTimeSignal::TYPE_TIME_SKILL_POINT, _skillPointInterval);
    }
    _signal->dispatch(ServerTimeSignal::TYPE_TIME_SECONDS, _date);
    const engine::LocalTime local = engine::Clock::local(_date);
    // The fields start at -1, so the first announcement also reports minute, hour and day.
    if (std::exchange(_minute, local.minute) != local.minute) _signal->dispatch(ServerTimeSignal::TYPE_TIME_MINUTE, _date);
    if (std::exchange(_hour, local.hour) != local.hour) _signal->dispatch(ServerTimeSignal::TYPE_TIME_HOUR, _date);
    if (std::exchange(_day, local.day) != local.day) _signal->dispatch(ServerTimeSignal::TYPE_TIME_DAY, _date);
}

void ServerTimeModel::setRestSkillPointInterval(double milliseconds)
{
    // Clamped before the cast, since converting a double outside the range of int is undefined.
    // Part of a second is dropped: 1999 ms become 1.
    _skillPointInterval = int(std::clamp(milliseconds / SECOND, 0., 1e9));
}

void ServerTimeModel::copyrightTime(double milliseconds)
{
    static constexpr const char* notices[] = {
        "您累计在线已满1小时",
        "您累计在线已满2小时",
        "您累计在线已满3小时，您的游戏收益将降为正常值的50%，请您下线休息，做适当身体活动。",
        "您已经进入疲劳游戏时间，为了您的健康，请尽快下线休息，做事当身体活动，合理安排学习生活。",
        "您已进入不健康游戏时间，为了您的健康，请您立即下线休息，如不下线，您的身体将受到损害，您的收益已降为零，直到您的累计下线时间满5小时后，才能恢复正常。",
    };
    // Full hours, at most 5: 12,600,000 ms are 3.5 hours and give 3.
    const int hours = int(std::clamp(milliseconds / HOUR, 0., 5.));
    Core::half = hours >= 3;
    Core::halfCR = hours == 3 || hours == 4;
    // At 3 hours this clears the marks for 4 and 5 and keeps the lower ones.
    std::fill(_noticesShown.begin() + hours, _noticesShown.end(), false); // after a rest the time begins anew
    // Only the notice for the current hour appears: a jump from 0 to 3 skips the first two.
    if (!hours || std::exchange(_noticesShown[size_t(hours - 1)], true)) return;
    AlertMsg::show(engine::text("<p class='f12_#5a2e13_ld6_fwb_tac_ls1'>", notices[hours - 1], "</p>"));
}

}
