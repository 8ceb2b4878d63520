/*
 * Keeps the tabs of an activity panel and carries out claims and purchases. Arriving groups become
 * entries and set the panel's button and dot; a claim passes the checks of room and of progress or
 * money, and perhaps a question, before its request goes out. The reply then shows the gains or a
 * toast. What differs between the panels comes from _settings.
 */
#include "game/features/activities/ActivityPanelModel.h"

#include "engine/base/Text.h"
#include "game/mirror/bag/BagModel.h"
#include "game/mirror/player/PlayerVO.h"
#include "game/services/core/AlertMsg.h"
#include "game/services/core/HTMLFormatting.h"
#include "game/services/network/GatewayTables.h"
#include "game/services/tables/StcConstDefineModel.h"
#include "game/toolkit/ui/FlyWordModel.h"

namespace game::activities
{

using namespace engine;
using campaigns::ActivityDetailVO;

void ActivityPanelModel::initialize()
{
    _activities->groupsArrived.add(this, &ActivityPanelModel::initData);
}

// New groups go to the end, so that the tabs of an open panel keep their indexes.
void ActivityPanelModel::initData()
{
    // _settings.groups is a pointer to the method that returns this panel's groups.
    for (campaigns::ActivityListVO* group : std::invoke(_settings.groups, *_activities)) {
        // A group is recognised by its address, so one that arrives again gets no second tab.
        if (std::ranges::count(_entries, group, [](const auto& entry) { return &entry->list; })) continue;
        ActivityVO* entry = _entries.emplace_back(std::make_unique<ActivityVO>(*group)).get();
        entry->signal.add(this, [this](int, const Payload&) { tellDot(); });
    }
    // openTime() and ActivityDeadLine() are numbers of days: the server opened on day 1.
    const bool lasts = !_settings.ends || _player->logon->openTime() <= _constants->ActivityDeadLine();
    // With a limit of 7, day 7 still shows the button and day 8 does not; a panel without entries
    // has none.
    _buttons->dispatch(_settings.button, !_entries.empty() && lasts);
    tellDot();
}

void ActivityPanelModel::tellDot()
{
    _dots->dispatch(_settings.dot, std::ranges::any_of(_entries, [](const auto& entry) { return entry->canGet(); }));
}

void ActivityPanelModel::claim(ActivityDetailVO& box)
{
    // Room comes first, for purchases too, so that no money is spent on items that cannot be taken
    // in.
    if (!_bag->hasRoomReserved(int(box.reward.size()))) return;
    if (box.tbl->activityType == ActivityDetailVO::PURCHASE) return buy(box);
    if (box.value() < box.tbl->targetVal) return _flyWords->toast("条件不足,不能领取");
    send(box.id);
}

void ActivityPanelModel::buy(ActivityDetailVO& box)
{
    const int diamonds = box.tbl->param[1], silver = box.tbl->param[2];
    if (_player->money->diamonds() < diamonds) return _flyWords->toast(text("钻石不足", diamonds));
    if (_player->money->sliverCoin() < silver) return _flyWords->toast(text("银币不足", silver));
    // A price in silver alone is never asked about.
    if (!diamonds || noLongerPrompt) return send(box.id);
    // Keeps the id and not the box, which may have been replaced by the time the player answers.
    const auto confirmed = [this, id = box.id](bool checked) {
        noLongerPrompt = checked;
        send(id);
    };
    AlertMsg::show(HTMLFormatting::pNode(text("确定花费", diamonds, "钻石购买吗?"), "f16_#5a2e13_ld6_fwb_tac_ls1"), {&_question, confirmed},
                   {}, true, "本次登录不再提示");
}

void ActivityPanelModel::send(int box)
{
    _requests->send(network::GatewayReqSignal::TYPE_ACTIVITY_DETAIL_GOT, {box},
                    {this, [this, box](const Record& reply) { getRewardReturn(reply, box); }});
}

void ActivityPanelModel::getRewardReturn(const Record& reply, int box)
{
    // Other codes are passed over in silence.
    switch (reply["code"].integer()) {
    case network::GatewayType::ROUTE_RETURN_OK: return _gains->flyGetItem(_activities->getDetailVOByID(box).reward.gains());
    case network::GatewayType::ROUTE_RETURN_FAIL: return _flyWords->toast("非活动时间");
    }
}

void ActivityPanelModel::clearForLogout()
{
    clearEntries();
    noLongerPrompt = false;
    // An answer given after the logout must not buy for the next player.
    _question.endCallbacks();
    _buttons->dispatch(_settings.button, false); // until the next player's activities have come
}

}
