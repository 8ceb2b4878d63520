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

// What becomes of the player's reputation.
class ReputationSignal : public engine::BaseSignal
{
public:
    enum Code : int {
        TYPE_REQUEST_SHOW = engine::codesOf("ReputationSignal"), // answered at once with TYPE_INIT, where the reputation is known
        TYPE_INIT,                                               // these three carry the ReputationRows
        TYPE_GROW_UP_LEVEL,
        TYPE_HORNOR_CHANGE,
        TYPE_NEW_TASK,
        TYPE_TASK_MODIFY,
        TYPE_REPUTATION_DELETE, // the task
    };
};

// The gifts for members of the channel's club.
class SunmarkSignal : public engine::BaseSignal
{
public:
    enum Code : int {
        TYPE_REQUEST_SHOW = engine::codesOf("SunmarkSignal"), // answered by showing the button, for members' channels
        TYPE_STATE_CHANGE_GROWUP,
        TYPE_STATE_CHANGE_NEW_PLAYER,
        TYPE_STATE_CHANGE_YEAR,
        TYPE_STATE_CHANGE_LEVEL,
    };
};

}
