/*
 * Shows one server as a button with one of two badges, and reports a tap to the chooser's signal
 * instead of its own. It can be given another server at any time after it is built.
 */
#include "game/app/login/RegionButton.h"

#include "game/app/login/RegionVO.h"
#include "game/services/core/HTMLFormatting.h"
#include "game/services/core/Mobile.h"
#include "game/toolkit/ui/ControlFactory.h"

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
    // An unknown opening day is 0, so its week ended in 1970 and the server does not count as new.
    const bool isNew = region->openDate + TYPE_DALT > Mobile::TIME;
    get("symbol1")->setVisible(isNew);
    get("symbol2")->setVisible(!isNew);
}

}
