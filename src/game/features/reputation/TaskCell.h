#pragma once
#include "game/toolkit/ui/UIView.h"

namespace game::reputation
{

class TaskVO;

// One task of the list: its target, its progress, its honor, and the way to work on it or claim it.
class TaskCell : public ui::UIView
{
public:
    TaskCell(ViewSignal& owner, TaskVO& task); // hears TYPE_BTN_START and TYPE_BTN_GET with the task

private:
    void setData(const TaskVO& task);
};

}
