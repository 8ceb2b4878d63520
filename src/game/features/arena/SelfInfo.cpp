/*
 * Fills the player's block on the 1v1 screens through the helpers of the screen that owns it.
 * build() has to run first, as it makes the tabs from which stance() reads the chosen lineup.
 */
#include "game/features/arena/SelfInfo.h"

#include "game/features/arena/ArenaScreen.h"
#include "game/toolkit/widgets/PlayerSkinFrame.h"

namespace game::arena
{

// The order of the tabs matters: stance() and setStance() take index 0 for attack and 1 for
// defence.
void SelfInfo::build()
{
    // The tab of the attack is the one named "tab_def".
    _screen.makeTabs(_tab, {{"tab_def", ViewSignal::TYPE_TABBAR_CHANGE}, {"tab_att", ViewSignal::TYPE_TABBAR_CHANGE}});
    _screen.press("selfInfo.btnChange", ViewSignal::TYPE_BTN_CHANGE);
}

void SelfInfo::updateRank(const std::string& name, int place)
{
    _screen.write("selfInfo.playerName", name);
    _screen.showPlace("selfInfo.scr", place);
    if (_screen.has("selfInfo.norank")) _screen.get("selfInfo.norank")->setVisible(place < 1);
}

void SelfInfo::setSkinInfo(player::PlayerSkinDataVO& skin, int64_t power)
{
    auto* card = _screen.widget<widgets::PlayerSkinFrame>("selfInfo.playerSkin");
    card->canFlip = false;
    card->updateData(&skin);
    _screen.showPower("selfInfo.power", power);
}

}
