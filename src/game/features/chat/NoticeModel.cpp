/*
 * Queues two kinds of notice and hands each text out through the signal, with a flag pacing the
 * rolls and a repeating timer the achievements. Both queues stay put while the signal has no
 * listener.
 */
#include "game/features/chat/NoticeModel.h"

#include "game/features/chat/NoticeSignal.h"

namespace game::chat
{

void NoticeModel::setSystemNotice(const std::string& html)
{
    if (html.empty()) return;
    _notices.push_back(html);
    nextNotice();
}

void NoticeModel::setAchievement(const std::string& html)
{
    if (html.empty()) return;
    _achievements.push_back(html);
    startAchievements();
}

void NoticeModel::start()
{
    // A roll that never reported its end would leave the flag set and block the queue, so it is
    // cleared here.
    rollFinished();
    startAchievements();
}

void NoticeModel::rollFinished()
{
    _rolls = false;
    nextNotice();
}

void NoticeModel::nextNotice()
{
    if (_rolls || _notices.empty() || !_signal->hasListeners()) return;
    // Set before the dispatch, so that a listener that reports back at once can still clear it.
    _rolls = true;
    const std::string notice = std::move(_notices.front());
    _notices.pop_front();
    _signal->dispatch(NoticeSignal::TYPE_SHOW_TOP_ROLL, notice);
}

void NoticeModel::startAchievements()
{
    if (_pause || _achievements.empty() || !_signal->hasListeners()) return;
    _pause = every(engine::Milliseconds(5000), &NoticeModel::onPause);
    showAchievement();
}

void NoticeModel::onPause()
{
    if (!_achievements.empty()) showAchievement();
    if (_achievements.empty()) stop(_pause); // the next one shows at once
}

void NoticeModel::showAchievement()
{
    const std::string achievement = std::move(_achievements.front());
    _achievements.pop_front();
    _signal->dispatch(NoticeSignal::TYPE_SHOW_MIDDLE, achievement);
}

}
