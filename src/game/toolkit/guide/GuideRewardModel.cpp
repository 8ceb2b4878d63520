#include "game/toolkit/guide/GuideRewardModel.h"

#include "game/services/core/AlertMsg.h"
#include "game/services/core/Core.h"
#include "game/services/core/ShowButtonSignal.h"
#include "game/services/network/GatewayTables.h"
#include "game/services/tables/STCDataGet.h"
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

void GuideRewardModel::initData(const Record& activityGroups)
{
    std::vector<tables::Found<tables::TBLActiveListVO>> groups;
    for (const Record& id : activityGroups.items())
        if (const auto group = _activities->getItem(id.integer()); group && group->id > 99000 && group->id < 100000)
            groups.push_back(group);
    std::ranges::sort(groups, {}, [](const auto& group) { return std::pair(group->sortId, group->id); });
    _boxes.clear();
    for (const auto& group : groups)
        for (int i = 1; i <= group->boxIdCount; ++i)
            if (const auto box = _details->getItem(group->boxId[i])) _boxes.push_back(box);
    offerNext();
}

void GuideRewardModel::updateActivities(const Record& activities)
{
    for (const Record& activity : activities.items())
        if (activity.has("isGetted")) {
            const int box = activity["activityId"].integer();
            activity["isGetted"].integer() == 1 ? void(_claimed.insert(box)) : void(_claimed.erase(box));
        }
    offerNext();
}

void GuideRewardModel::clearForLogout()
{
    _boxes.clear();
    _claimed.clear();
    offerNext();
}

// Keeps the one on offer as long as it can be had.
void GuideRewardModel::offerNext()
{
    if (!showing || _claimed.contains(showing->id) || std::ranges::find(_boxes, showing) == _boxes.end()) setShow(0);
}

void GuideRewardModel::setShow(int index)
{
    const auto before = std::exchange(showing, nullptr);
    for (const auto& box : _boxes)
        if (!_claimed.contains(box->id) && index-- == 0) showing = box;
    if (showing == before) return;
    guideHasFinished = false;
    _buttons->dispatch(ShowButtonSignal::TYPE_SHOW_GUIDE, bool(showing));
    _signal->dispatch(GuideSignal::TYPE_GUIDE_REWARD_SHOWING_CHANGE);
}

void GuideRewardModel::getRewardReturn(const Record& reply, int boxId)
{
    const auto box = _details->getItem(boxId);
    switch (reply["code"].integer()) {
    case network::GatewayType::ROUTE_RETURN_OK: {
        Record gains = Record::list();
        for (int i = 1; i <= box->itemIndexCount; ++i)
            if (box->itemId[i])
                gains.add(Record::map({{"name", _items->getItemByID(box->itemId[i])->getName()}, {"itemCount", box->itemNum[i]}}));
        _gains->flyGetItem(gains);
        _claimed.insert(boxId);
        return offerNext();
    }
    case network::GatewayType::ROUTE_RETURN_FAIL:
        if (!showing || showing->id != boxId) return;
        _flyWords->toast("目标尚未达成");
        setFinished(false); // the tutorial may be played again
    }
}

void GuideRewardModel::setFinished(bool finished)
{
    guideHasFinished = finished;
    _signal->dispatch(GuideSignal::TYPE_GUIDE_REWARD_SHOWING_CHANGE);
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
    if (showing) setFinished(true);
}

}
