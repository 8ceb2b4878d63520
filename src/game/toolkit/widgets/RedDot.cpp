#include "game/toolkit/widgets/RedDot.h"

#include "game/mirror/state/Flag.h"
#include "game/toolkit/ui/ControlFactory.h"

namespace game::widgets
{

RedDot* RedDot::on(engine::Control& button)
{
    auto* box = dynamic_cast<Control*>(button.child("dot"));
    if (!box) {
        box = button.make<Control>();
        box->setVisible(false);
    }
    ui::ControlFactory::disposeBackground(*box);
    auto* dot = box->make<RedDot>();
    dot->setSize(box->width(), box->height());
    return dot;
}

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
