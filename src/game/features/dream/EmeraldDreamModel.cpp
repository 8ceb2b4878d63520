/*
 * Builds the dreams from the tables once and ties them to the player's records at each
 * initEmeralDream. From then on a signal from a dream or a new day makes checkDot decide whether
 * the dot shows. _followsRecords tells whether the ties hold: a new connection clears it, and the
 * next initEmeralDream, called directly or through dream(), sets it again.
 */
#include "game/features/dream/EmeraldDreamModel.h"

#include "engine/base/Clock.h"
#include "game/services/core/ShowNewSignal.h"
#include "game/services/network/ServerTimeModel.h"
#include "game/services/network/SessionSignal.h"
#include "game/services/tables/InstanceTables.h"
#include "game/toolkit/ui/UILayerSignal.h"

namespace game::dream
{

void EmeraldDreamModel::initialize()
{
    _session->add(this, [this](int code, const engine::Payload&) {
        if (code != network::SessionSignal::TYPE_CONNECTING) return;
        clearForLogout(); // the records of the new login have yet to come
        _dots->dispatch(ShowNewSignal::TYPE_NEW_EMERALD_DREAM, false);
    });
    _clock->add(this, [this](int code, const engine::Payload&) {
        // After a logout the dreams hold a null instance, so a new day is ignored until the
        // records are followed again.
        if (code == network::ServerTimeSignal::TYPE_TIME_DAY && _followsRecords) checkDot(); // each day has its open dreams
    });
}

void EmeraldDreamModel::initEmeralDream()
{
    if (_dreams.empty()) build();
    for (EmeraldDreamVO& dream : _dreams) dream.setInst(_records->getInstance(dream.row.type));
    _followsRecords = true;
    checkDot(); // each time: the tap that leads to the dreams puts the dot out
}

EmeraldDreamVO& EmeraldDreamModel::dream(size_t index)
{
    if (!_followsRecords) initEmeralDream();
    return _dreams.at(index);
}

void EmeraldDreamModel::build()
{
    for (const DreamRow& row : DREAMS) {
        EmeraldDreamVO& dream = _dreams.emplace_back(row);
        dream.tblTemporary = _times->getItemVO(row.type);
        for (const auto& floor : _floors->getAllVO())
            if (floor.fightMode == row.type) dream.floors.push_back(std::make_unique<EmeraldDreamFloorVO>(floor, *_monsters));
        // Floors end up in rising order whatever the table's order; rows with the same floor keep
        // theirs.
        std::ranges::stable_sort(dream.floors, {}, [](const auto& floor) { return floor->floor; });
        dream.signal.add(this, [this](int, const engine::Payload&) { checkDot(); });
    }
}

void EmeraldDreamModel::checkDot()
{
    const int today = engine::Clock::local(_time->date()).weekday;
    const auto sweepWaits = [today](const EmeraldDreamVO& dream) { return dream.opensOn(today) && dream.canSweep(); };
    _dots->dispatch(ShowNewSignal::TYPE_NEW_EMERALD_DREAM, std::ranges::any_of(_dreams, sweepWaits));
}

void EmeraldDreamModel::open()
{
    // Taken and cleared in one step, so one request opens one battle and a second call without a
    // new request returns below.
    const EmeraldDreamFloorVO* floor = std::exchange(battleFloorVO, nullptr);
    if (!floor) return; // the player has not requested this fight
    _clockSteps = floor->tbl.fightChip;
    _panels->open(ui::UILayerSignal::TYPE_SHOW_EMERALD_DREAM_BATTLE);
}

void EmeraldDreamModel::clearForLogout()
{
    clear();
    battleFloorVO = nullptr;
    showPrepare = 0;
    _followsRecords = false;
    // The dreams and their floors stay, as they come from the tables; only the instances go, since
    // they belong to the old login.
    for (EmeraldDreamVO& dream : _dreams) dream.setInst(nullptr);
}

}
