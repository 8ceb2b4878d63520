#include "game/mirror/player/PurchaseModel.h"
#include "game/services/network/SessionSignal.h"
#include "support/GameState.h"

using namespace game;
using network::GatewayReqSignal;

using PurchaseTest = GameState;

// The next price follows from countToday(), which must be right even before the server has counted the last purchase.
TEST_F(PurchaseTest, ReckonsWithWhatTheServerHasYetToCount)
{
    constexpr int COINS = GatewayReqSignal::TYPE_CHEST_MIDAS;
    auto& model = get<player::PurchaseModel>();
    const std::pair<const char*, int> cases[] = {
        {"2", 2},          // a digit is the server's count
        {"2+", 3},         // + is an order that the server has not counted yet
        {"2+3", 3},        // the order is counted
        {"2++3", 4},       // one of two is counted
        {"2++34", 4},      //
        {"2+-", 2},        // - is a refusal
        {"2++-", 3},       // one of two is refused
        {"2++3-", 3},      //
        {"2+30", 0},       // at midnight the count begins anew
        {"2+0", 0},        //
        {"2+5", 5},        // bought elsewhere as well
        {"2+w", 2},        // w waits 21 s: an order that is not counted by then is lost
        {"2+s", 3},        // s waits 19 s
        {"2+s+s", 4},      //
        {"2+c", 2},        // c is a new connection
        {"2+c3", 3},       //
        {"0+1+2+3+04", 4}, // the next day goes on
    };
    int told = 0;
    model.changed.add(this, [&] { ++told; });
    for (const auto& [course, made] : cases) {
        int counted = 0;
        for (const char* step = course; *step; ++step) switch (*step) {
            case '+':
                model.countToday(COINS, counted); // screens ask for the count before they order
                get<GatewayReqSignal>().send(GatewayReqSignal::TYPE_CHEST_MIDAS);
                break;
            case '-': get<network::GatewayService>().tally.dispatch(COINS, -1); break;
            case 'w': loop.turn(21); break;
            case 's': loop.turn(19); break;
            case 'c': get<network::SessionSignal>().dispatch(network::SessionSignal::TYPE_CONNECTING); break;
            default: model.countToday(COINS, counted = *step - '0');
            }
        EXPECT_EQ(model.countToday(COINS, counted), made) << course;
        EXPECT_EQ(std::exchange(told, 0),
                  std::ranges::count_if(std::string_view(course), [](char step) { return step == '+' || step == '-'; }))
            << course;
        EXPECT_EQ(model.countToday(GatewayReqSignal::TYPE_QUICK_FARM, 1), 1) << "another kind";
        get<network::SessionSignal>().dispatch(network::SessionSignal::TYPE_CONNECTING);
    }
}
