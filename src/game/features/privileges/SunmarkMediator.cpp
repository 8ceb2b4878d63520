/*
 * Shows four gifts and checks the conditions of a claim before handing it to claimGift(). Gifts
 * are asked from the model at each press and each redraw, so a claim concerns the gift that is on
 * offer then. Whatever the code of the model's signal, all four are drawn again.
 */
#include "game/features/privileges/SunmarkMediator.h"

#include "game/features/privileges/claimGift.h"
#include "game/mirror/player/PlayerVO.h"
#include "game/mirror/state/ReputationSignal.h"
#include "game/services/core/Core.h"
#include "game/toolkit/ui/UILayerSignal.h"

namespace game::privileges
{

using namespace engine;

void SunmarkMediator::initialize()
{
    _signal->add(this, [this](int, const Payload&) { showGifts(); });
}

void SunmarkMediator::onView(int code, const Payload&)
{
    switch (code) {
    case ViewSignal::TYPE_ADDED_TO_STAGE: return showGifts();
    case ViewSignal::TYPE_BTN_CLOSE: return _panels->close(ui::UILayerSignal::TYPE_SHOW_SUNMARK);
    case ViewSignal::TYPE_SUNMARK_GET_NEW_PLAYER: return claimAsMember(_model->newPlayer());
    // The gift and its level are looked up separately, and both follow from the model's current
    // choice of growth gift.
    case ViewSignal::TYPE_SUNMARK_GET_GROW_UP: return claimAsMember(_model->growup(), _model->growupLevel());
    case ViewSignal::TYPE_SUNMARK_GET_DAILY: return claimAsMember(_model->level());
    case ViewSignal::TYPE_SUNMARK_GET_YEAR_DAILY:
        // This gift depends on the yearly membership alone and does not pass through
        // claimAsMember().
        if (Core::params.yearPlatformVip <= 0) return _flyWords->toast("非年费曦章会员不能领取奖励");
        return claimGift(_model->year());
    }
}

void SunmarkMediator::showGifts()
{
    view->showGift(SunmarkView::NEW_PLAYER, _model->newPlayer());
    view->showGift(SunmarkView::GROW_UP, _model->growup());
    view->showGift(SunmarkView::DAILY, _model->level());
    view->showGift(SunmarkView::YEAR_DAILY, _model->year());
    view->showGrowUpLevel(_model->growupLevel());
}

// Membership is tested before the level, so a player who lacks both sees only the first message.
void SunmarkMediator::claimAsMember(const gifts::GiftVO& gift, int needsLevel)
{
    if (Core::params.platformVip <= 0) return _flyWords->toast("非曦章会员不能领取奖励");
    const player::ProfessionVO* used = _player->useProf();
    // Having no profession in use counts as level 0: a gift that needs level 30 is refused, while
    // the default of 0 passes.
    const int level = used ? used->level : 0;
    if (level < needsLevel) return _flyWords->toast("等级不够");
    claimGift(gift);
}

}
