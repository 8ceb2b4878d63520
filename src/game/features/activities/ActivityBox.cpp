/*
 * Shows one reward of an activity and keeps it current. The constructor builds the layout, ties
 * the buttons to the reward, forwards their signals to the owner and redraws whenever the reward's
 * own signal fires.
 */
#include "game/features/activities/ActivityBox.h"

#include "engine/base/Text.h"
#include "game/mirror/campaigns/ActivityDetailVO.h"
#include "game/services/core/HTMLFormatting.h"
#include "game/toolkit/widgets/RewardSlots.h"

namespace game::activities
{

using namespace engine;
using campaigns::ActivityDetailVO;

ActivityBox::ActivityBox(ViewSignal& owner, ActivityDetailVO& box)
{
    buildOnce("jingcaihuodong1");
    widgets::RewardSlots(*container(), "scr").show(box.reward);
    press("btnGet", ViewSignal::TYPE_BTN_GET, &box);
    press("btnBuy", ViewSignal::TYPE_BTN_BUY, &box);
    // `owner` is held by reference, so it must still exist whenever a button is pressed.
    signal.add(&box, [&owner](int code, const Payload& payload) { owner.dispatch(code, payload); });
    box.signal.add(this, [this, &box](int, const Payload&) { updateData(box); });
    // The signal tells only of later changes, so the first state is drawn here.
    updateData(box);
}

void ActivityBox::updateData(const ActivityDetailVO& box)
{
    const int target = box.tbl->targetVal;
    // Progress stops at the target: a value of 12 for a target of 10 reads 10/10.
    const std::string progress = text(std::string(box.tbl->showProgress), " ", std::min(box.value(), target), "/", target);
    html("activeProgress")->setText(HTMLFormatting::spanNode(progress, "f16_#ffffff"));

    // A purchase shows either its button or the sold-out mark, and the claim controls stay hidden.
    const bool forSale = box.tbl->activityType == ActivityDetailVO::PURCHASE;
    get("scrSoldOut")->setVisible(forSale && box.hasGot());
    get("btnBuy")->setVisible(forSale && !box.hasGot());
    get("scrHasGot")->setVisible(!forSale && box.hasGot());
    get("scrNotGet")->setVisible(!forSale && !box.hasGot() && !box.canGet());
    get("btnGet")->setVisible(!forSale && box.canGet());
}

}
