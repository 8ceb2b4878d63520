#pragma once
#include "engine/base/Injector.h"

#include <deque>

namespace game::chat
{

class NoticeSignal;

// Shows the server's broadcasts over the game, in the order in which they came. A system notice waits until the one before has rolled by;
// of the achievements that wait, one is shown every five seconds. All wait until there is a view to show them.
class NoticeModel : public engine::Listener
{
public:
    void setSystemNotice(const std::string& html);
    void setAchievement(const std::string& html);

    void start(); // called when the view is on the stage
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
