#include "game/toolkit/guide/GuideRewardModel.h"

#include "game/mirror/campaigns/ActivitesModel.h"
#include "game/services/core/AlertMsg.h"
#include "game/services/core/Core.h"
#include "game/services/core/ShowButtonSignal.h"
#include "game/services/network/GatewayTables.h"
#include "game/toolkit/guide/GuideArrowModel.h"
#include "game/toolkit/guide/GuideSignal.h"
#include "game/toolkit/ui/FlyWordModel.h"
#include "game/toolkit/ui/Panels.h"

namespace game::guide
{

using namespace engine;
using S = ui::UILayerSignal;

// What the player is taught on the way to the rewards.
struct Lesson {
    size_t reward; // the first, the second, or one of the later ones
    S::Code panel; // where it leads to
    GuideGroup (*make)(GuideArrowModel&);
};
static constexpr size_t LAST_REWARD = 2;
static constexpr Lesson LESSONS[] = {
    {0, S::TYPE_SHOW_HEROS, [](GuideArrowModel& m) { return m.getSummonHero(1); }},
    {0, S::TYPE_SHOW_FARM, [](GuideArrowModel& m) { return m.getSetFightHero(1); }},
    {0, S::TYPE_SHOW_PLAYER, [](GuideArrowModel& m) { return m.getPlayerGuide(false, false); }},
    {1, S::TYPE_SHOW_HERO_TRAIN, [](GuideArrowModel& m) { return m.getHeroTrainGuide(); }},
    {1, S::TYPE_SHOW_CHALLENGE, [](GuideArrowModel& m) { return m.getArenaGuide(true, false, false); }},
    {1, S::TYPE_SHOW_TEMPLE_FAITH, [](GuideArrowModel& m) { return m.getFaithTempleGuide(false); }},
    {2, S::TYPE_SHOW_PLAYER, [](GuideArrowModel& m) { return m.getPlayerGuide(true, true); }},
    {2, S::TYPE_SHOW_HERO_TRAIN, [](GuideArrowModel& m) { return m.getHeroTrainStarAndFruitAndRuneGuide(); }},
    {2, S::TYPE_SHOW_SAVIOR_TOWER, [](GuideArrowModel& m) { return m.getSaviorTowerGuide(); }},
    {2, S::TYPE_SHOW_LUCK_TURNTABLE, [](GuideArrowModel& m) { return m.getLotteryGuide(true, false, false); }},
};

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
    setShow(0);
}

bool GuideRewardModel::isClaimed(int box) const
{
    return _activities->getDetailVOByID(box).hasGot();
}

// Keeps the one on offer as long as it can be had.
void GuideRewardModel::offerNext()
{
    if (!showing || isClaimed(showing->id)) setShow(0);
}

void GuideRewardModel::setShow(int index)
{
    const auto before = std::exchange(showing, nullptr);
    for (const auto& box : _boxes)
        if (!isClaimed(box->id) && index-- == 0) showing = box;
    if (showing == before) return;
    guideHasFinished = false;
    _buttons->dispatch(ShowButtonSignal::TYPE_SHOW_GUIDE, bool(showing));
    _signal->dispatch(GuideSignal::TYPE_GUIDE_REWARD_SHOWING_CHANGE);
}

void GuideRewardModel::getRewardReturn(const Record& reply, int boxId)
{
    switch (reply["code"].integer()) {
    case network::GatewayType::ROUTE_RETURN_OK: return _gains->flyGetItem(_activities->getDetailVOByID(boxId).reward.gains());
    case network::GatewayType::ROUTE_RETURN_FAIL:
        if (showing && showing->id == boxId) _flyWords->toast("目标尚未达成");
    }
}

// The lessons of one reward, or all; but none whose panel is missing.
void GuideRewardModel::teach(std::optional<size_t> reward)
{
    std::vector<GuideGroup> groups;
    for (const Lesson& lesson : LESSONS) {
        if ((reward && lesson.reward != *reward) || !_panels->panels.contains(lesson.panel)) continue;
        // Until the player has opened it, nothing else may come between.
        if (groups.empty() && ui::PanelRow::find(lesson.panel)->rule == ui::PanelRow::GUIDED) Core::guideIndex = 1;
        groups.push_back(lesson.make(*_arrows));
    }
    Core::startGuide = true;
    _arrows->setGuideSequence(std::move(groups));
    _arrows->guideArrowShow();
}

void GuideRewardModel::startGuide()
{
    const auto at = std::ranges::find(_boxes, showing);
    teach(std::min(size_t(at - _boxes.begin()), LAST_REWARD));
}

void GuideRewardModel::testPlayerGuide()
{
    teach({});
}

void GuideRewardModel::startCleanBagGuide()
{
    Core::startGuide = true;
    _arrows->setGuideSequence({_arrows->getCleanBagGuide(true, false)});
    AlertMsg::show("背包已满,请先清理背包"); // it reports as it shows, and so starts the first step
}

void GuideRewardModel::guideFinish()
{
    Core::guideIndex = 0;
    if (!showing) return;
    guideHasFinished = true;
    _signal->dispatch(GuideSignal::TYPE_GUIDE_REWARD_SHOWING_CHANGE);
}

}
