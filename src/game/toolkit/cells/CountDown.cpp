/*
 * Draws a battle clock into three digit groups and redraws whenever the clock signals a change.
 * The box and the clock may be set in either order, as the second one to arrive triggers the
 * drawing.
 */
#include "game/toolkit/cells/CountDown.h"

#include "engine/base/Text.h"
#include "game/mirror/battle/BattleRunning.h"
#include "game/services/core/StringFormatting.h"
#include "game/toolkit/ui/CindralUIParser.h"
#include "game/toolkit/ui/ControlFactory.h"
#include "game/toolkit/ui/DigitalGroup.h"

namespace game::cells
{

using namespace engine;

void CountDown::setBox(Control& box, const std::string& name)
{
    _box = &box;
    for (int i = 0; i < 3; ++i) {
        auto* place = ui::CindralUIParser::get<Box>(&box, text(name, i + 1));
        // A layout may lack some of the controls; their entries in _digits stay unset and draw()
        // passes over them.
        if (!place) continue;
        ui::ControlFactory::disposeBackground(*place);
        place->setLayout({.kind = Layout::ROW, .align = Align::CENTRE, .valign = VAlign::MIDDLE});
        _digits[i] = place->make<ui::DigitalGroup>(22, 27);
    }
    if (_clock) draw();
}

void CountDown::setDigital(battle::BattleTimeVO* clock)
{
    // Leaves the old clock first, or its changes would go on triggering redraws of the new one.
    if (_clock) _clock->signal.remove(this, &CountDown::onClock);
    _clock = clock;
    if (!clock) return;
    clock->signal.add(this, &CountDown::onClock);
    draw();
}

void CountDown::showSelf(bool show)
{
    if (_box) _box->setVisible(show);
}

void CountDown::onClock(int code, const Payload&)
{
    if (code == VOSignal::TYPE_BATTLE_TIME_CHANGE) draw();
}

void CountDown::draw()
{
    const bool over = _clock->belowZero();
    const std::string seconds = StringFormatting::formatDigit(over ? 0 : _clock->second());
    // The first character of the seconds goes to the second group and the rest to the third, so
    // "07" becomes "0" and "7". A clock below zero gives 0 for both minutes and seconds.
    const std::string shown[] = {text(over ? 0 : _clock->minute()), seconds.substr(0, 1), seconds.substr(1)};
    for (size_t i = 0; i < 3; ++i)
        if (_digits[i]) _digits[i]->updateDigital(shown[i], ui::DigitalGroup::NONE, "num_force_");
}

}
