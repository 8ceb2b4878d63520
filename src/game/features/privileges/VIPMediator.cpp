/*
 * Keeps the VIP panel in step with the player, the gifts and the activities. Each page goes
 * through showLevel, which stores the level in _shownLevel; the arrows, the claim and the purchase
 * then act on that level. The progress belongs to the player instead, so it is drawn apart from
 * the page.
 */
#include "game/features/privileges/VIPMediator.h"

#include "game/features/privileges/VipProgress.h"
#include "game/mirror/campaigns/ActivitesModel.h"
#include "game/mirror/gifts/GiftModel.h"
#include "game/mirror/gifts/GiftSignal.h"
#include "game/mirror/player/PlayerVO.h"
#include "game/services/tables/PlayerTables.h"
#include "game/services/tables/StcConstDefineModel.h"
#include "game/services/tables/TipTables.h"
#include "game/toolkit/ui/PanelHop.h"

namespace game::privileges
{

using namespace engine;
using S = ui::UILayerSignal;

void VIPMediator::initialize()
{
    _giftSignal->add(this, [this](int code, const Payload&) {
        // A fresh set of gifts redraws the page on show; other gift codes turn to the player's own
        // level.
        if (code == gifts::GiftSignal::TYPE_GIFT_INIT)
            showLevel(_shownLevel);
        else
            showOwnLevel();
    });
    _activities->groupsArrived.add(this, &VIPMediator::showPackage); // the package on show may have ended
    _player->vip->signal.add(this, [this](int code, const Payload&) {
        if (code == VOSignal::TYPE_VIP) // after a payment, the new level is announced before the new total
            showOwnLevel();
        else
            showProgress();
    });
}

void VIPMediator::onView(int code, const Payload&)
{
    const int highest = _constants->maxVipLevel();
    switch (code) {
    case ViewSignal::TYPE_ADDED_TO_STAGE: return showOwnLevel();
    // The pages wrap round: with a highest level of 10, left from 1 leads to 10, and right from 10
    // to 1.
    case ViewSignal::TYPE_BTN_ARROW_LEFT: return showLevel(_shownLevel > 1 ? _shownLevel - 1 : highest);
    case ViewSignal::TYPE_BTN_ARROW_RIGHT: return showLevel(_shownLevel < highest ? _shownLevel + 1 : 1);
    case ViewSignal::TYPE_BTN_GET: return _model->claimWelfare(_shownLevel);
    case ViewSignal::TYPE_BTN_BUY: return _model->buyPackage(_shownLevel);
    case ViewSignal::TYPE_BTN_RECHARGE: return ui::hop(*_panels, S::TYPE_SHOW_VIP, S::TYPE_SHOW_RECHARGE);
    case ViewSignal::TYPE_BTN_CLOSE: return _panels->close(S::TYPE_SHOW_VIP);
    }
}

void VIPMediator::showProgress()
{
    view->showProgress(VipProgress(*_player->vip), !tables::StcASConfigModel::isClose(tables::ASConfigType::TYPE_RECHARGE_DEAD_LINE));
}

void VIPMediator::showOwnLevel()
{
    showProgress();
    // Pages start at 1, so a player at VIP 0 gets page 1. There showLevel passes own as false,
    // because it compares with the real level.
    showLevel(std::max(_player->vip->vip(), 1));
}

void VIPMediator::showLevel(int level)
{
    _shownLevel = level;
    view->showLevel(level, *_levels->getVipDetail(level));
    const bool claimed = _gifts->getGitfStatByGiftID(tables::StcGiftModel::giftVIP(level)) != 0;
    view->showWelfare(level, _model->welfare(level), level == _player->vip->vip(), claimed);

    showPackage();
}

void VIPMediator::showPackage()
{
    campaigns::ActivityDetailVO* box = _model->package(_shownLevel);
    view->showPackage(box);
    // When the box changes, onPackage comes back here and looks it up afresh by _shownLevel.
    if (box) box->signal.add(this, &VIPMediator::onPackage);
}

}
