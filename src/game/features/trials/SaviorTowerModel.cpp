/*
 * Answers what the player has reached in the savior tower, from the server's record and the
 * tables. init() binds the record, and from then on its changes update the red dot and go out as
 * TYPE_INSTANCE_CHANGE. Floors are built from their table rows on first request and then kept.
 */
#include "game/features/trials/SaviorTowerModel.h"

#include "game/features/trials/SaviorTowerSignal.h"
#include "game/mirror/player/DailyRecords.h"
#include "game/mirror/state/BagCells.h"
#include "game/services/core/InstType.h"
#include "game/services/core/ShowNewSignal.h"
#include "game/services/tables/InstanceTables.h"
#include "game/services/tables/StcConstDefineModel.h"

namespace game::trials
{

using engine::Injector;

void SaviorTowerModel::init()
{
    player::InstanceVO* record = Injector::current().get<player::InstInfoListVO>().getInstance(InstType::SAVIOR_TOWER_ID);
    // Repeated calls are harmless: the same record is not subscribed to twice, and a missing one
    // leaves things as they are.
    if (!record || record == _instVO.get()) return;
    _instVO = record;
    record->signal.add(this, &SaviorTowerModel::onRecord);
    // The record may have been filled before anyone listened, so its present state is announced by
    // hand.
    onRecord(VOSignal::TYPE_INSTANCE_CHANGE, {});
}

void SaviorTowerModel::onRecord(int, const engine::Payload&)
{
    // The dot needs a cleared floor as well, since without one there is no reward to claim.
    _dots->dispatch(ShowNewSignal::TYPE_NEW_SAVIOR_TOWER, canSweep() && cleared() > 0);
    _signal->dispatch(SaviorTowerSignal::TYPE_INSTANCE_CHANGE);
}

SaviorTowerVO* SaviorTowerModel::getShowFloor(int floor)
{
    const tables::TBLSaviorTowerVO* row = Injector::current().get<tables::StcInsSaviorTowerModel>().getItem(floor);
    // try_emplace() returns the existing floor if there is one. Map nodes do not move, so pointers
    // handed out earlier survive later insertions.
    return row ? &_floors.try_emplace(floor, *row).first->second : nullptr;
}

int SaviorTowerModel::limit() const
{
    // At least 1, because updateInfo() in the mediator clamps to the range from 1 to this limit,
    // which must not be reversed.
    return std::max(Injector::current().get<tables::StcConstDefineModel>().saviorTowerFightLevelLimit(), 1);
}

int SaviorTowerModel::cleared() const
{
    return _instVO ? std::max(_instVO->achiveLevel, 0) : 0;
}

int SaviorTowerModel::leftTickets() const
{
    return _instVO ? _instVO->leftTickets : 0;
}

bool SaviorTowerModel::canSweep() const
{
    return _instVO && _instVO->reserve_val1 == 0;
}

BagVO* SaviorTowerModel::item() const
{
    const int card = Injector::current().get<tables::StcConstDefineModel>().enterInsSaviorTowerItemTypeId();
    return Injector::current().get<BagCells>().getItemsByTypeId(card);
}

}
