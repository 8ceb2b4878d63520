#pragma once
#include "game/toolkit/ui/UIView.h"

namespace game::ui
{

// Base of every screen: fills the stage, and is shown and closed by the panel host. It is made once; each showing builds it anew.
class UILayerScreen : public UIView
{
public:
    UILayerScreen();

    int preloadTime = 1000; // milliseconds that the preload overlay covers it as it opens

    virtual void show(bool visible); // tells the mediator TYPE_START_SHOW once it can be seen

    // For the tutorial: a control in a view below this screen whose document has the name. "TheLastOne" looks from the end of
    // lists. A screen overrides it where its targets are found in another way.
    virtual engine::Control* getControlByName(std::string_view uiName, std::string_view ctrlName, std::string_view condition);
    virtual void adjustForm(std::string_view /*ctrlName*/, engine::Control&) {} // brings the control into view
};

struct UtilityFuns {
    // The root itself where it bears the name, else the control below it while it is visible and enabled: a single name at any
    // depth, a dotted path level by level.
    static engine::Control* getChildControl(engine::Control* root, std::string_view path, std::string_view condition = {});
};

}
