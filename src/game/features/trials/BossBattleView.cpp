/*
 * Plays a boss battle as a chain of timed steps. addToStage() builds the boss, the team and the
 * result from the mode's settings, and the other methods use the controls placed there, so it must
 * run first. showMove() sends a card off and sets two timers of the same length: the one in
 * doOneFlip() shows the hit and reports the free cell, the other leads to endMove(), which updates
 * the boss's bar and asks for the next move. The callbacks of a flight test _bFinish, so closing
 * the battle breaks the chain.
 */
#include "game/features/trials/BossBattleView.h"

#include "engine/base/Text.h"
#include "engine/controls/ProgressBar.h"
#include "game/features/trials/BossMode.h"
#include "game/features/trials/BossResultView.h"
#include "game/features/trials/TeamBattleCell.h"
#include "game/features/trials/TeamMemberCell.h"
#include "game/mirror/battle/BattleReportVO.h"
#include "game/mirror/battle/BattleSoldierVO.h"
#include "game/services/core/StringFormatting.h"
#include "game/toolkit/cells/DamageStatisticsCell.h"
#include "game/toolkit/cells/MultilayerProgressBar.h"
#include "game/toolkit/cells/RisingNumber.h"
#include "game/toolkit/ui/ControlFactory.h"
#include "game/toolkit/ui/EffectMovieClip.h"
#include "game/toolkit/ui/TweenMgr.h"
#include "game/toolkit/widgets/PlayerSkinFrame.h"

namespace game::trials
{

using namespace engine;
using battle::BattleSoldierVO;
using ui::ControlFactory;
using ui::TweenMgr;

// Moving the control by its new pivot keeps it where it was, while later scaling works from its
// middle. A control of 200 x 100 at (10, 20) gets the pivot (100, 50) and the position (110, 70).
static Control* pivotedInMiddle(Control* control)
{
    control->setPivot(control->width() / 2, control->height() / 2);
    control->move(control->x() + control->pivotX(), control->y() + control->pivotY());
    return control;
}

void BossBattleView::addToStage()
{
    build(mode.layout);
    // A value left true from an earlier showing would stop endMove(), and no further move would be
    // asked for.
    _bFinish = false;
    _currShotCell = nullptr;
    _monsterVO = nullptr;
    get("speed")->setVisible(false);
    buildBoss();
    buildTeam();
    _statistics = place<cells::DamageStatisticsCell>("recount.blank");
    cells::BattleOutputCell::enlarge(*_statistics, 1.4f);
    _lblRoundEffect = pivotedInMiddle(get("lblRoundEffect"));
    _lblRoundEffect->setVisible(false);
    get<Button>("btnClose")->triggered.add(this, [this](Button&) {
        // Set before the signal is raised, so that listeners and timers still running already find
        // the battle ended.
        _bFinish = true;
        signal.dispatch(ViewSignal::TYPE_BTN_CLOSE);
    });

    // Made after the boss and the team, so that cards fly above them, and before the result, which
    // has to cover the cards. It is as large as the screen and must not take touches meant for the
    // buttons beneath.
    _flyScreen = make<Box>();
    _flyScreen->setSize(width(), height());
    _flyScreen->setTouchable(false);
    _result = make<BossResultView>(signal, mode);
    // Raised last, because a listener may call the update methods at once, and these need every
    // control built above.
    signal.dispatch(ViewSignal::TYPE_ADDED_TO_STAGE);
}

void BossBattleView::buildBoss()
{
    _scrBoss = pivotedInMiddle(get(mode.bossBox));
    ControlFactory::disposeBackground(*_scrBoss);
    _skillEffect = _scrBoss->make<ui::SkillAttackEffect>();
    _skillEffect->setSize(_scrBoss->width(), _scrBoss->height());
    _skillEffect->setY(mode.effectDrop);

    const Control* bar = get("bossHp.fill1");
    _multilayerPrg = place<cells::MultilayerProgressBar>("bossHp.fill1", mode.layers, bar->width(), bar->height());
    if (mode.layers == 1 && has("fill2")) ControlFactory::disposeBackground(*get("fill2")); // it would look like remaining health
    _digitalBossHP = place<ui::DigitalGroup>("bossHp.scr3", 20.f, 26.f);
    // Only the place of this control is still used: showImpact() lets the damage numbers rise from
    // it.
    ControlFactory::disposeBackground(*get("showNumber"));
}

void BossBattleView::buildTeam()
{
    get<Box>("teamInfo.scrTeams")->setClipped(true);
    // The names count from 1: _team[0] takes "teamInfo.pos1".
    for (size_t i = 0; i < _team.size(); ++i) _team[i] = place<TeamMemberCell>(text("teamInfo.pos", i + 1));
    const Control* bar = get("teamInfo.fill");
    _teamHPPrg = place("teamInfo.fill", ControlFactory::progressBar(bar->width(), bar->height(), false));
}

void BossBattleView::updateMonster(BattleSoldierVO* boss, player::PlayerSkinDataVO* skin)
{
    // Held weakly, so showMove() and endMove() test it before each use. Without a boss the picture
    // and the number of layers stay as they are.
    _monsterVO = boss;
    if (!boss) return;
    _digitalBossHP->updateDigital(text(mode.layers));
    if (skin) {
        constexpr float SHAPE = 320.f / 420; // a card is not stretched to the square of a monster
        // Put beneath _skillEffect, so that hits are drawn over the card. In a box of 210 x 210
        // the card is 160 wide and starts at x = 25.
        auto* card = _scrBoss->addBeneath(std::make_unique<widgets::PlayerSkinFrame>(), _skillEffect);
        card->canFlip = false;
        card->setSize(_scrBoss->height() * SHAPE, _scrBoss->height());
        card->setX((_scrBoss->width() - card->width()) / 2);
        card->updateData(skin);
    } else if (boss->monster() && !boss->monster()->icon().empty()) {
        picture(mode.bossBox, "monsters/" + boss->monster()->icon());
    }
}

// The digits of the total set the digit count passed for the value: a total of 30 gives 2. With 23
// of 30 rounds left, updateRound() passes the 7 that have been played.
void BossBattleView::count(const char* label, int64_t value, int total)
{
    const std::string all = text(total);
    write(label, StringFormatting::formatDigit(double(value), int(all.size())) + "/" + all);
}

// With four soldiers the last two cells get null, and soldiers after the sixth are not shown. The
// indexes follow the present order of _team, which showMove() changes.
void BossBattleView::updateTeams(const std::vector<BattleSoldierVO*>& soldiers)
{
    for (size_t i = 0; i < _team.size(); ++i) {
        _team[i]->updateSoldier(i < soldiers.size() ? soldiers[i] : nullptr);
        _team[i]->setY(mode.teamSlidesIn ? _team[i]->height() : 0); // out of sight until the team slides in
    }
}

void BossBattleView::statisticsInit(battle::CombatDamageVO& table)
{
    _statistics->init(table);
}

void BossBattleView::initTotalHP()
{
    _teamHPPrg->setValue(0);
    TweenMgr::tweenProgressBar(*_teamHPPrg, 1, 0.1, 0);
}

void BossBattleView::updateTotalHP(int64_t left, int64_t total)
{
    // The filling from initTotalHP() or the tween of an earlier hit may still run, and would pull
    // the bar towards its old value.
    stopTweens(*_teamHPPrg);
    // 300 of 1200 gives 0.25. A total of 0 gives an empty bar instead of a division by zero.
    TweenMgr::tweenProgressBar(*_teamHPPrg, total > 0 ? double(left) / double(total) : 0, 0.05, 0, true);
}

// The timer that hides the label is set in the callback of the scaling, not by this call. If the
// old timer were left running, it could hide the new round's label too early.
void BossBattleView::showRoundEffect(int round)
{
    write("lblRoundEffect", text("第", round, "回合"));
    _lblRoundEffect->setVisible(true);
    stop(_hideRound); // it was set for the round before
    TweenMgr::expandScale(*_lblRoundEffect, 0.8,
                          [this] { _hideRound = after(Milliseconds(5000), [this] { _lblRoundEffect->setVisible(false); }); });
}

// Puts each cell at its final height, then lets the visible ones slide in. Where the mode has no
// sliding the list is empty, and TYPE_TWEEN_FINISH still comes through the same callback.
void BossBattleView::showTeamShowEffect()
{
    std::vector<DisplayObject*> sliding;
    for (TeamMemberCell* cell : _team) {
        cell->setY(0);
        if (mode.teamSlidesIn && cell->visible()) sliding.push_back(cell);
    }
    TweenMgr::effectLineUp1(sliding, 0.1, [this] { signal.dispatch(ViewSignal::TYPE_TWEEN_FINISH); });
}

// Plays one move. The boss's own move ends within this call, while a fighter's move ends after
// FLIGHT, even if no cell holds that fighter.
void BossBattleView::showMove(const battle::BattleMovesVO& move)
{
    if (_monsterVO && _monsterVO->entityId() == move.srcId) return endMove(); // a move of the boss has no animation
    // With fewer fighters than cells, a fighter stands in several of them, but only the first one flies.
    const auto holds = [&](const TeamMemberCell* cell) { return cell->soldierVO() && cell->soldierVO()->entityId() == move.srcId; };
    const auto cell = std::ranges::find_if(_team, holds);
    if (cell != _team.end()) {
        // Only the first entry of arrData is shown, so it must not be empty. The flight starts
        // before the rotation, because afterwards this position holds another cell.
        doOneFlip(**cell, *move.arrData.front());
        // The used cell goes to the end and the others keep their order: from A B C D E F, a
        // flight from B leaves A C D E F B. A fighter who stands in several cells thus next flies
        // from another one.
        std::rotate(cell, cell + 1, _team.end());
    }
    after(TeamBattleCell::FLIGHT, &BossBattleView::endMove);
}

// Hides the cell and lets a card fly from the same area. The sign of the damage decides its way:
// 50 heals, so the number rises at the team's bar and the card vanishes after its rise, while -50
// lets the card go on to the boss.
void BossBattleView::doOneFlip(TeamMemberCell& cell, const battle::FightChipVO& hit)
{
    _currShotCell = &cell;
    cell.setVisible(false);
    auto* card = _flyScreen->make<TeamBattleCell>(cell.strIndex(), cell.parent()->areaIn(*_flyScreen));
    const bool heals = hit.damage > 0; // the team gains life: the card does not strike the boss
    if (heals) _flyScreen->make<cells::RisingNumber>(hit.damage, get("teamInfo.fill")->toStage({}));
    card->rise([this, card, heals] {
        if (_bFinish) return;
        if (heals)
            card->removeFromParent();
        else
            card->strike();
    });
    // Damage and effect are copied into the callback, since `hit` is a reference and may be gone
    // when the timer fires. The cell belongs to the screen and can be captured by reference.
    after(TeamBattleCell::FLIGHT,
          [this, &cell, heals, damage = hit.damage, effect = hit.skill ? std::string(hit.skill->fightEffect1) : ""] {
              if (_bFinish) return;
              if (!heals) showImpact(damage, effect);
              // Comes before the signal, whose listener may put the next fighter into this cell;
              // the damage would then be looked up for the wrong one.
              if (cell.soldierVO()) _statistics->updateDamage(*cell.soldierVO());
              signal.dispatch(ViewSignal::TYPE_GET_NEXT_FIGHT_SOLDIER);
          });
}

// The fighters take the hits as soon as the move begins. The boss's bar shows them only now, when the card has arrived.
void BossBattleView::endMove()
{
    if (_bFinish) return;
    // If the boss is gone the bar keeps its last value, but the next move is still asked for.
    if (_monsterVO && _monsterVO->hpVO()) {
        _multilayerPrg->setTotalPrgValue(_monsterVO->hpVO()->percentage());
        // Read after the bar has been set, so that the number agrees with it.
        _digitalBossHP->updateDigital(text(_multilayerPrg->remainLayer()));
    }
    signal.dispatch(ViewSignal::TYPE_NEXT_SOLDIER_DO_FIGHT);
}

// The number is shown as a loss whatever the sign of the damage. A damage of 0 shows no number,
// but the effect and the shake still play.
void BossBattleView::showImpact(double damage, const std::string& effect)
{
    if (!effect.empty()) _skillEffect->showSkillEffect(effect);
    if (mode.bossShakes) {
        // Shrinks at once and grows back by the tween, around the middle that buildBoss() set as
        // pivot.
        _scrBoss->setScale(0.9f);
        tween(*_scrBoss, 0.01).delay(0.03).to(SCALE_X, 1).to(SCALE_Y, 1);
    }
    if (damage != 0) _flyScreen->make<cells::RisingNumber>(-std::abs(damage), get("showNumber")->toStage({}));
}

void BossBattleView::setNextShotSoldier(BattleSoldierVO& soldier)
{
    // Null until the first card has started.
    if (!_currShotCell) return;
    // The cell may still be rising from its last refill, which would go on changing the height set
    // below.
    stopTweens(*_currShotCell);
    _currShotCell->updateSoldier(&soldier);
    _currShotCell->setY(0);
    TweenMgr::effectLineUp1({_currShotCell}, mode.refillSeconds);
}

void BossBattleView::showBattleFinished(battle::CombatDamageVO& table)
{
    _result->updateResult(table);
}

}
