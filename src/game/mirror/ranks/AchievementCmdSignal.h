#pragma once
#include "engine/base/CodedSignal.h"

namespace game::ranks
{

// Asks the server who holds the records of a floor. The FloorRecordsVO gets its AchievementVOs at once, and the reply fills them in.
//   _achievements->doSignal(AchievementCmdSignal::TYPE_EMERALD_DREAM, &floor);
class AchievementCmdSignal : public engine::CommandSignal
{
public:
    enum Code : int {
        TYPE_EMERALD_DREAM = 1, // the first kill and three speed records
        TYPE_SAVIOR_TOWER,      // the first kill
    };
};

}
