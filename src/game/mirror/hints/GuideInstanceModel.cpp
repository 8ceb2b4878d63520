#include "game/mirror/hints/GuideInstanceModel.h"

#include "game/mirror/player/DailyRecords.h"
#include "game/services/core/InstType.h"
#include "game/services/core/ShowNewSignal.h"

namespace game::hints
{

void GuideInstanceModel::init()
{
    endCallbacks();
    player::InstanceVO* temple = _instances->getInstance(InstType::FAITH_TEMPLE_ID);
    const auto check = [this, temple] { canTempleOfFaith = temple && temple->useTickets == 0; };
    if (temple) on(*temple, VOSignal::TYPE_INSTANCE_CHANGE, check);
    check();
    light(canTempleOfFaith, ShowNewSignal::TYPE_NEW_TEMPLE_FAITH);
}

}
