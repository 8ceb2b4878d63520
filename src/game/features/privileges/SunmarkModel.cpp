/*
 * Chooses which member gifts are on offer, and turns changes of gifts and level into SunmarkSignal
 * codes. The model also listens to that signal itself: a show request runs init(), and any other
 * code works out the dot again. The dot and other listeners are thus driven by one dispatch. Gifts
 * are followed only from the first show request on.
 */
#include "game/features/privileges/SunmarkModel.h"

#include "game/mirror/gifts/GiftModel.h"
#include "game/mirror/player/PlayerVO.h"
#include "game/mirror/state/ReputationSignal.h"
#include "game/services/core/Core.h"
#include "game/services/core/ShowButtonSignal.h"
#include "game/services/core/ShowNewSignal.h"

namespace game::privileges
{

using namespace engine;
using gifts::GiftVO;
using Gifts = tables::StcGiftModel;

void SunmarkModel::initialize()
{
    _signal->add(this, [this](int code, const Payload&) {
        if (code == SunmarkSignal::TYPE_REQUEST_SHOW)
            init();
        else
            tellDot();
    });
    _player->expValue.signal.add(this, [this](int code, const Payload&) {
        // A new level can change which growth gift is offered although no gift record has changed.
        if (code == VOSignal::TYPE_LEVEL) _signal->dispatch(SunmarkSignal::TYPE_STATE_CHANGE_GROWUP);
    });
}

// Subscribes to the gifts here and not in initialize(): looking one up reads its table, which an update may replace until then.
void SunmarkModel::init()
{
    // The flag is set in the same step as it is tested, so a repeated request updates the button
    // and the dot without adding the handlers again.
    if (!std::exchange(_subscribed, true)) {
        const auto follow = [this](const std::string& id, SunmarkSignal::Code code) {
            _gifts->getGiftVOByID(id).signal.add(this, [this, code](int, const Payload&) { _signal->dispatch(code); });
        };
        follow(Gifts::TYPE_NEW_PLAYER, SunmarkSignal::TYPE_STATE_CHANGE_NEW_PLAYER);
        follow(Gifts::TYPE_YEAR_DAILY, SunmarkSignal::TYPE_STATE_CHANGE_YEAR);
        for (const auto& growth : Gifts::TYPE_ARR_GROW_UP) follow(growth.id, SunmarkSignal::TYPE_STATE_CHANGE_GROWUP);
        // The first empty id ends the loop, so the level gifts must be numbered from 1 without a
        // gap.
        for (int n = 1; !Gifts::giftLevel(n).empty(); ++n) follow(Gifts::giftLevel(n), SunmarkSignal::TYPE_STATE_CHANGE_LEVEL);
    }
    _buttons->dispatch(ShowButtonSignal::TYPE_SHOW_SUNMARK, Core::params.pfdomain < 0);
    tellDot();
}

GiftVO& SunmarkModel::newPlayer() const
{
    return _gifts->getGiftVOByID(Gifts::TYPE_NEW_PLAYER);
}

GiftVO& SunmarkModel::year() const
{
    return _gifts->getGiftVOByID(Gifts::TYPE_YEAR_DAILY);
}

GiftVO& SunmarkModel::level() const
{
    // Players without a membership are shown the gift of level 1.
    return _gifts->getGiftVOByID(Gifts::giftLevel(std::max(Core::params.platformVip, 1)));
}

size_t SunmarkModel::offeredGrowth() const
{
    const std::span all(Gifts::TYPE_ARR_GROW_UP);
    const auto offered = [this](const Gifts::Fixed& growth) {
        return growth.level > _player->expValue.level() || _gifts->getGiftVOByID(growth.id).stat() == 0;
    };
    // The last entry is left out of the search and doubles as the result when nothing matches, so
    // the index is valid as long as the array is not empty. With levels 10, 20 and 30 and a player
    // at 20, the result is 1 if only the first gift has a stat() other than 0, and 2 if the first
    // two have.
    return size_t(std::find_if(all.begin(), all.end() - 1, offered) - all.begin());
}

GiftVO& SunmarkModel::growup() const
{
    return _gifts->getGiftVOByID(Gifts::TYPE_ARR_GROW_UP[offeredGrowth()].id);
}

int SunmarkModel::growupLevel() const
{
    return Gifts::TYPE_ARR_GROW_UP[offeredGrowth()].level;
}

void SunmarkModel::tellDot()
{
    // Only members can claim these gifts, so for others no dot is sent.
    if (Core::params.platformVip <= 0) return;
    _dots->dispatch(ShowNewSignal::TYPE_NEW_SUNMARK,
                    newPlayer().stat() == 0 || year().stat() == 0 || level().stat() == 0 || growup().stat() == 0);
}

}
