#pragma once
#include "game/toolkit/ui/UIView.h"

namespace game::reputation
{

class TaskVO;

// One task of the list: its target, its progress, its honor, and the button that opens its panel or claims the reward.
class TaskCell : public ui::UIView
{
public:
    TaskCell(ViewSignal& owner, TaskVO& task); // `owner` dispatches TYPE_BTN_START and TYPE_BTN_GET with the task

private:
    void setData(const TaskVO& task);
};

}
