#pragma once
#include "game/mirror/state/Flag.h"
#include "support/LiveGame.h"

// Fails unless each of these flags lights the dot of its own control alone. Leaves all of them off.
inline void expectOwnDots(LiveGame& game, const std::vector<std::pair<game::Flag*, const char*>>& dots)
{
    for (const auto& [lit, its] : dots) {
        for (const auto& [flag, control] : dots) *flag = flag == lit;
        for (const auto& [flag, control] : dots) EXPECT_EQ(bool(game.find(engine::text(control, ".dot"))), flag == lit) << its;
    }
    for (const auto& [flag, control] : dots) *flag = false;
}
