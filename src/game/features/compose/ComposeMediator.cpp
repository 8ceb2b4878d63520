/*
 * Turns the view's choices of tab, filter, recipe and count into a recipe list or a compose
 * request. The list is read anew when the screen appears, when a choice of tab or filter changes
 * and when the heroes' total quality changes; a change of silver is passed on without a new list.
 */
#include "game/features/compose/ComposeMediator.h"

#include "game/mirror/bag/sendCompose.h"
#include "game/mirror/heroes/HerosModel.h"
#include "game/mirror/recipes/ComposeModel.h"
#include "game/mirror/recipes/ComposeSignal.h"
#include "game/mirror/state/MoneyVO.h"
#include "game/toolkit/ui/FlyWordSignal.h"
#include "game/toolkit/ui/UILayerSignal.h"

namespace game::compose
{

using namespace engine;

void ComposeMediator::initialize()
{
    _signal->add(this, [this](int, const Payload&) { view->composeSuccess(); });
    _herosSignal->add(this, [this](int code, const Payload&) {
        if (code == heroes::HerosSignal::TYPE_TOTAL_QUALITY_CHANGE) reload();
    });
    _money->signal.add(this, [this](int code, const Payload&) {
        if (code == VOSignal::TYPE_SLIVER_COIN) view->showSilver(_money->sliverCoin());
    });
}

void ComposeMediator::onView(int code, const Payload&)
{
    switch (code) {
    case ViewSignal::TYPE_ADDED_TO_STAGE: view->showSilver(_money->sliverCoin()); return reload();
    case ViewSignal::TYPE_TABBAR_CHANGE:
    case ViewSignal::TYPE_CHECK_CHANGE: return reload();
    case ViewSignal::TYPE_BTN_CLOSE: return _panels->close(ui::UILayerSignal::TYPE_SHOW_COMPOSE);
    case ViewSignal::TYPE_BTN_COMPOSE:
        // currVO is null until a recipe has been chosen, as when the first list was empty.
        if (view->currVO()) compose(*view->currVO(), view->count());
    }
}

void ComposeMediator::reload()
{
    // Tabs count from 0 in the view and from 1 in the model, so the first tab asks for 1.
    const int tab = view->getShowTabs() + 1, quality = Record(_heroes->totalQuality()).integer();
    view->showList(view->showOnlyCanCompose() ? _model->getItemCanCompose(tab, quality) : _model->getItemByPage(tab, quality));
}

void ComposeMediator::compose(const recipes::ComposeVO& recipe, int count)
{
    if (!recipe.canCompose()) return _flyWords->toast("材料不足,无法合成");
    bag::sendCompose(recipe, count);
}

}
