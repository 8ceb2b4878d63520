/*
 * Replays a 1v1 battle on two cards, side 0 for the player and side 1 for the opponent. For each
 * battle the mediator first sets the skins with updateShow and then the fighters with
 * updateSoldier. From then on the view listens to the first fighter of each side, and each new
 * fight clip moves the health bar and sets off the effects in showHit.
 */
#include "game/features/arena/Arena1v1BattleView.h"

#include "engine/base/Text.h"
#include "engine/controls/ProgressBar.h"
#include "game/features/arena/DuelResultView.h"
#include "game/mirror/player/PlayerSkinModel.h"
#include "game/mirror/player/ProfessionVO.h"
#include "game/toolkit/cells/RisingNumber.h"
#include "game/toolkit/ui/ControlFactory.h"
#include "game/toolkit/ui/TweenMgr.h"
#include "game/toolkit/widgets/PlayerSkinFrame.h"

namespace game::arena
{

using namespace engine;

static constexpr const char* BOXES[] = {"player1", "player2"};
static constexpr Point NUMBERS[] = {{360, 260}, {996, 260}}; // where the damage numbers start to rise

void Arena1v1BattleView::addToStage()
{
    build("arena_fight_1V1");
    for (size_t side = 0; side < _cards.size(); ++side) {
        Control* box = get(BOXES[side]);
        ui::ControlFactory::disposeBackground(*box);
        _cards[side] = box->add(std::make_unique<widgets::PlayerSkinFrame>(), 0); // beneath the health bar
        _cards[side]->setSize(box->width(), box->height());
    }
    _countDown.setBox(*get("countDown"));
    _result = make<DuelResultView>(signal);
    press("btnFinish", ViewSignal::TYPE_BTN_QUICK);
    signal.dispatch(ViewSignal::TYPE_ADDED_TO_STAGE);
}

void Arena1v1BattleView::updateShow(player::PlayerSkinDataVO* skin, const OpponentVO& target)
{
    _cards[0]->updateData(skin);
    // Without a map of target data the second card is left as it was. The player id comes from the
    // rank row, with "64" in its place if there is none.
    if (target.targetInfo().isMap()) _cards[1]->updateByObject(target.targetInfo(), target.rankVO() ? target.rankVO()->playerId : "64");
}

void Arena1v1BattleView::updateSoldier(const battle::BattleSoldiersVO& own, const battle::BattleSoldiersVO& enemy)
{
    follow(0, own);
    follow(1, enemy);
}

void Arena1v1BattleView::follow(size_t side, const battle::BattleSoldiersVO& soldiers)
{
    // The bar is reset before the check for an empty side, so it does not keep the value of an
    // earlier battle.
    get<ProgressBar>(text(BOXES[side], ".hp"))->setValue(1);
    if (soldiers.arrSoldiers.empty()) return;
    battle::BattleSoldierVO* soldier = soldiers.arrSoldiers.front().get();
    soldier->signal.add(this, [this, side, soldier](int code, const Payload&) {
        // The clip can be null when this signal comes, and showHit reads it without a check of its
        // own.
        if (code == VOSignal::TYPE_FIGHT_CLIP_CHANGE && soldier->fightClip()) showHit(side, *soldier);
    });
}

void Arena1v1BattleView::showHit(size_t side, const battle::BattleSoldierVO& soldier)
{
    get<ProgressBar>(text(BOXES[side], ".hp"))->setValue(soldier.hpVO()->percentage());
    // A clip without damage only moves the card; the number and the skill effect belong to the
    // side that is hit.
    if (!soldier.isDamage()) return ui::TweenMgr::commonAttack2(*get(BOXES[side]));
    container()->make<cells::RisingNumber>(soldier.fightClip()->damage, NUMBERS[side]);
    _cards[side]->updateSkillEffect(soldier.fightClip()->skill);
}

void Arena1v1BattleView::showBattleFinished(battle::CombatDamageVO& damage)
{
    _result->updateResult(damage);
}

void Arena1v1BattleMediator::showFighters(battle::BattleReceiver& battle)
{
    const int chosen = _model->skin(ATTACK);
    const player::ProfessionVO* fighter = battle.soldiersA.getPlayerByType();
    // The saved attack skin comes first: with 7 saved and a fighter in skin 5, 7 is shown. With 0
    // saved the fighter's 5 is used, and with no fighter either, the lookup gets 0.
    view->updateShow(_skins->getPlayerSkinDataByID(chosen || !fighter ? chosen : fighter->skinId), _model->challageTarget);
    view->updateSoldier(battle.soldiersA, battle.soldiersB);
}

}
