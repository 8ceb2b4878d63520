/*
 * Turns what the player does on the bag's screen into calls on the bag, the panels and the server,
 * and brings changes of the bag and the player back to the screen. Button codes enter through
 * onView(), which deals with those of the screen itself and hands the rest to act() for the
 * selected item. Changes enter through onBag() and onPlayer(), and showItems() draws the cells in
 * the order that _places keeps. select() listens to the chosen cell, so its details are built anew
 * when it changes.
 */
#include "game/features/inventory/BagMediator.h"

#include "game/features/inventory/BagCapacityModel.h"
#include "game/mirror/bag/BagModel.h"
#include "game/mirror/bag/BagSignal.h"
#include "game/mirror/heroes/HeroVO.h"
#include "game/mirror/heroes/HerosModel.h"
#include "game/mirror/hints/GuideModel.h"
#include "game/mirror/player/PlayerVO.h"
#include "game/mirror/state/SettingVO.h"
#include "game/services/network/GatewayReqSignal.h"
#include "game/services/tables/TradeTables.h"
#include "game/toolkit/guide/GuideCmdSignal.h"
#include "game/toolkit/ui/FlyWordSignal.h"
#include "game/toolkit/ui/UILayerSignal.h"

namespace game::inventory
{

using namespace engine;
using network::GatewayReqSignal;
using S = ui::UILayerSignal;
using V = ViewSignal;

static constexpr int EQUIPMENT_TAB = 4, RUNE_TAB = 7; // indexes on the hero training screen

// Where a consumable is used: 1 with the heroes, 2 on the player's screen, 3 with the artifacts; 0 nowhere.
static int toUse(const BagVO& cell)
{
    const auto* item = dynamic_cast<const ItemConsumeVO*>(cell.item());
    return item ? item->source->toUse : 0;
}

void BagMediator::initialize()
{
    _signal->add(this, &BagMediator::onBag);
    _player->signal.add(this, &BagMediator::onPlayer);
    _player->money->signal.add(this, &BagMediator::onPlayer);
}

void BagMediator::onView(int code, const Payload& payload)
{
    switch (code) {
    case V::TYPE_ADDED_TO_STAGE:
        _places.reset(_bag->arrItems());
        showItems();
        view->showBagFull(_hints->bagFull);
        return view->updateDiamondsAndGold(*_player->money);
    case V::TYPE_TABBAR_CHANGE: return showItems();
    case V::TYPE_ITEM_TOUCH: return select(payload.as<BagVO>());
    case V::TYPE_BTN_PUT_IN_ORDER: return putInOrder();
    case V::TYPE_BTN_BUG_BAG: return _capacity->offer();
    case V::TYPE_BTN_COIN: return _panels->open(S::TYPE_SHOW_BUY_COIN);
    case V::TYPE_BTN_DIAMOND: return _panels->open(S::TYPE_SHOW_RECHARGE);
    case V::TYPE_BTN_START: view->showDecompose(_player->setting->objDecChecked); return guideNext();
    case V::TYPE_BTN_DECOMPOSE: decompose(payload); return guideNext();
    case V::TYPE_START_SHOW:
    case V::TYPE_CHECK_CHANGE:
    case V::TYPE_BTN_CLOSE_1: return guideNext();
    case V::TYPE_BTN_RETURN: {
        guide::GuideCmdSignal* const guide = _guide; // closing ends this mediator
        _panels->close(S::TYPE_SHOW_BAG);
        return guide->doSignal(guide::GuideCmdSignal::TYPE_GUIDE_ARROW_DO_NEXT);
    }
    default:
        // The remaining codes concern one item; without a selection they do nothing.
        if (_selected) act(code, *_selected);
    }
}

void BagMediator::guideNext()
{
    _guide->doSignal(guide::GuideCmdSignal::TYPE_GUIDE_ARROW_DO_NEXT);
}

void BagMediator::onBag(int code, const Payload& cell)
{
    if (code == VOSignal::TYPE_PLAYER_EQUIPMENT_REMOVE_ONE && cell.as<BagVO>() == _selected)
        _taps.add(0); // quick taps are not meant for the piece that is in its place now
    if (code == bag::BagSignal::TYPE_INIT_BAG) {
        _places.reset(_bag->arrItems());
        showItems();
    } else if (code == bag::BagSignal::TYPE_ADD_NEW_ITEM) {
        _places.add(*cell.as<BagVO>(), _bag->capacity());
        showItems();
    } else if (code == bag::BagSignal::TYPE_REMOVE_ITEM ||
               (code == VOSignal::TYPE_PLAYER_EQUIPMENT_REMOVE_ONE && cell.as<BagVO>()->empty())) {
        // The server sends no removal for a piece that is put on in an empty slot.
        _places.remove(cell.as<BagVO>()); // the other items stay where the player sees them
        // The grid is not drawn again here. The removed item's place is null now, and the gap
        // closes at the next showItems(), because ofTab() skips nulls.
        showCapacity();
    }
}

void BagMediator::onPlayer(int code, const Payload&)
{
    if (code == VOSignal::TYPE_BAG_COUNT) showItems();
    if (code == VOSignal::TYPE_SLIVER_COIN || code == VOSignal::TYPE_DIAMONDS) view->updateDiamondsAndGold(*_player->money);
}

void BagMediator::showItems()
{
    // The free cells are those of the whole bag, whatever the tab: with a capacity of 50 and 20
    // items, 5 of them on this tab, the view gets 5 items and 30 free cells.
    view->showItems(_places.ofTab(view->getShowIndex()), _places.freeOf(_bag->capacity()));
    showCapacity();
}

void BagMediator::showCapacity()
{
    view->showUseGrid(_bag->capacity(), _bag->useItemsCount());
}

void BagMediator::putInOrder()
{
    _bag->putInOrderAll();
    // Here the items are meant to move, so the places kept so far give way to the bag's new order.
    _places.reset(_bag->arrItems());
    select(nullptr);
    view->showFirstPage();
    showItems();
}

void BagMediator::select(BagVO* cell)
{
    // The listener leaves the old cell before it joins the new one, so selecting the same cell
    // again, as onSelected() does, does not leave two. A cell that no longer holds an item becomes
    // null, which clears the details.
    if (_selected) _selected->signal.remove(this, &BagMediator::onSelected);
    _selected = cell && cell->exist() ? cell : nullptr;
    if (_selected) _selected->signal.add(this, &BagMediator::onSelected);
    view->showDetails(_selected, _selected ? detailsOf(*_selected) : BagView::Details());
}

void BagMediator::onSelected(int, const Payload&)
{
    select(_selected);
}

BagView::Details BagMediator::detailsOf(const BagVO& cell) const
{
    using D = BagView::Details;
    constexpr const char *WHITE = "#ffffff", *GREEN = "#00ff00", *RED = "#ff0000";
    if (cell.type() == ItemType::ITEM_TYPE_HERO) return {D::HERO_ITEM};
    if (cell.type() == ItemType::ITEM_TYPE_RUNE) return {D::GO_USE};
    if (cell.type() == ItemType::ITEM_TYPE_PLAYER) {
        const int owner = cell.tbl->getProfession();
        // Profession 0 fits everyone; for another one the player needs a profession in use that
        // equals it.
        const bool fits = !owner || (_player->useProf() && owner == _player->useProf()->profession);
        const BagVO* worn = _player->worn(cell.item()->pos());
        // With nothing worn in that position the item is compared with itself, which gives white.
        // A score of 120 against a worn 100 gives green, 80 against 100 gives red.
        const int other = worn && worn->exist() ? worn->gearScore() : cell.gearScore();
        return {D::EQUIPMENT, false, fits ? WHITE : RED, other < cell.gearScore() ? GREEN : other > cell.gearScore() ? RED : WHITE};
    }
    if (!bag::BagModel::isUsable(cell)) return {toUse(cell) > 0 ? D::GO_USE : D::NONE};
    // Below the top level experience scrolls are not offered for use in bulk: 5 of them give false
    // for usesMany, 5 of another usable item give true.
    const bool oneByOne = cell.typeId() == ItemType::EXPERIENCE_SCROLL && _player->expValue.level() < EmpiricalValueVO::MAX_LEVEL;
    return {D::USE, cell.itemCount() >= 2 && !oneByOne};
}

void BagMediator::act(int code, BagVO& cell)
{
    switch (code) {
    case V::TYPE_BTN_WEAR:
        if (_player->useProf() && isMeant(int64_t(cell.itemId()))) _bag->wearEquipment(cell, _player->useProf()->profession);
        return;
    case V::TYPE_BTN_DECOMPOSE_1: return _bag->decomposeOne(cell);
    case V::TYPE_BTN_LOCK:
    case V::TYPE_BTN_UNLOCK:
        if (isMeant(code)) _bag->lockItem(cell, code == V::TYPE_BTN_LOCK);
        return;
    case V::TYPE_BTN_USE:
    case V::TYPE_BTN_BATCH_USE:
        if (_bag->hasRoomFor(1, "背包已满,请先整理")) _bag->useItem(cell, code == V::TYPE_BTN_BATCH_USE);
        return;
    case V::TYPE_BTN_USE_HERO: return useOnHero(cell);
    case V::TYPE_BTN_GOTO_USE: return goUse(cell);
    }
}

// A lock brings the button that opens it, and a piece that is put on brings the one that was worn. A double tap is not meant for these.
bool BagMediator::isMeant(int64_t target)
{
    // The tap is recorded before the question is asked, so a refused one counts as well. The
    // target is the item's id for wearing, and the button's code for a lock.
    _taps.add(target);
    return _taps.areFor(target);
}

void BagMediator::useOnHero(const BagVO& cell)
{
    heroes::HeroVO* hero = _player->heros->getOneHeroByItem(cell);
    if (!hero) return _flyWords->toast("未找到符合穿戴条件的佣兵");
    // The hero and the tab reach the training screen through the shared heroes model, so both are
    // set before the panel opens.
    _player->heros->heroCurrShow = hero;
    _player->heros->showTabbar = EQUIPMENT_TAB;
    _panels->open(S::TYPE_SHOW_HERO_TRAIN);
}

void BagMediator::goUse(const BagVO& cell)
{
    if (cell.type() == ItemType::ITEM_TYPE_RUNE) {
        _player->heros->showTabbar = RUNE_TAB;
        return _panels->open(S::TYPE_SHOW_HERO_TRAIN);
    }
    static constexpr S::Code PLACES[] = {S::TYPE_SHOW_HEROS, S::TYPE_SHOW_PLAYER, S::TYPE_SHOW_ARTIFACT};
    // The numbers start at 1: place 2 opens PLACES[1], the player's screen. 0 and numbers above 3
    // open nothing.
    if (const int place = toUse(cell); place >= 1 && place <= std::ssize(PLACES)) _panels->open(PLACES[place - 1]);
}

void BagMediator::decompose(const Record& ticks)
{
    static constexpr struct {
        int kind, quality, otherQuality;
    } BOXES[] = {{ItemType::ITEM_TYPE_PLAYER, 1, 2}, {ItemType::ITEM_TYPE_PLAYER, 3, 4}, {ItemType::ITEM_TYPE_PLAYER, 5, 6},
                 {ItemType::ITEM_TYPE_HERO, 1, 2},   {ItemType::ITEM_TYPE_HERO, 3, 4},   {ItemType::ITEM_TYPE_HERO, 5, -1}};
    // The ticks must come in the order of BOXES and number at least six, since at() throws on a
    // shorter list. With the first and the last ticked, the bag is asked for player items of
    // qualities 1 and 2, then for hero items of quality 5, where -1 fills the second place.
    std::vector<bool> ticked;
    for (const Record& tick : ticks.items()) ticked.push_back(tick.truth());
    _player->setting->updateDecChecked(ticked);
    _requests->send(GatewayReqSignal::TYPE_SAVE_SETTING, {_player->setting->toString()});
    for (size_t i = 0; const auto& box : BOXES)
        if (ticked.at(i++)) _bag->decomposeItem(box.kind, box.quality, box.otherQuality);
}

}
