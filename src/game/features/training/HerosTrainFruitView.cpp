/*
 * Builds the fruit tab and fills its list with a cell for each fruit of the shown hero. showHero()
 * replaces the cells, while the "batch" toggle and heroChanged() only run chooseButtons() over
 * those already there. Every cell is given the page's signal to dispatch on.
 */
#include "game/features/training/HerosTrainFruitView.h"

#include "engine/controls/ScrollBar.h"
#include "engine/controls/ScrollContainer.h"
#include "engine/controls/ToggleButton.h"
#include "game/features/training/FruitCell.h"
#include "game/mirror/heroes/HeroVO.h"
#include "game/toolkit/ui/ControlFactory.h"

namespace game::training
{

using namespace engine;

void HerosTrainFruitView::addToStage()
{
    buildPage("uihero_fruit", "value", 57);
    _list = place("fruitFrame", ui::ControlFactory::scrollContainer());
    _list->setLayout({.kind = Layout::TILED_ROWS, .gap = 10, .rowGap = 8, .perLine = 2});
    _list->setElastic(false);
    _list->setDraggable(false); // otherwise the list would scroll under a finger that holds a button
    _list->setBarMaker([](bool) { return ui::ControlFactory::scrollBar(); });
    _list->setBars(ScrollContainer::NO_BARS, ScrollContainer::FIXED);
    get<ToggleButton>("batch")->selectionChanged.add(this, [this](ToggleButton&) { chooseButtons(); });
    signal.dispatch(ViewSignal::TYPE_ADDED_TO_STAGE);
}

void HerosTrainFruitView::showHero(heroes::HeroVO& hero)
{
    _list->removeAll();
    for (const auto& fruit : hero.devilFruitItem) _list->make<FruitCell>(signal, *fruit, hero);
    // The new cells do not know the toggle's state yet.
    chooseButtons();
}

void HerosTrainFruitView::heroChanged(heroes::HeroVO&, int code)
{
    // A new value or quality keeps the same fruits, so the cells stay and only choose their
    // buttons again.
    if (code == VOSignal::TYPE_DEVIL_FRUIT_VALUE_CHANGED || code == VOSignal::TYPE_HERO_QUALITY_CHANGE) chooseButtons();
}

void HerosTrainFruitView::chooseButtons()
{
    // The static_cast below holds because showHero() puts nothing but FruitCells into the list.
    for (size_t i = 0; i < _list->count(); ++i)
        static_cast<FruitCell*>(_list->child(i))->showBtnTen(get<ToggleButton>("batch")->selected());
}

}
