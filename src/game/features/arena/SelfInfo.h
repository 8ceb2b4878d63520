#pragma once
#include "game/features/arena/ArenaRow.h"
#include "game/toolkit/ui/TabBarGroup.h"

namespace game::player
{
class PlayerSkinDataVO;
}

namespace game::arena
{

class ArenaScreen;

// The block "selfInfo" of the 1v1 arena's screens: the player in the skin of the chosen lineup. Its tabs raise TYPE_TABBAR_CHANGE,
// its button TYPE_BTN_CHANGE.
class SelfInfo
{
public:
    explicit SelfInfo(ArenaScreen& screen) : _screen(screen) {}

    void build();
    Stance stance() const { return _tab.getSelected() == 0 ? ATTACK : DEFENCE; }
    void setStance(Stance stance) { _tab.setSelected(stance == ATTACK ? 0 : 1); }
    void updateRank(const std::string& name, int place);
    void setSkinInfo(player::PlayerSkinDataVO& skin, int64_t power);

private:
    ArenaScreen& _screen;
    ui::TabBarGroup _tab;
};

}
