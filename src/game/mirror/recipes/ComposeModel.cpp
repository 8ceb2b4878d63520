/*
 * Works out which recipes the player can make, and how many times. ComposeModel builds the
 * ComposeVOs from the table rows at the first request and keeps them, so callers can hold on to
 * the pointers. A ComposeVO listens to the shared bag cells of its materials, while a single
 * listener in the model passes silver changes on. Both paths can lead to announce(), which
 * recounts before it signals, so that listeners read the new state.
 */
#include "game/mirror/recipes/ComposeModel.h"

#include "game/mirror/recipes/ComposeSignal.h"
#include "game/mirror/state/BagCells.h"
#include "game/mirror/state/MoneyVO.h"
#include "game/services/tables/TradeTables.h"

namespace game::recipes
{

ComposeVO::ComposeVO(const tables::TBLItemComposeVO& row, BagCells& cells, const MoneyVO& money, tables::StcItemSourceModel& sources)
    : tbl(&row), showItem(cells.getItemsByTypeId(row.showItemId)), _money(money)
{
    for (int slot = 1; slot <= SLOTS; ++slot) {
        // The table row counts materials from 1, _items from 0: slot 3 is kept in _items[2]. An id
        // below 1 gives a null cell, which the loops below skip.
        BagVO* cell = _items[size_t(slot - 1)] = cells.getItemsByTypeId(row.itemId[slot]);
        if (cell) cell->signal.add(this, &ComposeVO::onMaterial);
        _canQuickBuy[size_t(slot)] = bool(sources.getItemVO(row.itemId[slot]));
    }
    checkCanCompose();
}

void ComposeVO::checkCanCompose(bool notify)
{
    constexpr int ALWAYS_OFFERED[] = {810102, 810122, 810142, 810162}; // products whose materials always show a way to get more
    _canCompose = true;
    _offersMore.reset();
    for (int slot = 1; slot <= SLOTS; ++slot) {
        // With 2 held of 3 needed, the recipe can't be made, and this slot offers more only if its
        // material has a source entry.
        if (!item(slot) || item(slot)->itemCount() >= tbl->itemNum[slot]) continue;
        _canCompose = false;
        _offersMore[size_t(slot)] = _canQuickBuy[size_t(slot)];
    }
    if (std::ranges::count(ALWAYS_OFFERED, tbl->showItemId)) _offersMore.set();
    _rawCount = _canCompose ? count() : 0;
    if (notify) changed(_canCompose ? VOSignal::TYPE_COMPOSE_CAN_COMPOSE : VOSignal::TYPE_COMPOSE_NOT_COMPOSE);
}

double ComposeVO::count() const
{
    double most = std::numeric_limits<double>::max();
    const auto limit = [&](double has, int need) {
        // 7 held at 3 apiece allow 2, and 100 silver at a cost of 60 allows 1, so the result is 1.
        // A need of 0 sets no limit, and a negative balance counts as 0.
        if (need > 0) most = std::min(most, std::max(std::floor(has / need), 0.0));
    };
    for (int slot = 1; slot <= SLOTS; ++slot)
        if (item(slot)) limit(item(slot)->itemCount(), tbl->itemNum[slot]);
    limit(_money.sliverCoin(), tbl->needCoin);
    return most;
}

void ComposeVO::onMaterial(int code, const engine::Payload&)
{
    if (code == VOSignal::TYPE_ITEM_COUNT || code == VOSignal::TYPE_BAG_ITEM_CHANGE) announce();
}

void ComposeVO::announce()
{
    checkCanCompose(true);
    signal.dispatch(VOSignal::TYPE_ITEM_CHANGE);
}

void ComposeVO::silverChanged()
{
    // While materials are short the count stays 0 whatever the silver, so there is nothing to
    // announce.
    if (_canCompose && _rawCount != count()) announce();
}

void ComposeModel::initialize()
{
    _money->signal.add(this, [this](int code, const engine::Payload&) {
        if (code != VOSignal::TYPE_SLIVER_COIN) return;
        for (const auto& [id, recipe] : _recipes) recipe->silverChanged();
    });
}

void ComposeModel::build()
{
    if (!_recipes.empty()) return;
    for (const tables::TBLItemComposeVO& row : _rows->getAllItem())
        _recipes[row.id] = std::make_unique<ComposeVO>(row, *_cells, *_money, *_sources);
}

ComposeVO* ComposeModel::getComposeByID(int id)
{
    build();
    const auto found = _recipes.find(id);
    return found == _recipes.end() ? nullptr : found->second.get();
}

ComposeModel::Recipes ComposeModel::getAll()
{
    build();
    Recipes all;
    for (const auto& [id, recipe] : _recipes) all.push_back(recipe.get());
    return all;
}

ComposeModel::Recipes ComposeModel::getItemByPage(int tab, int totalQuality)
{
    Recipes page = getAll();
    std::erase_if(page, [&](const ComposeVO* r) { return r->tbl->tabs != tab || r->tbl->needTotalQuality > totalQuality; });
    return page;
}

ComposeModel::Recipes ComposeModel::getItemCanCompose(int tab, int totalQuality)
{
    Recipes page = getItemByPage(tab, totalQuality);
    // canCompose() ignores silver, so a recipe that stays here can still have a composeCount() of
    // 0.
    std::erase_if(page, [](const ComposeVO* recipe) { return !recipe->canCompose(); });
    return page;
}

void ComposeModel::composeSuccess()
{
    _signal->dispatch(ComposeSignal::TYPE_COMPOSE_SUCCESS);
}

}
