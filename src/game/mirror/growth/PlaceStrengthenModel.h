#pragma once
#include "game/mirror/growth/PlaceStrengthenVO.h"

namespace game::network
{
class GatewayReqSignal;
class SessionSignal;
}
namespace game::player
{
class PlayerVO;
}
namespace game::tables
{
class StcGrowUpAssistModel;
}

namespace game::growth
{

// The twelve places of the player's equipment and their complete set: works out the set's tier, requests upgrades, and notifies each place
// of its reply.
class PlaceStrengthenModel : public engine::Listener
{
public:
    static constexpr int GROW_UP_COMPLETE_SET_ID = 400; // the id of the set's GrowUpVO; that of place p is 400 + p
    static constexpr int PLACES = 12, LEVELS_A_TIER = 10, TOP_TIER = 40;

    PlaceStrengthenVO completeSetVO;
    std::array<PlaceStrengthenVO, PLACES> dicAllPlace; // place 1 first

    void initAll(); // binds the places and the set to their GrowUpVOs; later calls do nothing

    void upgradePlace(PlaceStrengthenVO& place); // also ends the wait for upgradeAllPlace()'s reply
    void upgradeAllPlace();                      // one request for those of the lowest level that can rise
    bool allIsUpgrading() const { return !_batch.empty(); }

    // What the server tells.
    void linesArrived(); // after a login or reconnect; ends the wait for upgradeAllPlace()'s reply, which was lost with the connection
    void upgradeReturn(const engine::Record& reply, const engine::Payload& lineIds);

private:
    using Places = std::vector<PlaceStrengthenVO*>;

    void updateCompleteSet();
    int lowestLevel() const;
    PlaceStrengthenVO* byLine(int growUpId);
    bool checkRise(const PlaceStrengthenVO& place, int64_t spent = 0); // tells the player why not
    bool refuse(const std::string& text); // shows the text, if none was shown in the last second; returns false
    void send(const Places& places);

    bool _inited = false;
    Places _batch;
    engine::TimerId _quiet = 0; // runs for a second after a refusal: meanwhile no other is shown

    engine::Inject<player::GrowUpModel> _lines;
    engine::Inject<player::PlayerVO> _player;
    engine::Inject<tables::StcGrowUpAssistModel> _tiers;
    engine::Inject<network::GatewayReqSignal> _requests;
    engine::Inject<network::SessionSignal> _session;
};

}
