// A frame of the idle farm's screen, and the memory after one hour and after eight of battles on a stepped clock.
#include "Game.h"
#include "game/features/farm/FarmSignal.h"
#include "game/services/network/GatewayRespSignal.h"
#include "game/services/network/Pomelo.h"

#include <cstdio>

using namespace engine;
using game::network::GatewayRespSignal;

int main()
{
    Game game(Game::LARGE, true);
    Listener me;
    auto& responses = game.get<GatewayRespSignal>();
    std::vector<std::pair<GatewayRespSignal::Code, Record>> pushes; // of the server's battles, which are played again and again below
    responses.add(&me, [&] {
        const bool farm = responses.obj.has("farmSeed") && (!pushes.empty() || responses.type == GatewayRespSignal::TYPE_FARM_SUMMARY);
        if (farm) pushes.emplace_back(GatewayRespSignal::Code(responses.type), responses.obj);
    });
    std::printf("opening: %.2f ms\n", game.open(game::ui::UILayerSignal::TYPE_SHOW_FARM).longest);
    const Game::Turns frames = game.run(25);
    std::printf("a frame: %.2f ms, at most %.2f ms\n", frames.mean, frames.longest);
    while (pushes.size() < 4) game.run(1);
    game.control(R"({"drop":{"data/*":true}})");
    game.run(0.5);
    responses.removeAll(&me);

    bool fighting = false;
    int battles = 0;
    game.get<game::farm::FarmSignal>().add(&me, [&](int code, const Payload&) {
        if (code == game::farm::FarmSignal::TYPE_BATTLE_START) fighting = true, ++battles;
        if (code == game::farm::FarmSignal::TYPE_BATTLE_FINISHED) fighting = false;
    });
    auto& server = game.get<game::network::Pomelo>();
    size_t next = 0;
    for (int hour = 1; hour <= 8; ++hour) {
        for (int step = 0; step < 7200; ++step) {
            for (int i = 0; i < 4 && (i || !fighting); ++i, next = (next + 1) % (pushes.size() / 4 * 4))
                responses.send(pushes[next].first, pushes[next].second);
            Loop::current().turn(0.5);
            if (step % 600 == 0) game.client().turn(); // draws
            if (step % 10) continue;
            bool answered = false; // the server runs in real time: while the clock is stepped, the client must not take it for silent
            server.request("areasrv.sysHandler.echo", Record::map({{"token", Record::map()}}),
                           {&me, [&](const Record&) { answered = true; }});
            while (!answered && server.connected()) Loop::current().turn(0);
        }
        if (hour == 1 || hour == 8) std::printf("after %d h and %d battles: %.1f MB\n", hour, battles, Game::privateMegabytes());
    }
    return !server.connected() || !game.find("farm");
}
