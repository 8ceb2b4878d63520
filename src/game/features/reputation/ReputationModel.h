#pragma once
#include "engine/base/Injector.h"
#include "game/features/reputation/TaskVO.h"
#include "game/mirror/state/ReputationSignal.h"

#include <map>

namespace game
{
class ShowNewSignal;
}
namespace game::network
{
class SessionSignal;
}
namespace game::player
{
class GrowUpModel;
class GrowUpVO;
class PlayerVO;
}

namespace game::reputation
{

// The player's level of reputation and the tasks that earn the honor for it. It dispatches nothing until level and tasks have come.
class ReputationModel : public engine::Listener
{
public:
    static constexpr int GROWUP_ID = 200, MAX_LEVEL = 200;

    void initialize();

    const ReputationRows& rows() const { return _rows; }
    std::vector<TaskVO*> getTasks(); // sorted by type

    // What the server tells.
    void addInitTask(const engine::Record& tasks);
    void addNewTask(const engine::Record& tasks);
    void addModifyTask(const engine::Record& tasks);
    void addDeleteTask(const engine::Record& tasks);
    void tellDot(); // shows the red dot while the level can rise or a task's reward waits
    void clearForLogout();

private:
    void tell(ReputationSignal::Code code);

    player::GrowUpVO* _growUp = nullptr;
    ReputationRows _rows;
    std::map<int, TaskVO> _tasks;
    bool _tasksArrived = false;
    bool _levelAwaited = false; // a login has begun, and the levels may not have come: 0 need not be the player's

    engine::Inject<ReputationSignal> _signal;
    engine::Inject<player::PlayerVO> _player;
    engine::Inject<player::GrowUpModel> _growUps;
    engine::Inject<tables::StcReputationAssistModel> _levels;
    engine::Inject<tables::StcTaskModel> _taskRows;
    engine::Inject<ShowNewSignal> _dots;
    engine::Inject<network::SessionSignal> _session;
};

}
