#pragma once
#include "game/toolkit/ui/UIView.h"

namespace game::campaigns
{
class ActivityDetailVO;
}

namespace game::activities
{

// One box in the list of an activity: its reward, its progress, and the way to claim or buy it.
class ActivityBox : public ui::UIView
{
public:
    ActivityBox(ViewSignal& owner, campaigns::ActivityDetailVO& box); // hears TYPE_BTN_GET and TYPE_BTN_BUY with the box

private:
    void updateData(const campaigns::ActivityDetailVO& box);
};

}
