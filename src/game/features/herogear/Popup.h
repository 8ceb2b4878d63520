#pragma once
#include "engine/display/Image.h"
#include "game/toolkit/ui/UIView.h"

namespace game::herogear
{

// Base of the dialogs that a tab opens over the whole stage. Each is made for one opening.
class Popup : public ui::UIView
{
protected:
    Popup(const char* layout, float darkness)
    {
        keepContent();
        buildDialog(layout);
        setBackground(engine::shade(darkness));
        press("btnClose", ViewSignal::TYPE_BTN_CLOSE);
    }
};

}
