/*
 * Turns the rune page's signals into requests to the server and opens its popups from the bag and
 * the recipes. onView is the entry for touches: a slot's number leads to a detail or a choice, a
 * bag cell to equip, a recipe to compose. equip and takeOff note the attribute changes before they
 * send, and flyWhenGranted shows them with the answer. Signals from the bag and the recipes,
 * joined in initialize, refresh a popup that is still open.
 */
#include "game/features/herogear/HerosTrainRuneMediator.h"

#include "game/features/herogear/Runes.h"
#include "game/mirror/bag/BagModel.h"
#include "game/mirror/bag/sendCompose.h"
#include "game/mirror/recipes/ComposeModel.h"
#include "game/services/core/HTMLFormatting.h"
#include "game/services/core/QuickBuySignal.h"
#include "game/services/tables/TradeTables.h"
#include "game/toolkit/ui/FlyWordModel.h"

namespace game::herogear
{

using namespace engine;
using heroes::HeroVO;
using heroes::RuneVO;
using network::GatewayReqSignal;
using recipes::ComposeVO;

static constexpr int RECIPE_TAB = 98, TOTAL_QUALITY = 1000; // passed in place of the heroes' total quality, so that it rules out no rune
static constexpr const char* NO_ROOM = "背包空位不足，请先整理。";

// The item that is offered for sale when the bag has no rune for a slot: slot 1 gives 911001, slot
// 8 gives 918001.
static int firstRuneOf(int pos)
{
    return 910001 + 1000 * pos;
}

// A change as a coloured line, red for "-" and green for any other sign. A rune without a first
// attribute gives an empty string. wornRune may pass in an empty row, and runeText still reads
// through it, so an empty RuneRow has to stay readable.
static std::string changeLine(RuneRow rune, const char* sign)
{
    const std::string change = runeText(rune, sign);
    return change.empty() ? "" : HTMLFormatting::spanNode(change, *sign == '-' ? "f14_#ff0000_fwb" : "f14_#00ff00_fwb");
}

void HerosTrainRuneMediator::initialize()
{
    HeroPageMediator::initialize();
    for (ComposeVO* recipe : _recipes->getItemByPage(RECIPE_TAB, TOTAL_QUALITY))
        recipe->signal.add(this, &HerosTrainRuneMediator::onRecipe);
    // A choice that opened empty is opened again once the bag has a rune for its slot. offer then
    // sets _slotWithoutRunes back to 0, so later changes of the bag leave the filled list alone.
    _bag->runeItem().signal.add(this, [this](int, const Payload&) {
        if (_slotWithoutRunes && view->replaceShow() && !_bag->getRunesByPos(_slotWithoutRunes).empty()) offer(_slotWithoutRunes);
    });
}

void HerosTrainRuneMediator::onView(int code, const Payload& payload, HeroVO& hero)
{
    // The number counts just for the codes that carry a slot. Those that carry a cell or a recipe
    // read the payload in their own case.
    const int pos = payload.integer();
    switch (code) {
    case ViewSignal::TYPE_RUNE_SHOW_INFO:
        if (const RuneVO* slot = runeSlot(hero, pos)) view->showDetail(pos, slot->bagvo);
        break;
    case ViewSignal::TYPE_RUNE_SHOW_EQUIP:
    case ViewSignal::TYPE_BTN_REPLACE: offer(pos); break;
    case ViewSignal::TYPE_RUNE_EQUIP:
        view->closePopup();
        equip(hero, {payload.as<BagVO>()});
        break;
    case ViewSignal::TYPE_BTN_DOWN:
        view->closePopup();
        takeOff(hero, {pos});
        break;
    case ViewSignal::TYPE_BTN_BUY: _quickBuy->offer(firstRuneOf(pos)); break;
    case ViewSignal::TYPE_BTN_EQUIP_ALL: equipAll(hero); break;
    case ViewSignal::TYPE_BTN_DOWN_ALL: takeOffAll(hero); break;
    case ViewSignal::TYPE_BTN_COMPOSE: openCompose(); break;
    case ViewSignal::TYPE_BTN_MIX: compose(*payload.as<ComposeVO>(), 1); break;
    case ViewSignal::TYPE_BTN_MIX_TEN: compose(*payload.as<ComposeVO>(), 10); break;
    case ViewSignal::TYPE_BTN_MIX_ALL: compose(*payload.as<ComposeVO>(), std::numeric_limits<int>::max()); break;
    }
}

// Remembers the slot if its list is empty, so that the listener in initialize can fill it later. A
// list with runes clears an earlier slot.
void HerosTrainRuneMediator::offer(int pos)
{
    const std::vector<BagVO*> runes = _bag->getRunesByPos(pos);
    _slotWithoutRunes = runes.empty() ? pos : 0;
    view->showReplace(pos, runes);
}

void HerosTrainRuneMediator::equip(const HeroVO& hero, const std::vector<BagVO*>& cells)
{
    std::vector<Record> ids;
    std::vector<std::string> changes;
    // The request names the runes but no slots. The slot that each one goes to is its row's
    // useFor, and the rune worn there now supplies the "-" line.
    for (const BagVO* cell : cells) {
        const RuneRow rune = runeOf(cell);
        ids.emplace_back(cell->typeId());
        changes.push_back(changeLine(wornRune(hero, rune->useFor), "-"));
        changes.push_back(changeLine(rune, "+"));
    }
    _requests->send(GatewayReqSignal::TYPE_HERO_EQUIP_UP_RUNE, {hero.heroCardId(), Record::list(ids)}, flyWhenGranted(changes));
}

// Collects at most one cell for each slot, taking the level of the worn rune as the mark to beat,
// or 0 if the slot is unknown, and sends them in a single request.
void HerosTrainRuneMediator::equipAll(const HeroVO& hero)
{
    std::vector<BagVO*> better;
    int replaced = 0;
    for (int pos = 1; pos <= RuneVO::SLOTS; ++pos) {
        const RuneVO* slot = runeSlot(hero, pos);
        if (BagVO* cell = _bag->getRuneByPosAndLevel(pos, slot ? slot->level() : 0)) {
            better.push_back(cell);
            // Counts the runes that have to come off. If slots 1 and 2 both get a better rune and
            // slot 2 was empty, two cells are sent but room is asked for one.
            replaced += slot && slot->id();
        }
    }
    // With no rune to come off, the room is not checked. Without enough room nothing is sent, and
    // stepDone is not reached either.
    if (replaced && !_bag->hasRoomFor(replaced, NO_ROOM)) return;
    if (better.empty())
        _flyWords->toast("无可更换的高级符文。");
    else
        equip(hero, better);
    // Reached after the toast as well, so the step also counts as done when there was nothing
    // better to put in.
    stepDone();
}

void HerosTrainRuneMediator::takeOff(const HeroVO& hero, const std::vector<int>& slots)
{
    std::vector<std::string> changes;
    // wornRune reads the slots as they are now, so this has to come before the request.
    for (const int pos : slots) changes.push_back(changeLine(wornRune(hero, pos), "-"));
    _requests->send(GatewayReqSignal::TYPE_HERO_EQUIP_DOWN_RUNE,
                    {hero.heroCardId(), Record::list(std::vector<Record>(slots.begin(), slots.end()))}, flyWhenGranted(changes));
}

void HerosTrainRuneMediator::takeOffAll(const HeroVO& hero)
{
    // Holds the slots' own numbers, not their indexes, because takeOff sends them and looks them
    // up from 1.
    std::vector<int> worn;
    for (const auto& slot : hero.runes)
        if (slot->id()) worn.push_back(slot->pos);
    if (worn.empty()) return _flyWords->toast("当前无可卸下的符文。");
    // One free cell is asked for each rune, so the runes come off together or not at all.
    if (_bag->hasRoomFor(int(worn.size()), NO_ROOM)) takeOff(hero, worn);
}

// The lines are made when the request is sent: when the reply comes, a push may have changed the slots.
GatewayReqSignal::Answer HerosTrainRuneMediator::flyWhenGranted(std::vector<std::string> changes)
{
    // The answer belongs to the model of the lines and captures nothing of this mediator, so it
    // doesn't touch a page that was closed in the meantime.
    return {_lines.get(), [lines = _lines.get(), changes = std::move(changes)](const Record&) {
                for (const std::string& change : changes) lines->flyWord(change);
            }};
}

void HerosTrainRuneMediator::openCompose()
{
    auto possible = _recipes->getItemCanCompose(RECIPE_TAB, TOTAL_QUALITY);
    if (possible.empty()) return _flyWords->toast("当前无可合成的符文。");
    view->showCompsoe(std::move(possible));
}

// Refills the open popup when a recipe becomes possible or stops being so. Unlike openCompose it
// accepts an empty list, so the popup stays open when the last recipe goes.
void HerosTrainRuneMediator::onRecipe(int code, const Payload&)
{
    if (view->composeShow() && (code == VOSignal::TYPE_COMPOSE_CAN_COMPOSE || code == VOSignal::TYPE_COMPOSE_NOT_COMPOSE))
        view->showCompsoe(_recipes->getItemCanCompose(RECIPE_TAB, TOTAL_QUALITY));
}

// `most` must be at least 1, as std::clamp needs its lower bound not to exceed the upper one.
void HerosTrainRuneMediator::compose(const ComposeVO& recipe, double most)
{
    _taps.add(recipe.tbl->id);
    if (!_taps.areFor(recipe.tbl->id)) return;
    if (!recipe.canCompose()) return _flyWords->toast("材料不足,无法合成");
    // A raw count of 25 gives 1, 10 or 25 for the three buttons. The largest int fits a double
    // exactly, so the cast can't overflow.
    bag::sendCompose(recipe, int(std::clamp(recipe.rawCount(), 1., most)));
}

}
