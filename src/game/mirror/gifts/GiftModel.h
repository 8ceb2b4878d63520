#pragma once
#include "engine/base/Injector.h"
#include "game/mirror/gifts/GiftVO.h"

#include <map>

namespace game
{
class ShowButtonSignal;
class ShowNewSignal;
}
namespace game::network
{
class GatewayReqSignal;
class SessionSignal;
}
namespace game::player
{
class PlayerVO;
}

namespace game::gifts
{

class GiftSignal;

// The welfare gifts; a GiftVO lives as long as the program. Also shows the first recharge's button and the VIP dot.
class GiftModel : public engine::Listener
{
public:
    void initialize();

    GiftVO& getGiftVOByID(const std::string& id);
    int getGitfStatByGiftID(const std::string& id) const; // 0 also if the server has not sent it

    // Asks the server for the gift, or shows a toast if one of its limits is not met. The new state comes as a push.
    void claim(const GiftVO& gift, engine::Callback<> granted);

    // What the server tells.
    void giftInit(const engine::Record& gifts);
    void giftGet(const engine::Record& gift);
    void clearForLogout();

private:
    GiftVO& take(const engine::Record& record);
    void checkSoon();
    void checkFirstRecharge();
    void checkVipReward();

    std::map<std::string, GiftVO> _gifts;
    engine::Listener _checks;

    engine::Inject<GiftSignal> _signal;
    engine::Inject<tables::StcGiftModel> _rows;
    engine::Inject<player::PlayerVO> _player;
    engine::Inject<ShowButtonSignal> _buttons;
    engine::Inject<ShowNewSignal> _dots;
    engine::Inject<network::GatewayReqSignal> _requests;
    engine::Inject<network::SessionSignal> _session;
};

}
