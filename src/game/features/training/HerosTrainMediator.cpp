/*
 * Links the training panel to the shared HerosModel, whose heroCurrShow says which hero is
 * trained. initialize() makes sure that one is chosen if possible, onView() hands it to the view
 * once that is built, and step() changes it on the arrows. The view is told to follow only after
 * the model has changed.
 */
#include "game/features/training/HerosTrainMediator.h"

#include "game/mirror/heroes/HeroVO.h"
#include "game/mirror/heroes/HerosModel.h"
#include "game/toolkit/guide/GuideCmdSignal.h"
#include "game/toolkit/ui/UILayerSignal.h"

namespace game::training
{

using heroes::HerosModel;
using heroes::HerosSignal;

static constexpr int DONE = guide::GuideCmdSignal::TYPE_GUIDE_ARROW_DO_NEXT;

void HerosTrainMediator::initialize()
{
    heroes::HeroVO* first = _heroes->initHeroSummoned();
    if (!_heroes->heroCurrShow) _heroes->heroCurrShow = first;
}

// The hero list shows again here and not at the close button, as a shop that opens closes this screen too.
void HerosTrainMediator::destroy()
{
    _signal->dispatch(HerosSignal::TYPE_SHOW_HEROS_LIST);
}

void HerosTrainMediator::onView(int code, const engine::Payload&)
{
    switch (code) {
    case ViewSignal::TYPE_ADDED_TO_STAGE:
        // The wanted tab counts for one opening only: taking it leaves -1 behind, with which
        // changeTabbar() falls back to the first tab.
        view->changeTabbar(std::exchange(_heroes->showTabbar, -1));
        if (_heroes->heroCurrShow) view->follow(*_heroes->heroCurrShow);
        break;
    case ViewSignal::TYPE_START_SHOW:
        _guide->doSignal(DONE);
        _signal->dispatch(HerosSignal::TYPE_HIDE_HEROS_LIST);
        break;
    case ViewSignal::TYPE_BTN_ARROW_LEFT: step(HerosModel::PREVIOUS); break;
    case ViewSignal::TYPE_BTN_ARROW_RIGHT: step(HerosModel::NEXT); break;
    // Closing also counts as a step of the tutorial, hence the fall into the next case.
    case ViewSignal::TYPE_BTN_CLOSE: _panels->close(ui::UILayerSignal::TYPE_SHOW_HERO_TRAIN); [[fallthrough]];
    case ViewSignal::TYPE_TABBAR_CHANGE: _guide->doSignal(DONE); break;
    }
}

void HerosTrainMediator::step(int direction)
{
    // On false nothing is redrawn and the tutorial does not advance.
    if (!_heroes->showAnother(direction)) return;
    view->follow(*_heroes->heroCurrShow);
    _guide->doSignal(DONE);
}

}
