/*
 * Feeds a BattleReportModel the messages of one boss battle, as if a server had sent them. begin()
 * must come first for a whole report: it gives the summary, then the heroes' lineup, then the
 * boss's. round() then gives the moves of one round, which moves() builds without sending. All
 * these messages pass through body(), which stamps them with the same instance name and seed, so
 * they belong to one battle.
 */
#pragma once
#include "game/services/network/BattleReportModel.h"

// A made-up report of a boss battle. The heroes are the fighters 1, 2, 3 ..., and each of their moves takes 100 of the boss's life.
struct BossReport {
    using Record = engine::Record;
    // Heroes are numbered from 1 in the same range of ids, so a team has to stay below 99.
    static constexpr int BOSS = 99;

    game::network::BattleReportModel& reports;
    const char* instance;

    // With 3 heroes the ids are 1 to 3, the cards 21 to 23 and the damages 100, 200 and 300, which
    // add up to the default total of 600. A damage of 0 sets the heroes' shares to 0 too.
    void begin(int rounds, int heroes, double damage = 600, int win = 1) const
    {
        const Record stats = Record::list({Record::map(), Record::map({{"damageHp", damage}}), Record::map()});
        reports.battleReportSummary(body({{"win", win}, {"roundCount", rounds}, {"campStats", stats}}));
        Record team = Record::list();
        for (int id = 1; id <= heroes; ++id)
            team.add(Record::map({{"entityType", 30},
                                  {"entityId", id},
                                  {"heroCardId", 20 + id},
                                  {"name", "佣兵" + std::to_string(id)},
                                  {"maxHp", 1000},
                                  {"statDamage", damage ? 100 * id : 0}}));
        reports.battleReportALineup(body({{"ALineup", team}}));
        const Record boss = Record::map({{"entityType", 20}, {"entityId", BOSS}, {"mobType", 15}, {"maxHp", 1000}});
        reports.battleReportBLineup(body({{"BLineup", Record::list({boss})}}));
    }
    // For round 2 and attackers {1, BOSS}, hero 1 hits 99 and then 99 hits hero 1, each for -100.
    Record moves(int round, const std::vector<int>& attackers, int skill = 0) const // if BOSS is among the attackers, it hits hero 1
    {
        Record all = Record::list();
        for (const int id : attackers) {
            const Record hit = Record::map({{"destId", id == BOSS ? 1 : BOSS}, {"addHp", -100}});
            all.add(Record::map({{"roundId", round}, {"srcId", id}, {"skillId", skill}, {"chips", Record::list({hit})}}));
        }
        return body({{"roundId", round}, {"rounds", all}});
    }
    void round(int number, const std::vector<int>& attackers) const { reports.battleReportRound(moves(number, attackers)); }

private:
    Record body(std::initializer_list<Record::Entry> members) const
    {
        return Record::map(members).set("instanceName", instance).set("instanceSeed", 7);
    }
};
