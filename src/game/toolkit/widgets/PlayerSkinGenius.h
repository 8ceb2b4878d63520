/*
 * Shows an icon from "skills/" by its bare name; an empty name clears the picture, so a reused
 * control keeps no former icon.
 */
#pragma once
#include "game/toolkit/ui/AsyncImage.h"

namespace game::widgets
{

// The icon of a talent: place<PlayerSkinGenius>("genius1")->setIcon(row->icon1)
class PlayerSkinGenius : public ui::AsyncImage
{
public:
    void setIcon(const std::string& icon)
    {
        if (icon.empty())
            clearShow();
        else
            setTextureByIndex("skills/" + icon + ".png");
    }
};

}
