#pragma once
#include "game/toolkit/ui/UIView.h"

namespace game::campaigns
{
class ActivityDetailVO;
}

namespace game::activities
{

// One reward in the list of an activity: its items, its progress, and the button that claims or buys it.
class ActivityBox : public ui::UIView
{
public:
    ActivityBox(ViewSignal& owner, campaigns::ActivityDetailVO& box); // `owner` dispatches TYPE_BTN_GET and TYPE_BTN_BUY with `box`

private:
    void updateData(const campaigns::ActivityDetailVO& box);
};

}
