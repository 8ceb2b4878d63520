#include "game/network/GatewayRequestCmd.h"

#include "engine/base/Log.h"
#include "game/core/Core.h"
#include "game/network/GatewayService.h"
#include "game/network/SessionSignal.h"
#include "game/player/PlayerVO.h"

namespace game::network
{

using engine::Record;

// The text of the first limit that holds the claim back, or an empty one. The limits are those of the gift's table row:
// player level, membership level, yearly membership level, recharge, login days, and the VIP level, which -1 leaves open.
std::string GatewayRequestCmd::checkGetLimit(const std::vector<Record>& limits) const
{
    struct Minimum {
        int has;
        const char *before, *after;
    };
    const Minimum minimums[] = {{_player->expValue.level(), "", "级可以领取"},
                                {Core::params.platformVip, "曦章", "级可以领取"},
                                {Core::params.yearPlatformVip, "年费曦章", "级可以领取"},
                                {_player->vip->vipMoney(), "累计充值", "可以领取"},
                                {_player->logon->loginDays(), "累计登录", "天可以领取"}};
    for (size_t i = 0; i < std::size(minimums); ++i)
        if (const int limit = limits.at(i).integer(); limit > std::max(minimums[i].has, 0))
            return engine::text(minimums[i].before, limit, minimums[i].after);
    const int vip = limits.at(std::size(minimums)).integer();
    return vip == -1 || vip == _player->vip->vip() ? "" : engine::text("VIP等级", vip, "级可以领取");
}

void GatewayRequestCmd::execute()
{
    GatewayRequest request = _signal->obj;
    if (_signal->type == GatewayReqSignal::TYPE_GET_GIFT) {
        if (request.arguments.empty()) return;
        const std::string refusal = checkGetLimit({request.arguments.begin() + 1, request.arguments.end()});
        if (!refusal.empty()) return _session->dispatch(SessionSignal::TYPE_SHOW_NOTICE, refusal);
        request.arguments.resize(1);
    }
    _gateway->request(_signal->type, request);
}

}
