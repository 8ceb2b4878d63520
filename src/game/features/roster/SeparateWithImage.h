#pragma once
#include "engine/controls/Box.h"
#include "game/toolkit/ui/AsyncImage.h"
#include "game/toolkit/ui/ControlFactory.h"

namespace game::roster
{

// The band above a group of heroes, with a word in its middle.
class SeparateWithImage : public engine::Box
{
public:
    SeparateWithImage()
    {
        setTouchable(false);
        setLayout({.kind = engine::Layout::ROW, .align = engine::Align::CENTRE, .valign = engine::VAlign::MIDDLE});
        setMinSize(0, 40); // until its images have loaded
        ui::ControlFactory::setPicture(*this, "commons/others/temp007");
    }
    ui::AsyncImage* const word = make<ui::AsyncImage>();
};

}
