/*
 * Holds the tutorial's reward boxes and the one on offer, which is chosen anew when the activity
 * data arrives or a claimed box changes its state. Starting a guide hands a plan of lessons to the
 * arrow model; when the steps run out, guideFinish() marks the reward as ready to claim. A refused
 * claim sets a flag that lets the guide run again, until the offer changes or a guide ends.
 */
#include "game/toolkit/guide/GuideRewardModel.h"

#include "game/mirror/campaigns/ActivitesModel.h"
#include "game/mirror/player/PlayerVO.h"
#include "game/mirror/state/SettingVO.h"
#include "game/services/core/AlertMsg.h"
#include "game/services/core/Core.h"
#include "game/services/core/ShowButtonSignal.h"
#include "game/services/network/GatewayTables.h"
#include "game/toolkit/guide/GuideArrowModel.h"
#include "game/toolkit/guide/GuideLessons.h"
#include "game/toolkit/guide/GuideSignal.h"
#include "game/toolkit/ui/FlyWordModel.h"

namespace game::guide
{

using namespace engine;

void GuideRewardModel::initialize()
{
    _activities->groupsArrived.add(this, &GuideRewardModel::initData);
}

void GuideRewardModel::initData()
{
    _boxes.clear();
    for (campaigns::ActivityListVO* group : _activities->getGuideRewardActvity()) {
        group->signal.add(this, &GuideRewardModel::onGroup);
        for (const campaigns::ActivityDetailVO* box : group->details()) _boxes.push_back(box->tbl);
    }
    offerNext();
}

void GuideRewardModel::onGroup(int code, const Payload&)
{
    if (code == VOSignal::TYPE_ACTIVITY_DETAIL_STATE_CHANGE) offerNext();
}

void GuideRewardModel::clearForLogout()
{
    _boxes.clear();
    // With the list empty no box is found, so the offer becomes null, and a change is announced if
    // there was one.
    setShow(0);
}

bool GuideRewardModel::isClaimed(int box) const
{
    return _activities->getDetailVOByID(box).hasGot();
}

// Offers the same reward until it has been claimed.
void GuideRewardModel::offerNext()
{
    if (!showing || isClaimed(showing->id)) setShow(0);
}

void GuideRewardModel::setShow(int index)
{
    // Counts `index` down over the unclaimed boxes: if the first of three is claimed, 1 picks the
    // third. An index past the end leaves no offer.
    const auto before = std::exchange(showing, nullptr);
    for (const auto& box : _boxes) {
        if (isClaimed(box->id)) continue;
        if (index == 0) showing = box;
        --index;
    }
    // An unchanged offer keeps its flags, so a state change of another box does not undo a
    // finished guide.
    if (showing == before) return;
    guideHasFinished = _refused = false;
    _buttons->dispatch(ShowButtonSignal::TYPE_SHOW_GUIDE, bool(showing));
    _signal->dispatch(GuideSignal::TYPE_GUIDE_REWARD_SHOWING_CHANGE);
}

void GuideRewardModel::getRewardReturn(const Record& reply, int rewardId)
{
    switch (reply["code"].integer()) {
    // Found by the id of the request, as `showing` may have moved on to the next box by now.
    case network::GatewayType::ROUTE_RETURN_OK: return _gains->flyGetItem(_activities->getDetailVOByID(rewardId).reward.gains());
    case network::GatewayType::ROUTE_RETURN_FAIL:
        if (!showing || showing->id != rewardId) return;
        _refused = true;
        _flyWords->toast("目标尚未达成");
    }
}

void GuideRewardModel::teach(size_t firstReward, size_t lastReward)
{
    GuideLessons::Plan plan = _lessons->plan(firstReward, lastReward);
    Core::guideIndex = plan.gated; // no other panel may open before the one of the first step
    // Set before the arrow starts: if the plan has no step to show, guideArrowShow() clears it
    // again, and the dialog's mediator reads that.
    Core::startGuide = true;
    _arrows->setGuideSequence(std::move(plan.groups));
    _arrows->guideArrowShow();
    _arrows->showWaiting();
}

void GuideRewardModel::startGuide()
{
    // The position in the whole list, claimed boxes included, unlike the index of setShow(). The
    // fifth box has position 4 and gets the lessons of 2.
    const size_t reward = std::min(size_t(std::ranges::find(_boxes, showing) - _boxes.begin()), GuideLessons::LAST_REWARD);
    teach(reward, reward);
}

void GuideRewardModel::testPlayerGuide()
{
    teach(0, GuideLessons::LAST_REWARD);
}

void GuideRewardModel::startCleanBagGuide()
{
    Core::startGuide = true;
    const bool ticked = _player->setting->objDecChecked["0"].integer() == 1; // the first check box keeps its tick from the last time
    // A box that is already ticked gets no step, as a touch would take the tick off. The steps
    // must be in place before the alert opens.
    _arrows->setGuideSequence({_arrows->getCleanBagGuide(!ticked, false)});
    AlertMsg::show("背包已满,请先清理背包"); // the alert reports to the tutorial as it opens, which shows the first step
}

bool GuideRewardModel::hasMissed() const
{
    // `_refused` is set only for a reward on offer and cleared when the offer changes, so
    // `showing` is not null when it is read here.
    return _refused && !_activities->getDetailVOByID(showing->id).canGet();
}

void GuideRewardModel::guideFinish()
{
    Core::guideIndex = 0;
    _refused = false;
    if (!showing) return;
    guideHasFinished = true;
    _signal->dispatch(GuideSignal::TYPE_GUIDE_REWARD_SHOWING_CHANGE);
}

}
