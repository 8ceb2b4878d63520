/*
 * Lights the temple of faith's dot while its record shows no used ticket and the player's level is
 * high enough, judging anew when the instance list or the level changes.
 */
#include "game/mirror/hints/GuideInstanceModel.h"

#include "game/mirror/player/DailyRecords.h"
#include "game/mirror/player/PlayerVO.h"
#include "game/services/core/InstType.h"
#include "game/services/core/ShowNewSignal.h"

namespace game::hints
{

void GuideInstanceModel::init()
{
    endCallbacks();
    const auto check = [this] {
        const player::InstanceVO* temple = _player->instInfoLst->getInstance(InstType::FAITH_TEMPLE_ID);
        // Without a record the flag is false; a level equal to FAITH_TEMPLE_LEVEL is enough.
        canTempleOfFaith = temple && temple->useTickets == 0 && _player->expValue.level() >= InstType::FAITH_TEMPLE_LEVEL;
    };
    on(*_player->instInfoLst, check); // the temple's record may arrive later
    on(_player->expValue, VOSignal::TYPE_LEVEL, check);
    check();
    light(canTempleOfFaith, ShowNewSignal::TYPE_NEW_TEMPLE_FAITH);
}

}
