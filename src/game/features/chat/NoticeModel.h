#pragma once
#include "engine/base/Injector.h"

#include <deque>

namespace game::chat
{

class NoticeSignal;

// Brings the server's broadcasts over the game, in the order in which they came: system notices one after the other has rolled by,
// achievements five seconds apart. Until there is a place to show them, they wait.
class NoticeModel : public engine::Listener
{
public:
    void setSystemNotice(const std::string& html);
    void setAchievement(const std::string& html);

    void start(); // there is a place now
    void rollFinished();

private:
    void nextNotice();
    void startAchievements();
    void showAchievement();
    void onPause();

    engine::Inject<NoticeSignal> _signal;
    std::deque<std::string> _notices, _achievements;
    bool _rolls = false;
    engine::TimerId _pause = 0; // runs between achievements
};

}
