/*
 * Drives the savior tower screen: it picks the floor to show, starts the fight for the next one
 * and claims the daily reward. Showing goes through updateInfo(), which keeps _floor within the
 * offered range, while showProgress() jumps to the next floor to fight and refreshes card and
 * reward. A started fight sets _fighting, which holds back updates from the record until refused()
 * clears it.
 */
#include "game/features/trials/SaviorTowerPrepareMediator.h"

#include "engine/base/Text.h"
#include "game/features/trials/SaviorTowerModel.h"
#include "game/features/trials/SaviorTowerSignal.h"
#include "game/mirror/heroes/HerosModel.h"
#include "game/mirror/player/PlayerVO.h"
#include "game/mirror/ranks/AchievementCmdSignal.h"
#include "game/services/core/AlertMsg.h"
#include "game/services/core/HTMLFormatting.h"
#include "game/services/tables/InstanceTables.h"
#include "game/toolkit/guide/GuideCmdSignal.h"
#include "game/toolkit/ui/UILayerSignal.h"
#include "game/toolkit/waiting/FightStarter.h"

namespace game::trials
{

using namespace engine;
using network::GatewayReqSignal;

void SaviorTowerPrepareMediator::initialize()
{
    // Runs before the subscription below, so the change that init() may announce does not reach
    // this screen; TYPE_ADDED_TO_STAGE shows the progress instead.
    _model->init();
    _signal->add(this, [this](int code, const Payload&) {
        if (code == SaviorTowerSignal::TYPE_INSTANCE_CHANGE && !_fighting) showProgress();
    });
}

void SaviorTowerPrepareMediator::onView(int code, const Payload&)
{
    switch (code) {
    case ViewSignal::TYPE_ADDED_TO_STAGE:
        showProgress();
        after(Milliseconds(500), &SaviorTowerPrepareMediator::tellGuide);
        break;
    // Going below floor 1 needs no check here, as updateInfo() clamps the number.
    case ViewSignal::TYPE_BTN_ARROW_LEFT: updateInfo(_floor - 1); break;
    case ViewSignal::TYPE_BTN_ARROW_RIGHT: browseUp(); break;
    case ViewSignal::TYPE_BTN_START: start(); break;
    case ViewSignal::TYPE_BTN_GET: claim(); break;
    case ViewSignal::TYPE_BTN_CLOSE:
        _panels->close(ui::UILayerSignal::TYPE_SHOW_SAVIOR_TOWER);
        tellGuide();
        break;
    }
}

void SaviorTowerPrepareMediator::showProgress()
{
    // Widened before adding, so that the largest int cannot overflow. With 12 floors cleared and a
    // limit of 12, the wanted 13 is clamped back to 12.
    updateInfo(int64_t(_model->cleared()) + 1);
    view->updateItem(_model->item(), _model->leftTickets());
    view->updateReward(_model->getShowFloor(_model->cleared()), _model->canSweep());
}

void SaviorTowerPrepareMediator::updateInfo(int64_t wanted)
{
    const int number = int(std::clamp<int64_t>(wanted, 1, _model->limit()));
    SaviorTowerVO* floor = _model->getShowFloor(number);
    // A floor already shown is not loaded again, and one that the table lacks leaves the current
    // floor on screen.
    if (number == _floor || !floor) return;
    _floor = number;
    _achievements->doSignal(ranks::AchievementCmdSignal::TYPE_SAVIOR_TOWER, floor);
    view->showInfo(*floor, _model->limit());
    const player::PlayerVO& own = player::PlayerVO::inst();
    // Both sums take the player's value for the profession that the floor asks for, and add that
    // of all heroes.
    view->updateCurrentPower(own.calcPlayerAttack(floor->tbl.needProfession) + own.heros->calcAllHerosAttack(),
                             own.calcPlayerDefense(floor->tbl.needProfession) + own.heros->calcAllHerosDefense());
}

// The player can look at the floors up to the end of the block of ten that holds the next one to fight.
void SaviorTowerPrepareMediator::browseUp()
{
    constexpr int64_t BLOCK = 10;
    // With 7 floors cleared the bound is (0 + 1) * 10 = 10; with 10 cleared the next fight is
    // floor 11, so it is 20. A limit of 15 would cut that to 15.
    const int64_t bound = std::min<int64_t>((_model->cleared() / BLOCK + 1) * BLOCK, _model->limit());
    if (_floor >= bound) return AlertMsg::show(text("通关第", bound, "层后才能查看下一层信息"));
    updateInfo(_floor + 1);
}

// The server always picks the next floor. Whoever looks at another one is led there first, and sees whom he would fight.
void SaviorTowerPrepareMediator::start()
{
    const int shown = _floor;
    // Skipped during a fight, because the record may already hold the result and moving to another
    // floor would give it away.
    if (!_fighting) updateInfo(int64_t(_model->cleared()) + 1);
    // The floor has just changed, so this press only led there and the next one starts the fight.
    // With 4 cleared and floor 7 shown, the first press goes to 5.
    if (_floor != shown) return;

    const BagVO* card = _model->item();
    // An attempt or a card is enough to enter. While a battle is still awaited this check is
    // passed over, and start() of the fight starter decides.
    if (!_fights->awaitsBattle() && _model->leftTickets() <= 0 && (!card || card->empty() || card->itemCount() < 1)) {
        AlertMsg::show("缺少神魔挑战卡，无法挑战！");
        refused();
    } else if (_fights->start(GatewayReqSignal::TYPE_SAVIOR_TOWER_BATTLE, {}, {this, &SaviorTowerPrepareMediator::refused})) {
        _fighting = true;
        _guide->doSignal(guide::GuideCmdSignal::TYPE_GUIDE_ARROW_HIDE);
    }
}

void SaviorTowerPrepareMediator::refused()
{
    // Catches up on record changes that were held back. When the card check refuses, _fighting may
    // be false and there is nothing to refresh.
    if (std::exchange(_fighting, false)) showProgress();
    tellGuide();
    tellGuide(); // also ends the tutorial's step on the battle screen, which will not open
}

void SaviorTowerPrepareMediator::claim()
{
    // The floor is captured when the request is sent, so the message names that one even if the
    // progress changes before the reply.
    const auto replied = [floor = _model->cleared()](const Record& reply) {
        const bool granted = reply["code"].integer() == network::GatewayType::ROUTE_RETURN_OK;
        AlertMsg::show(granted ? text("通关第", floor, "层每日福利已发送到邮箱!")
                               : "领取失败" + HTMLFormatting::escape(reply["subCode"].text()));
    };
    _requests->send(GatewayReqSignal::TYPE_SAVIOR_TOWER_SAO_DANG, {}, {this, replied});
}

void SaviorTowerPrepareMediator::tellGuide()
{
    _guide->doSignal(guide::GuideCmdSignal::TYPE_GUIDE_ARROW_DO_NEXT);
}

}
