#pragma once
#include "engine/base/Listener.h"
#include "game/mirror/state/Flag.h"

#include <memory>
#include <string>
#include <vector>

namespace game::guide
{

// Where the arrow stands. It points at the control.
enum Arrow { ABOVE = 1, BELOW, LEFT, RIGHT };

// One step of the tutorial: a control that the player is to touch.
struct GuideArrowStepVO : engine::Listener {
    GuideArrowStepVO(std::string ui, std::string control, Arrow arrow, std::string which = {})
        : uiName(std::move(ui)), uiControl(std::move(control)), condition(std::move(which)), posArrow(arrow)
    {
    }
    std::string uiName;    // the name of a layout document; or "main", the main screen, or "alert", the alert dialog
    std::string uiControl; // a name, or a path like "blank1.tab2"; for "btnUse|btnUse10" the first of the two that exists
    std::string condition; // "TheLastOne": looks in a list from its end
    Arrow posArrow;
    const Flag* needed = nullptr; // the step is skipped while this flag is off, as there is nothing to do
};

// Steps that belong together.
struct GuideArrowVO {
    std::vector<GuideArrowStepVO> arrSteps;
    size_t nextStep = 0;
    int showPanel = 0; // the code of a panel that opens with the group, or 0

    const GuideArrowStepVO* getNextStepVO() { return nextStep < arrSteps.size() ? &arrSteps[nextStep++] : nullptr; }
    void reset() { nextStep = 0; }
};
using GuideGroup = std::shared_ptr<GuideArrowVO>;

}
