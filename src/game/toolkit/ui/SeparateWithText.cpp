/*
 * Lays out a caption between two rules and gives both rules the same length, taken from the width
 * the caption leaves.
 */
#include "game/toolkit/ui/SeparateWithText.h"

#include "engine/controls/Label.h"
#include "game/services/core/HTMLFormatting.h"
#include "game/toolkit/ui/ControlFactory.h"

namespace game::ui
{

using namespace engine;

SeparateWithText::SeparateWithText(const std::string& caption)
{
    setLayout({.kind = Layout::ROW, .gap = 2, .align = Align::CENTRE, .valign = VAlign::MIDDLE});
    _left = add(ControlFactory::horizontalSeparate());
    _caption = add(ControlFactory::labelFactory(HTMLFormatting::spanNode(caption, "f14_#ffffff_fwb")));
    _right = add(ControlFactory::horizontalSeparate());
}

void SeparateWithText::arrange()
{
    // Width 300 with a caption of 101 gives rules of 99; a caption wider than the box gives 0, not
    // a negative length.
    const float length = std::max(0.f, std::floor((width() - _caption->width()) / 2));
    _left->setWidth(length);
    _right->setWidth(length);
    Box::arrange();
}

}
