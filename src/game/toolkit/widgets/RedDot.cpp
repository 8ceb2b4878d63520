/*
 * Switches a box on and off with a flag: follow() hands the flag a callback that calls show().
 */
#include "game/toolkit/widgets/RedDot.h"

#include "game/mirror/state/Flag.h"
#include "game/toolkit/ui/CindralUIParser.h"
#include "game/toolkit/ui/ControlFactory.h"

namespace game::widgets
{

RedDot* RedDot::in(Control& box)
{
    if (!box.background()) ui::ControlFactory::setPicture(box, "commons/others/dot");
    box.setTouchable(false);
    return box.make<RedDot>(&box);
}

RedDot* RedDot::on(Control& button)
{
    Control* box = ui::CindralUIParser::getControlByName(&button, "dot");
    // Without a box there is still a RedDot, so callers can follow a flag without a null check.
    return box ? in(*box) : button.make<RedDot>(nullptr);
}

RedDot::RedDot(Control* box) : _box(box)
{
    show(false);
}

void RedDot::show(bool on)
{
    if (_box) _box->setVisible(on);
}

void RedDot::follow(const Flag* flag)
{
    // The former flag must be left first, or its changes would still switch the dot.
    if (_flag) _flag->unfollow(this);
    _flag = flag;
    if (!flag) return show(false);
    flag->follow(this, [this](bool on) { show(on); });
}

}
