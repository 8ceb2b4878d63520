/*
 * Turns automatic running off and counts battle time by order, before any battle opens.
 */
#include "game/features/trials/BossBattleModel.h"

namespace game::trials
{

BossBattleModel::BossBattleModel()
{
    battleRunning.autoRun = false;
    battleRunning.timeType(battle::BattleTimeVO::TYPE_ORDER);
}

}
