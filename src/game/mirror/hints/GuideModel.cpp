/*
 * Starts the hint models in two stages as the session's queries are answered, and clears them at
 * logout. It also keeps one hint of its own, whether the bag is full.
 */
#include "game/mirror/hints/GuideModel.h"

#include "game/mirror/bag/BagModel.h"
#include "game/mirror/bag/BagSignal.h"
#include "game/mirror/hints/GuideArtifactModel.h"
#include "game/mirror/hints/GuideHerosModel.h"
#include "game/mirror/hints/GuideInstanceModel.h"
#include "game/mirror/hints/GuideLotteryModel.h"
#include "game/mirror/hints/GuidePlayerModel.h"
#include "game/mirror/player/PlayerVO.h"
#include "game/services/core/ShowNewSignal.h"
#include "game/services/network/SessionSignal.h"

namespace game::hints
{

void GuideModel::initialize()
{
    // Uses a listener of its own, apart from the callbacks on `this` that watchBag() ends and
    // renews.
    _session->add(&_sessionListener, [this](int code, const engine::Payload&) { onSession(code); });
}

void GuideModel::onSession(int code)
{
    // The player and hero hints start once the bag is queried; the others wait for the daily uses,
    // as the temple's hint depends on used tickets.
    if (code == network::SessionSignal::TYPE_BAG_QUERIED) {
        _playerGuide->init();
        _herosGuide->init();
    } else if (code == network::SessionSignal::TYPE_DAILY_USES_QUERIED) {
        _instanceGuide->init();
        _artifactGuide->init();
        _lotteryGuide->init();
        watchBag();
    }
}

void GuideModel::watchBag()
{
    endCallbacks();
    _bagSignal->add(this, [this](int code, const engine::Payload&) {
        if (code == bag::BagSignal::TYPE_ADD_NEW_ITEM || code == bag::BagSignal::TYPE_REMOVE_ITEM ||
            code == bag::BagSignal::TYPE_INIT_BAG || code == VOSignal::TYPE_PLAYER_EQUIPMENT_REMOVE_ONE)
            bagFull = _bag->isFull();
    });
    // The bag can become full or stop being so through its capacity too, without an item coming or
    // going.
    on(*_player, VOSignal::TYPE_BAG_COUNT, [this] { bagFull = _bag->isFull(); });
    bagFull = _bag->isFull();
    light(bagFull, ShowNewSignal::TYPE_NEW_BAG_FULL);
}

void GuideModel::clearForLogout()
{
    _playerGuide->clearForLogout();
    _herosGuide->clearForLogout();
    _instanceGuide->clearForLogout();
    _artifactGuide->clearForLogout();
    _lotteryGuide->clearForLogout();
    reset({&bagFull});
}

}
