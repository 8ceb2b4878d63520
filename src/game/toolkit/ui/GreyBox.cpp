/*
 * Wraps a control in a box that draws its content without colour while grey is set.
 */
#include "game/toolkit/ui/GreyBox.h"

#include "engine/display/Painter.h"

namespace game::ui
{

using namespace engine;

GreyBox* GreyBox::around(Control& control)
{
    Container& parent = *control.parent();
    // The box goes in while the control is still a child of the parent, as the control marks its
    // place in the order.
    auto* box = parent.addBeneath(std::make_unique<GreyBox>(), &control);
    box->move(control.x(), control.y());
    box->add(parent.take(&control))->move(0, 0);
    return box;
}

void GreyBox::setGrey(bool grey)
{
    if (std::exchange(_grey, grey) != grey) changed();
}

void GreyBox::drawContent(Painter& painter, const Look& look)
{
    // The look is const, so the saturation is changed in a copy.
    Look own = look;
    if (_grey) own.saturation = 0;
    Box::drawContent(painter, own);
}

}
