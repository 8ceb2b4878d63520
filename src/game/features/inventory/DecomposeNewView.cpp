/*
 * Builds the dialog with six boxes and passes on what the player does with it. Each box writes its
 * change straight into the caller's record, while the button for taking apart sends all six states
 * as a list.
 */
#include "game/features/inventory/DecomposeNewView.h"

#include "engine/base/Text.h"
#include "engine/controls/ToggleButton.h"
#include "engine/display/Stage.h"
#include "game/services/core/Core.h"
#include "game/services/tables/TipTables.h"
#include "game/toolkit/ui/DescTips.h"
#include "game/toolkit/widgets/helpText.h"

namespace game::inventory
{

using namespace engine;

DecomposeNewView::DecomposeNewView(ViewSignal& bag, Record& ticks)
{
    constexpr int FIRST_TIP = 24;
    keepContent();
    setSize(Stage::WIDTH, Stage::HEIGHT);
    buildDialog("newresolve");
    for (int i = 0; i < int(BOXES); ++i) {
        const bool ofPlayer = i < 3;
        // The boxes lie in two groups of three: i = 4 gives "scrditu2.ckb2".
        const std::string path = text(ofPlayer ? "scrditu1" : "scrditu2", ".ckb", i % 3 + 1);
        Check* box = _boxes[size_t(i)] = get<Check>(path);
        // Set before the listener is added, so restoring a tick is not reported as a change.
        box->setSelected(ticks[text(i)].integer() == 1);
        // The signal and the record are held by reference and must outlive the dialog.
        box->selectionChanged.add(this, [&bag, &ticks, i, ofPlayer](ToggleButton& changed) {
            ticks.set(text(i), int(changed.selected()));
            if (ofPlayer) bag.dispatch(ViewSignal::TYPE_CHECK_CHANGE);
        });
        if (!(ofPlayer && Core::isMobile) && Injector::current().get<tables::StcUITipsModel>().getItem(FIRST_TIP + i))
            tips<ui::DescTips>(path, widgets::helpText(FIRST_TIP + i));
    }
    get<Button>("btnfenjie")->triggered.add(this, [this, &bag](Button&) { bag.dispatch(ViewSignal::TYPE_BTN_DECOMPOSE, getChecked()); });
    for (const char* name : {"btnClose", "btnquxiao"})
        get<Button>(name)->triggered.add(this, [this, &bag](Button&) {
            removeFromParent();
            bag.dispatch(ViewSignal::TYPE_BTN_CLOSE_1);
        });
}

Record DecomposeNewView::getChecked() const
{
    Record ticks = Record::list();
    // The position in the list tells BagMediator::decompose() which box is meant, so the order
    // must stay.
    for (const Check* box : _boxes) ticks.add(box->selected());
    return ticks;
}

}
