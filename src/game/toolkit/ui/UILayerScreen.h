#pragma once
#include "game/toolkit/ui/UIView.h"

namespace game::ui
{

// Base of all that fills the stage: panels, their pages, overlays, and the screens before the game. A panel's object is made once; its
// controls are built anew at each showing.
class UILayerScreen : public UIView
{
public:
    UILayerScreen();

    int preloadTime = 1000; // milliseconds that the preload overlay covers it as it opens

    virtual void show(bool visible); // true: also dispatches TYPE_START_SHOW

    // For the tutorial: finds a control in the view whose layout document is `uiName`. The condition "TheLastOne" looks from the last child
    // to the first. A screen overrides it if its targets are found in another way.
    virtual engine::Control* getControlByName(std::string_view uiName, std::string_view ctrlName, std::string_view condition);
    virtual void adjustForm(std::string_view /*ctrlName*/, engine::Control&) {} // brings the control into view
};

struct UtilityFuns {
    // The root itself if it has the name, else the control below it; null if that is hidden or disabled. A single name is found at any
    // depth, a dotted path level by level.
    static engine::Control* getChildControl(engine::Control* root, std::string_view path, std::string_view condition = {});
};

}
