// The red dots with 100 heroes and 1,000 items: all of them as at a login (below 16 ms), and the slowest change of one item or of
// the silver (below 0.5 ms).
#include "Game.h"
#include "game/mirror/bag/BagModel.h"
#include "game/mirror/state/MoneyVO.h"
#include "game/services/network/SessionSignal.h"

#include <cstdio>

using namespace game;

int main()
{
    Game game;
    std::printf("login: %.2f ms\n", Game::timed([&] {
                    game.get<network::SessionSignal>().dispatch(network::SessionSignal::TYPE_BAG_QUERIED);
                    game.get<network::SessionSignal>().dispatch(network::SessionSignal::TYPE_DAILY_USES_QUERIED);
                }));

    auto& bag = game.get<bag::BagModel>();
    double worst = 0;
    int worstType = 0;
    for (BagVO* cell : bag.arrItems()) {
        const int count = cell->itemCount();
        // A stack is used up and comes back, so that the flags change. The faster of two tries leaves out what else the machine did.
        const auto change = [&] { return Game::timed([&] { cell->setItemCount(0), cell->setItemCount(count); }) / 2; };
        if (const double time = std::min(change(), change()); time > worst) worst = time, worstType = cell->typeId();
    }
    std::printf("one item: %.3f ms (%d)\n", worst, worstType);
    std::printf("the equipment in the bag: %.3f ms\n", Game::timed([&] { bag.updatePlayerEquipmentReplaceState(); }));
    std::printf("the silver: %.3f ms\n", Game::timed([&] { game.get<MoneyVO>().sliverCoin = 0; }));
}
