/*
 * Draws ranks and powers as digit widgets and fills tab bars for the arena screens. widget()
 * returns the one already in a box, so repeated updates do not stack copies.
 */
#include "game/features/arena/ArenaScreen.h"

#include "game/toolkit/ui/DigitalGroup.h"
#include "game/toolkit/ui/TabBarGroup.h"

namespace game::arena
{

void ArenaScreen::showPlace(const std::string& block, int place)
{
    get(block)->setVisible(place > 0);
    drawPlace(block + ".value", place);
}

void ArenaScreen::drawPlace(const std::string& box, int place)
{
    get(box)->setVisible(place > 0);
    if (place > 0) widget<ui::DigitalGroup>(box, 18.f, 24.f)->start(place, "num_11_");
}

void ArenaScreen::showPower(const std::string& block, int64_t power)
{
    // A negative power is drawn as 0.
    widget<ui::DigitalGroup>(block + ".value", 16.f, 21.f)->start(double(std::max<int64_t>(power, 0)));
}

void ArenaScreen::makeTabs(ui::TabBarGroup& tabs, std::initializer_list<std::pair<const char*, int>> buttonsAndCodes)
{
    tabs.clearAll();
    for (const auto& [button, code] : buttonsAndCodes) {
        tabs.addButton(get<engine::Button>(button));
        press(button, code);
    }
    // Comes last, as the tabs exist only once the loop has added them.
    tabs.setSelected(0);
}

}
