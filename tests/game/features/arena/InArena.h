#pragma once
#include "engine/base/Clock.h"
#include "game/features/arena/Arena1v1Model.h"
#include "game/features/arena/HeroArenaModel.h"
#include "game/mirror/ranks/PlayerRankVO.h"
#include "game/toolkit/ui/AsyncImage.h"
#include "support/InGame.h"

#include <random>

// The whole client, with what it takes to read the arenas' screens and to play the server's part in a battle.
struct InArena : InGame {
    using Command = game::arena::ArenaCmdSignal;
    using Texts = std::vector<std::string>;

    // The same opponents at each run.
    InArena()
    {
        _sources = engine::Clock::replace({{}, {}, [this] { return std::uniform_real_distribution<>()(_dice); }});
    }
    ~InArena() override { engine::Clock::replace(_sources); }

    void enter(Command::Code arena)
    {
        get<Command>().doSignal(arena);
        pass(1.5);
    }

    // Adds to `all` the index of every visible image in `object` that begins with `prefix`, without the prefix.
    static void collect(const engine::DisplayObject* object, std::string_view prefix, const char* gap, std::string& all)
    {
        if (!object || !object->visible()) return;
        if (const auto* image = dynamic_cast<const game::ui::AsyncImage*>(object); image && image->index().starts_with(prefix))
            all += (all.empty() ? "" : gap) + image->index().substr(prefix.size());
        if (const auto* control = dynamic_cast<const engine::Control*>(object)) collect(control->background(), prefix, gap, all);
        if (const auto* box = dynamic_cast<const engine::Container*>(object))
            for (size_t i = 0; i < box->count(); ++i) collect(box->child(i), prefix, gap, all);
    }
    std::string pictures(std::string_view control, std::string_view prefix, const char* gap = " ")
    {
        std::string all;
        collect(find(control), prefix, gap, all);
        return all;
    }
    std::string place(std::string_view control) { return pictures(control, "commons/numbers/num_11_", ""); }
    std::string amount(std::string_view control) { return pictures(control, "commons/numbers/num_3_", ""); }
    std::string heads(std::string_view control) { return pictures(control, "heros/head/"); }
    bool enabled(std::string_view control) { return static_cast<engine::Control*>(find(control))->enabled(); }

    void setTickets(int instance, int left)
    {
        push("onInstanceInfoChanged",
             engine::text(R"({"instanceInfo":{"instanceTypeId":)", instance, R"(,"totalTickets":5,"useTickets":)", 5 - left, "}}"));
    }

    // A report of one round, in which the player's fighter 1 strikes the opponent's fighter 2 `moves` times.
    void report(const char* arena, int seed, bool won, const std::string& own, const std::string& enemy, int moves = 8)
    {
        std::string round;
        for (int i = 0; i < moves; ++i) round += engine::text(i ? "," : "", R"({"srcId":1,"chips":[{"destId":2,"addHp":-10}]})");
        report(arena, seed, won, own, enemy, round);
    }
    // The same with other moves: `round` holds them as JSON objects, separated by commas.
    void report(const char* arena, int seed, bool won, const std::string& own, const std::string& enemy, const std::string& round)
    {
        const std::string head = engine::text(R"({"instanceName":")", arena, R"(","instanceSeed":)", seed, ",");
        push("onBattleReportSummary",
             engine::text(head, R"("roundCount":1,"campStats":[{},{"damageHp":80},{"damageHp":40}],"win":)", won ? 1 : 2, "}"));
        push("onBattleReportALineup", head + R"("ALineup":[)" + own + "]}");
        push("onBattleReportBLineup", head + R"("BLineup":[)" + enemy + "]}");
        push("onBattleReportRound", head + R"("roundId":0,"rounds":[)" + round + "]}");
    }

private:
    std::mt19937 _dice;
    engine::Clock::Sources _sources;
};
