/*
 * Shows one region as a button and passes that region to the chooser's signal when pressed.
 * addToStage() must have built the controls before setRegion() gets a region; null hides the
 * button and makes a press do nothing.
 */
#include "game/login/RegionButton.h"

#include "game/core/HTMLFormatting.h"
#include "game/core/Mobile.h"
#include "game/login/RegionVO.h"
#include "game/ui/ControlFactory.h"

namespace game::login
{

void RegionButton::addToStage()
{
    build("chooseRegionComponent");
    auto* button = get<engine::Button>("region");
    button->setFormat(ui::ControlFactory::labelTextRendererFactory());
    button->triggered.add(this, [this](engine::Button&) {
        if (_region) _chooser.dispatch(ViewSignal::TYPE_SELECT_REGION, _region.get());
    });
}

void RegionButton::setRegion(const RegionVO* region)
{
    _region = region;
    setVisible(region);
    if (!region) return;
    get<engine::Button>("region")->setText(HTMLFormatting::spanNode(region->title, "f20_#e1e1e1_tal"));
    // New while less than TYPE_DALT has passed since the opening. This is worked out only here, so
    // the symbol stays until the next setRegion().
    const bool isNew = region->openDate + TYPE_DALT > Mobile::TIME;
    get("symbol1")->setVisible(isNew);
    get("symbol2")->setVisible(!isNew);
}

}
