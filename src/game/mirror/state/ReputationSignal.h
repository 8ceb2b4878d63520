#pragma once
#include "engine/base/CodedSignal.h"
#include "game/services/tables/GrowUpTables.h"
#include "game/services/tables/PlayerTables.h"

namespace game
{

// The rows of the player's reputation: of its level, and of the step to the next one.
struct ReputationRows : engine::Listener {
    tables::Found<tables::TBLReputationAssistVO> level;
    tables::Found<tables::TBLGrowUpBaseVO> step;
};

// Changes of the player's reputation and of its tasks.
class ReputationSignal : public engine::BaseSignal
{
public:
    enum Code : int {
        TYPE_REQUEST_SHOW = engine::codesOf("ReputationSignal"), // answered at once with TYPE_INIT, where the reputation is known
        TYPE_INIT,                                               // payload of this and the next two: the ReputationRows
        TYPE_GROW_UP_LEVEL,
        TYPE_HORNOR_CHANGE,
        TYPE_NEW_TASK,
        TYPE_TASK_MODIFY,
        TYPE_REPUTATION_DELETE, // payload: the task that is gone
    };
};

// Changes of the gifts for the platform's members.
class SunmarkSignal : public engine::BaseSignal
{
public:
    enum Code : int {
        TYPE_REQUEST_SHOW = engine::codesOf("SunmarkSignal"), // shows the main screen's button if Core::params.pfdomain < 0, else hides it
        TYPE_STATE_CHANGE_GROWUP,
        TYPE_STATE_CHANGE_NEW_PLAYER,
        TYPE_STATE_CHANGE_YEAR,
        TYPE_STATE_CHANGE_LEVEL,
    };
};

}
