/*
 * Compares the tables of server messages and of panels with what the wired game has registered, so
 * that a new row without a taker fails here.
 */
#include "game/services/network/GatewayRequests.h"
#include "game/services/network/GatewayResponseModel.h"
#include "game/services/network/GatewayTables.h"
#include "game/toolkit/ui/Panels.h"
#include "support/Screens.h"

using namespace game;
using R = network::GatewayRespSignal;

using WiringTest = Screens;

TEST_F(WiringTest, WhatTheServerSendsHasATaker)
{
    // No screen shows investments, the treasure's daily limits or what mail was read, and pushes tell of a changed skin.
    const std::set<int> unused{0,
                               R::TYPE_INIT_INVESTMENTS,
                               R::TYPE_INVESTMENT_CHANGED,
                               R::TYPE_INIT_TREASURE_BAY_LIMIT,
                               R::TYPE_TREASURE_BAY_LIMIT_CHANGED,
                               R::TYPE_READ_MAIL,
                               R::TYPE_PLAYER_USE_SKIN_RETURN};
    const auto& responses = injector.get<network::GatewayResponseModel>();
    // A row passes if its response is listed as unused or if some model takes it. The route is
    // printed to name the row that failed.
    const auto check = [&](const auto& rows) {
        for (const auto& row : rows) EXPECT_TRUE(unused.contains(row.response) || responses.isTaken(row.response)) << row.route;
    };
    check(network::PUSHES);
    check(network::REQUESTS);
}

// Panels are looked up by the code of their row; the id is printed because it tells more than the
// code.
TEST_F(WiringTest, EveryPanelIsWired)
{
    for (const ui::PanelRow& row : ui::PanelRow::all()) EXPECT_TRUE(injector.get<ui::Panels>().panels.contains(row.code)) << row.id;
}
