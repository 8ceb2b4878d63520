/*
 * Starts a battle once all its rounds have arrived and writes its course and outcome to standard
 * output. watchAll sets up one shared object and registers it with the report model under the
 * listed instance names. When the last round of a report is in, arrived starts the battle; from
 * then on the listeners added in the constructor print what battleRunning and the object itself
 * signal. Rounds and moves are thus printed while the battle plays, and the result when it
 * finishes.
 */
#pragma once
#include "engine/base/Loop.h"
#include "game/mirror/battle/BattleReceiver.h"
#include "game/services/core/InstType.h"
#include "game/services/network/BattleReportModel.h"

#include <iostream>

namespace model
{

using game::battle::BattleSignal;

// Plays each battle as soon as its report is complete, and prints it.
class BattleWatcher : public game::battle::BattleReceiver
{
public:
    BattleWatcher()
    {
        // The payload counts rounds from 0, so 0 is printed as round 1.
        battleRunning.signal.add(this, [this](int code, const engine::Payload& payload) {
            if (code == BattleSignal::TYPE_ROUND_CHANGED)
                line() << "round " << payload.integer() + 1 << " of " << battleReport.roundTotal << "\n";
            if (code == BattleSignal::TYPE_DO_ONCE_FIGHT_CLIP) tell(*payload.as<game::battle::BattleMovesVO>());
        });
        signal.add(this, [this](int code, const engine::Payload&) {
            if (code == BattleSignal::TYPE_BATTLE_FINISHED) result();
        });
    }

    static void watchAll(engine::Injector& injector)
    {
        using namespace game::InstType;
        injector.single<BattleWatcher>();
        for (const char* name : {FAITH_TEMPLE, EMERALD_DREAM_1, EMERALD_DREAM_2, EMERALD_DREAM_3, SAVIOR_TOWER, PERSONAL_CHALLENGES_1,
                                 PERSONAL_CHALLENGES_2, PERSONAL_CHALLENGES_3, ARENA_PLAYER_1X1, ARENA_HERO_5X5, ARENA_HERO_15X15})
            injector.get<game::network::BattleReportModel>().give<BattleWatcher>(name);
    }

protected:
    void arrived(int rounds, int of) override
    {
        // With of at 3, a call with 1 or 2 rounds does nothing and the call with 3 starts the
        // battle.
        if (rounds >= of) startOnceBattle();
    }

private:
    std::ostream& line() const
    {
        // The pattern takes 19 characters at its usual widths; snprintf cuts a longer text to fit.
        char clock[32];
        std::snprintf(clock, sizeof clock, "  %6.2f s  %02d:%02d  ", engine::Loop::current().time(), battleRunning.battleTime.minute(),
                      battleRunning.battleTime.second());
        return std::cout << clock;
    }
    std::string name(int entityId) const
    {
        const auto* fighter = soldier(entityId);
        return fighter && fighter->npc() ? fighter->npc()->name : "nobody";
    }
    void tell(const game::battle::BattleMovesVO& move) const
    {
        // The skill is taken from the first hit, so arrData must not be empty.
        line() << name(move.srcId) << (move.arrData[0]->skill ? " " + std::string(move.arrData[0]->skill->skillName) : "");
        for (const auto& hit : move.arrData)
            std::cout << ", " << name(hit->destId) << " " << hit->damage << (hit->isBang ? " critical" : "")
                      << (hit->isDecDamage ? " blocked" : "");
        std::cout << "\n";
    }
    void result()
    {
        // A win of any value but 1 is printed as lost.
        std::cout << (combatDamage.win == 1 ? "  won\n" : "  lost\n");
        for (const auto* side : {&soldiersA, &soldiersB}) {
            std::cout << "  side " << side->hpCurr() << "/" << side->hpTotal << ", alive " << side->aliveCount() << "/" << side->aliveTotal
                      << "\n";
            for (const auto& fighter : side->arrSoldiers)
                if (fighter->npc()) std::cout << "    " << fighter->npc()->name << " " << engine::text(fighter->hpVO()->value()) << "\n";
        }
        // place starts from 0 again for each side, so both rankings begin with 1.
        for (const auto& rows : {combatDamage.getBattleOutputA(), combatDamage.getBattleOutputB()})
            for (int place = 0; const auto* row : rows) std::cout << "  " << ++place << ". " << row->name << " " << row->strShow << "\n";
    }
};

}
