#pragma once
#include "game/toolkit/ui/UIView.h"

namespace game
{
class Flag;
}
namespace game::player
{
class PlayerSkinDataVO;
}
namespace game::widgets
{
class RedDot;
}

namespace game::character
{

// One skin in the list: its head, dim unless it is the one shown, a mark if it is worn, and its red dot.
class SkinListCell : public ui::UIView
{
public:
    SkinListCell();

    player::PlayerSkinDataVO* vo() const { return _vo.get(); }
    void updateData(player::PlayerSkinDataVO* skin, const Flag* canRise); // null hides the cell
    void updateMarks(const player::PlayerSkinDataVO* shown, int wornId);

private:
    engine::Weak<player::PlayerSkinDataVO> _vo;
    widgets::RedDot* _dot;
};

}
