#include "game/toolkit/widgets/RedDot.h"

#include "game/mirror/state/Flag.h"

namespace game::widgets
{

RedDot::RedDot()
{
    setTextureByIndex("commons/others/dot");
    setTouchable(false);
    setVisible(false);
}

void RedDot::follow(const Flag* flag)
{
    if (_flag) _flag->unfollow(this);
    _flag = flag;
    if (!flag) return setVisible(false);
    flag->follow(this, [this](bool on) { setVisible(on); });
}

}
