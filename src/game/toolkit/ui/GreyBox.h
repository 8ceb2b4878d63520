#pragma once
#include "engine/controls/Box.h"

namespace game::ui
{

// A box that can take the colour out of all that it shows.
class GreyBox : public engine::Box
{
public:
    static GreyBox* around(engine::Control& control); // puts a box around the control, which stays where it is

    bool grey() const { return _grey; }
    void setGrey(bool grey);

protected:
    void drawContent(engine::Painter& painter, const engine::Look& look) override;

private:
    bool _grey = false;
};

}
