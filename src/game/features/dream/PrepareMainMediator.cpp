/*
 * Drives the floors' page: codes of the view enter onView(), the reply to a sweep enters
 * onDream(), and changes of the dream reach the listener set in initialize(). Refreshes run
 * through fill(), which brings _standing up to date and then shows the floors of _window, while
 * scrolling moves that window through turnTo(). A started fight suspends the refresh on changes of
 * the dream until the callback handed to FightStarter runs and catches up.
 */
#include "game/features/dream/PrepareMainMediator.h"

#include "engine/base/Clock.h"
#include "engine/base/Text.h"
#include "game/features/dream/EmeraldDreamModel.h"
#include "game/features/dream/EmeraldDreamSignal.h"
#include "game/mirror/heroes/HeroVO.h"
#include "game/mirror/lineup/ChangeLineupModel.h"
#include "game/mirror/player/PlayerSkinModel.h"
#include "game/mirror/player/PlayerVO.h"
#include "game/mirror/ranks/AchievementCmdSignal.h"
#include "game/services/core/AlertMsg.h"
#include "game/services/network/GatewayTables.h"
#include "game/services/network/ServerTimeModel.h"
#include "game/services/tables/InstanceTables.h"
#include "game/toolkit/guide/GuideCmdSignal.h"
#include "game/toolkit/ui/FlyWordSignal.h"
#include "game/toolkit/ui/UILayerSignal.h"
#include "game/toolkit/waiting/FightStarter.h"

namespace game::dream
{

using namespace engine;
using guide::GuideCmdSignal;
using network::GatewayReqSignal;

void PrepareMainMediator::initialize()
{
    // The page stays with the dream chosen at this moment; a later change of showPrepare does not
    // move this pointer.
    _dream = &_model->getShowPrepare();
    _dream->signal.add(this, [this](int, const Payload&) {
        if (!_awaitsBattle) fill(); // otherwise the floors would tell the result before the battle
    });
    _signal->add(this, &PrepareMainMediator::onDream);
}

void PrepareMainMediator::onView(int code, const Payload& payload)
{
    switch (code) {
    case ViewSignal::TYPE_ADDED_TO_STAGE:
        view->updateTitle(_model->chosen());
        // achiveLevel() is never below 0, so -1 makes the following fill() treat even a player
        // without a cleared floor as having climbed, and the list turns to the next floor to
        // fight.
        _standing.cleared = -1;
        fill();
        break;
    // Closing falls through to report(), so the guide moves on after this button as well.
    case ViewSignal::TYPE_BTN_CLOSE: _panels->close(ui::UILayerSignal::TYPE_SHOW_EMERALD_DREAM_PREPARE); [[fallthrough]];
    case ViewSignal::TYPE_START_SHOW: report(); break;
    case ViewSignal::TYPE_BTN_CHANGE: _signal->dispatch(EmeraldDreamSignal::TYPE_SHOW_CHANGE_TEAM); break;
    case ViewSignal::TYPE_BTN_DO: sweep(); break;
    // The payload is dereferenced unchecked, so whoever dispatches this code must send a floor
    // with it, as FloorCell does.
    case ViewSignal::TYPE_BTN_START: fight(*payload.as<EmeraldDreamFloorVO>()); break;
    case ViewSignal::TYPE_SCROLL_UP:
        // The highest floors are at the top. Going up from the window 9 to 25 with 41 floors
        // available gives 25 to 41, and the list jumps to its bottom, where floor index 25
        // continues the climb.
        if (turnTo(_window.end)) view->updateScroll(true);
        break;
    case ViewSignal::TYPE_SCROLL_DOWN:
        // One window lower: from 25 to 41 the place is 9, which gives 9 to 25. From there the
        // place is -7, which is clamped to 0 and gives 0 to 16.
        if (turnTo(_window.start - FloorWindow::SIZE)) view->updateScroll(false);
        break;
    }
}

void PrepareMainMediator::onDream(int code, const Payload& reply)
{
    if (code != EmeraldDreamSignal::TYPE_SWEEP_RETURN) return;
    const bool refused = reply["code"].integer() == network::GatewayType::ROUTE_RETURN_FAIL;
    AlertMsg::show(refused ? text("扫荡失败", reply["subCode"].integer()) : "扫荡结束,奖励已发放到邮箱.");
}

// The list stays where the player has scrolled it, unless there is a new floor to fight for.
void PrepareMainMediator::fill()
{
    // Comes first because it writes the attack and defence into _standing, which the floors are
    // compared with below.
    showTeam();
    view->updateSweep(*_dream);
    const bool climbed = _standing.cleared != _dream->achiveLevel();
    _standing.cleared = _dream->achiveLevel();
    // turnTo() has already shown the floors if it returns true. It can return false after a climb:
    // with 100 floors, clearing the last one leaves the window at 84 to 100, and the cells still
    // need the refresh below.
    if (climbed && turnTo(_standing.cleared)) return view->updateScroll(false);
    view->showFloors(floors(), _standing);
}

void PrepareMainMediator::showTeam()
{
    const lineup::Lineup& team = _dream->team;
    auto heroes = _lineups->herosOf(team.heroes);
    _lineups->sortByPower(heroes);
    _standing.attack = _player->calcPlayerAttack(team.profession);
    _standing.defence = _player->calcPlayerDefense(team.profession);
    // The strength is the player's own value for the team's profession plus that of each hero
    // found; empty slots add nothing.
    for (const heroes::HeroVO* hero : heroes) {
        _standing.attack += hero->entity.power.powerDamage;
        _standing.defence += hero->entity.power.powerResist;
    }
    view->updateTeam(_skins->getPlayerSkinDataByID(team.skinId), heroes, _lineups->power(team));
}

bool PrepareMainMediator::turnTo(int place)
{
    // With 40 of 100 floors cleared, 41 can be listed, so place 40 gives the window 25 to 41,
    // whose last index is the next floor to fight.
    const FloorWindow window = FloorWindow::from(place, _standing.cleared, int(_dream->floors.size()));
    if (window == _window) return false;
    _window = window;
    const auto shown = floors();
    // Goes out when the window changes and not on a plain refill, so a change of the dream within
    // the same window does not repeat these commands.
    for (EmeraldDreamFloorVO* floor : shown) _achievements->doSignal(ranks::AchievementCmdSignal::TYPE_EMERALD_DREAM, floor);
    view->showFloors(shown, _standing);
    return true;
}

std::vector<EmeraldDreamFloorVO*> PrepareMainMediator::floors() const
{
    std::vector<EmeraldDreamFloorVO*> shown;
    for (int place = _window.start; place < _window.end; ++place) shown.push_back(_dream->floors[size_t(place)].get());
    return shown;
}

bool PrepareMainMediator::admitted()
{
    static constexpr int LEAST_LEVEL = 70;
    const LocalTime now = Clock::local(_time->date());
    // The level is tested before the time, so a player of level 60 outside the opening hours is
    // told about the level.
    const char* refusal = _player->expValue.level() < LEAST_LEVEL                   ? "70级开放挑战"
                          : !_dream->tblTemporary->isOpenTime(now.hour, now.minute) ? "非开放时间,不能挑战."
                                                                                    : nullptr;
    if (refusal) _flyWords->toast(refusal);
    return !refusal;
}

void PrepareMainMediator::fight(const EmeraldDreamFloorVO& floor)
{
    if (!admitted()) return report();
    // After 7 cleared floors the next is 8: floor 9 is refused with a hint at floor 8, while
    // floors 1 to 8 pass. The sum is made in 64 bits so that it cannot overflow.
    if (const int64_t next = int64_t(_dream->achiveLevel()) + 1; floor.floor > next)
        return _flyWords->toast(text("请先通关第", next, "层"));
    if (!_dream->team.skinId && _lineups->herosOf(_dream->team.heroes).empty()) {
        _flyWords->toast("当前阵容为空,请选择至少1名佣兵!");
        return report();
    }
    const Record order = Record::map({{"fightMode", floor.type},
                                      {"fightLevel", floor.floor},
                                      {"playerSkin", _dream->team.skinId},
                                      {"fightHeroes", _dream->team.cardList(HERO_PLACES)}});
    const auto resume = [this] {
        // The flag is lowered before the refill, so that changes arriving from now on refresh the
        // page again.
        _awaitsBattle = false;
        fill();
        report();
    };
    // If the fight does not start, nothing is marked as pending and the page goes on refreshing as
    // before.
    if (!_fights->start(GatewayReqSignal::TYPE_EMERALD_DREAM_GO_BATTLE, {order}, {this, resume})) return;
    _awaitsBattle = true;
    // The model keeps this pointer after the call, which works because the floor belongs to the
    // dream and not to the cell that was pressed.
    _model->battleFloorVO = &floor;
    _guide->doSignal(GuideCmdSignal::TYPE_GUIDE_ARROW_HIDE);
}

void PrepareMainMediator::sweep()
{
    if (!admitted()) return;
    if (!_dream->canSweep()) return _flyWords->toast("没有可扫荡的层");
    // Names the highest cleared floor as the level to sweep to. The outcome comes back later as
    // TYPE_SWEEP_RETURN.
    _requests->send(GatewayReqSignal::TYPE_EMERALD_DREAM_SAO_DANG, {_dream->row.type, _dream->achiveLevel()});
}

void PrepareMainMediator::report()
{
    _guide->doSignal(GuideCmdSignal::TYPE_GUIDE_ARROW_DO_NEXT);
}

}
