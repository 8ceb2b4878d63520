/*
 * Puts a head into each position control that the layout has and shows one soldier in each.
 * setBox() comes first, as updateSoldier() skips cells that have no head.
 */
#include "game/toolkit/widgets/BattleTeam.h"

#include "engine/base/Text.h"
#include "game/toolkit/cells/HeadCell.h"
#include "game/toolkit/ui/ControlFactory.h"

namespace game::widgets
{

void BattleTeam::setBox(engine::Control& box)
{
    for (size_t i = 0; i < _cells.size(); ++i) {
        engine::Control* place = ui::CindralUIParser::getControlByName(&box, engine::text("pos", i + 1));
        if (!place) continue;
        ui::ControlFactory::disposeBackground(*place);
        _cells[i] = place->make<cells::HeadCell2>();
        // A place 120 wide scales a head of 80 by 1.5. The inner limit of 1 prevents a division by
        // zero.
        _cells[i]->setScale(std::max(1.f, place->width() / std::max(_cells[i]->width(), 1.f))); // in a smaller box it keeps its own size
    }
    updateSoldier({});
}

void BattleTeam::updateSoldier(const Soldiers& soldiers)
{
    for (size_t i = 0; i < _cells.size(); ++i)
        if (_cells[i]) _cells[i]->updateSoldier(i < soldiers.size() ? soldiers[i] : nullptr);
}

}
