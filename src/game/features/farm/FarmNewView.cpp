/*
 * Builds the farm screen and switches it between a battle, with a running clock, and the search
 * for the next monster, with a countdown. Building ends with a signal on which the mediator hands
 * over the monster, the fighters and the clock; the parts then listen to their own slots, while
 * battleStart() and battleFinished() do the switching. Leaving the stage drops the parts, so each
 * opening has to supply them again.
 */
#include "game/features/farm/FarmNewView.h"

#include "engine/base/Text.h"
#include "game/mirror/battle/BattleRunning.h"
#include "game/mirror/battle/FarmVO.h"
#include "game/services/tables/InstanceTables.h"
#include "game/toolkit/ui/ControlFactory.h"

namespace game::farm
{

using namespace engine;

void FarmNewView::addToStage()
{
    build("farm");
    preloadTime = 1000;
    _flyLayer = make<Container>();
    _flyLayer->setName("fly");
    _flyLayer->setTouchable(false);
    // This control only marks where the monster's damage numbers start. Its place is converted to
    // stage coordinates first, and then it is removed.
    Control* numberPoint = get("hp_minus");
    _monster.emplace(*get("monsterInfo"), *_flyLayer, numberPoint->toStage({}));
    numberPoint->removeFromParent();
    _countDown.setBox(*get("countDown"), "number");
    _detail.emplace(*get("detail"), *get<Button>("btnGoLeft"), *get<Button>("btnGoRight"), signal);

    _chat.emplace(get<Button>("btn161043"));
    _chat->btn()->triggered.add(this, [this](Button&) { _chat->showDot(false); });
    press("btn161043", ViewSignal::TYPE_BTN_CHAT);
    press("btnReturn", ViewSignal::TYPE_BTN_CLOSE);
    press("btnChange", ViewSignal::TYPE_BTN_CHANGE);
    press("btnQF", ViewSignal::TYPE_BTN_QUICK);
    showSearch(false);
    get("effect1")->setVisible(false);
    // Comes last, because the mediator uses the monster and detail parts in answer to it.
    signal.dispatch(ViewSignal::TYPE_ADDED_TO_STAGE);
}

void FarmNewView::removeFromStage()
{
    _countDown.setDigital(nullptr);
    _monster.reset();
    // Also restarts the numbering in addFighter(), which derives the box from the size of this
    // list.
    _team.clear();
    _detail.reset();
    _chat.reset();
}

void FarmNewView::setMonster(battle::FarmVO& slot)
{
    _monster->setData(slot);
    showSearch(!slot.iEntity());
}

void FarmNewView::addFighter(battle::FarmVO& slot)
{
    // A fighter registers itself with its slot while being built, so it must not move afterwards;
    // a deque leaves its elements in place when it grows at the end.
    _team.emplace_back(*get(text("selfInfo.pos", _team.size() + 1)), *_flyLayer, slot);
}

void FarmNewView::setBattleTime(battle::BattleTimeVO& clock)
{
    _clock = &clock;
    _countDown.setDigital(_clock);
    clock.signal.add(this, [this](int, const Payload&) { countSearch(); });
    // Shows the countdown at once instead of at the next tick. setMonster() has to come earlier,
    // as it decides whether the search is visible.
    countSearch();
}

void FarmNewView::battleStart()
{
    _monster->init();
    for (FighterInfo& fighter : _team) fighter.init();
    _countDown.setDigital(_clock);
    write("countDownString", "");
    showSearch(false);
}

void FarmNewView::battleFinished()
{
    showSearch(true);
    _countDown.setDigital(nullptr);
}

void FarmNewView::showMap(const tables::TBLAreaDataVO& map)
{
    if (const std::string icon = map.icon; !icon.empty()) ui::ControlFactory::setPicture(*container(), "maps/" + icon);
}

void FarmNewView::showSearch(bool show)
{
    for (const char* part : {"search_bg", "search", "countDownString"}) get(part)->setVisible(show);
}

void FarmNewView::countSearch()
{
    // Counts only during a search, so a battle leaves the number alone.
    if (!get("countDownString")->visible()) return;
    // A reference into the shared clock: this method itself counts it down. From 2 the ticks show
    // (2), (1) and then nothing, and the value stays at 0.
    int& left = _clock->countDownTime;
    write("countDownString", left > 0 ? text("(", left, ")") : ""); // the search may take longer than expected
    if (left > 0) --left;
}

}
