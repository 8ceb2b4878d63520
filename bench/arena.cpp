// The frames of a fight in each arena (each is to take below 2 ms), and a report of 5,000 moves: taken in, and finished early (below
// 16 ms each).
#include "Game.h"
#include "game/features/arena/Arena1v1Model.h"
#include "game/features/arena/HeroArenaModel.h"
#include "game/mirror/battle/BattleReceiver.h"

#include <cstdio>

using namespace engine;
using namespace game::arena;

// Needs at least three opponents once the arena has been shown for two seconds. The two seconds
// after the challenge keep the building of the battle screen out of `frames`. quickFinish() is
// called outside run(), so `result` holds only the turns that follow it, not the call itself.
static void fight(Game& game, ArenaModel& model)
{
    game.get<ArenaCmdSignal>().doSignal(model.arena.command.show);
    game.run(2);
    model.challenge(model.matchmaker.opponents()[2]);
    game.run(2);
    const Game::Turns frames = game.run(4);
    model.quickFinish();
    const Game::Turns result = game.run(3);
    std::printf("%-13s a frame of the fight %.2f ms, the longest %.2f; of the result %.2f, the longest %.2f\n", model.arena.rankName,
                frames.mean, frames.longest, result.mean, result.longest);
    game.close(model.arena.battlePanel);
    game.close(model.arena.panel);
}

static void longReport(Game& game, ArenaModel& model)
{
    // 500 rounds of 10 fighters with one move each make the 5,000 moves. All records are built
    // before the clock starts, so that only their reception is timed.
    constexpr int ROUNDS = 500, FIGHTERS = 10;
    const auto body = [](const char* key, Record value) { return Record::map({{"instanceSeed", 7}, {key, std::move(value)}}); };
    Record sides[2];
    // Indices 0 to 4 go to the first side and 5 to 9 to the second; the entity ids are one higher,
    // 1 to 10.
    for (int id = 0; id < FIGHTERS; ++id)
        sides[id / 5].add(
            Record::map({{"entityType", 30}, {"entityId", id + 1}, {"heroCardId", 21 + id}, {"maxHp", 1e6}, {"statDamage", 5000}}));
    std::vector<Record> rounds;
    for (int round = 0; round < ROUNDS; ++round) {
        Record moves;
        for (int id = 0; id < FIGHTERS; ++id) {
            // Everyone hits the fighter opposite: index 0 hits entity 6, index 7 hits entity 3.
            // Each is hit once a round and loses 5,000 of 1,000,000 points in all, so the hits use
            // up nobody's points before the last round.
            const Record hit = Record::map({{"destId", (id + 5) % FIGHTERS + 1}, {"addHp", -10}});
            moves.add(Record::map({{"roundId", round}, {"srcId", id + 1}, {"skillId", 101}, {"chips", Record::list({hit})}}));
        }
        rounds.push_back(body("rounds", moves).set("roundId", round));
    }

    const auto send = [&](int part, const Record& record) {
        game.get<ArenaCmdSignal>().doSignal(model.arena.command.report + part, record);
    };
    const double taken = Game::timed([&] {
        send(ArenaModel::SUMMARY, body("roundCount", ROUNDS));
        send(ArenaModel::LINEUP_A, body("ALineup", sides[0]));
        send(ArenaModel::LINEUP_B, body("BLineup", sides[1]));
        for (const Record& round : rounds) send(ArenaModel::ROUND, round);
    });
    // The battle has to be on the screen before its button can be touched. Only the touch is timed
    // below, not the turn that draws its outcome.
    game.run(2);
    const double finished = Game::timed([&] { game.touch("btnClose"); });
    std::printf("%d moves: taken in, with the building of the screen, %.2f ms; finished early %.2f ms\n",
                model.playing().battleReport.getAllChip(), taken, finished);
}

int main()
{
    Game game(Game::READY_MADE);
    fight(game, game.get<Arena1v1Model>());
    fight(game, game.get<Arena5v5Model>());
    fight(game, game.get<Arena15v15Model>());
    longReport(game, game.get<Arena5v5Model>());
}
