// The frames of a boss battle, and a report of 5,000 moves: taken in, and ended early.
#include "../tests/support/BossReport.h"
#include "Game.h"

#include <cstdio>

int main()
{
    // 500 rounds with ten attackers each, nine fighters and the boss, make the 5,000 moves; they
    // are built before the timing.
    constexpr int ROUNDS = 500, SKILL = 101;
    using Panel = game::ui::UILayerSignal;
    Game game(Game::READY_MADE);
    const BossReport report{game.get<game::network::BattleReportModel>(), "InsFaithTemple"};
    std::vector<engine::Record> rounds;
    for (int round = 0; round < ROUNDS; ++round)
        rounds.push_back(report.moves(round, {1, 2, 3, 4, 5, 6, 7, 8, 9, BossReport::BOSS}, SKILL));
    game.open(Panel::TYPE_SHOW_TEMPLE_FAITH);

    const double taken = Game::timed([&] {
        report.begin(ROUNDS, 9, 450000);
        for (const engine::Record& round : rounds) report.reports.battleReportRound(round);
    });
    std::printf("5,000 moves taken in, with the building of the screen: %.2f ms\n", taken);
    game.run(1);
    // Without the battle on the screen the frames below would measure something else, so the
    // program fails instead.
    if (!game.find("raid")) return 1;
    const Game::Turns fight = game.run(10);
    std::printf("a frame of the battle: %.2f ms, at most %.2f ms\n", fight.mean, fight.longest);
    // The touch runs inside the first measured turn, so `longest` includes ending the battle,
    // while the mean is mostly that of the result screen.
    const Game::Turns end = game.run(4, [&] { game.touch("raid.btnClose"); });
    std::printf("ended early: at most %.2f ms, a frame of the result %.2f ms\n", end.longest, end.mean);
    return game.find("xinyangshendianresult") ? 0 : 1;
}
