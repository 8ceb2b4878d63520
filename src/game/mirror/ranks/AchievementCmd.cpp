/*
 * Fills the record slots of a floor and asks the server about them in a single request.
 */
#include "game/mirror/ranks/AchievementCmd.h"

#include "game/mirror/ranks/AchievementCmdSignal.h"
#include "game/mirror/ranks/AchievementModel.h"
#include "game/mirror/ranks/FloorRecordsVO.h"
#include "game/services/network/GatewayReqSignal.h"

namespace game::ranks
{

void AchievementCmd::execute()
{
    // The signal carries the floor as a general object; one of another type gives null, and the
    // command then does nothing.
    FloorRecordsVO* floor = _signal->obj.as<FloorRecordsVO>();
    if (!floor) return;
    engine::Record ids = engine::Record::list();
    const auto fill = [&](Child<AchievementVO>& slot, AchievementType kind) {
        // A filled slot is kept, but its id still joins the list, so running the command again
        // refreshes the same records.
        if (!slot.get()) slot = &_model->recordOf(kind, floor->type, floor->floor);
        ids.add(slot->achieveID);
    };
    fill(floor->achieveFirstBlood, TYPE_EMERALD_DREAM_FIRST_BLOOD);
    if (_signal->type == AchievementCmdSignal::TYPE_EMERALD_DREAM) {
        fill(floor->achieveTheFirst, TYPE_EMERALD_DREAM_SPEED_1);
        fill(floor->achieveTheSecond, TYPE_EMERALD_DREAM_SPEED_2);
        fill(floor->achieveTheThird, TYPE_EMERALD_DREAM_SPEED_3);
    }
    // Both codes fill this slot, so it can carry the mark that the reply has come. Setting
    // answered announces a change even if nobody holds the record, which parse alone would not do.
    AchievementVO* first = floor->achieveFirstBlood;
    _requests->send(network::GatewayReqSignal::TYPE_ACHIEVEMENT_QUERY, {0, 0, ids},
                    {first, [first](const engine::Record&) { first->answered = true; }});
}

}
