/*
 * Gives tests of shops and rewards short ways to read what the client holds, to answer
 * confirmations, and to change the day or the player. The figures come from the client's own
 * models, not from the servers.
 */
#pragma once
#include "engine/base/Clock.h"
#include "game/mirror/bag/BagModel.h"
#include "game/mirror/player/PlayerVO.h"
#include "game/mirror/state/BagCells.h"
#include "game/services/core/AlertMsg.h"
#include "game/services/network/ServerTimeModel.h"
#include "support/InGame.h"

#include "engine/controls/ToggleButton.h"

// The game, for screens on which the player spends and claims.
struct Spending : InGame {
    using P = game::ui::UILayerSignal;
    using Asks = std::vector<std::string>;
    using InGame::InGame;

    game::player::PlayerVO& player = get<game::player::PlayerVO>();

    double diamonds() { return player.money->diamonds(); }
    int held(int typeId)
    {
        // An item the player lacks still gives a cell to ask; exist() tells whether it counts.
        const game::BagVO* cell = get<game::BagCells>().getItemsByTypeId(typeId);
        return cell->exist() ? cell->itemCount() : 0;
    }
    // Moves the bag's size, not its contents: with 30 cells in use, a count of 2 makes the size
    // 32.
    void leaveFreeCells(int count) { player.bagCount = get<game::bag::BagModel>().useItemsCount() + count; }

    void enter(std::string_view button) // and waits for its panel
    {
        act(button);
        pass(1.5);
    }
    void confirmForThisLogin() { answerForThisLogin("alert.ok"); }
    void answerForThisLogin(const char* button) // with the box ticked
    {
        // The alert must be open already. The box is ticked before the button, which answers the
        // alert.
        tick(*static_cast<engine::Container*>(find("alert")));
        act(button);
    }
    void passMidnight()
    {
        // Tells the client that it is 23:59:57 on its present day, so the 5 seconds that follow
        // end 2 seconds into the next one.
        engine::LocalTime late = engine::Clock::local(get<game::network::ServerTimeModel>().date());
        late.hour = 23;
        late.minute = 59;
        late.second = 57;
        push("onSrvTime", engine::text(R"({"srvTime":)", int64_t(engine::Clock::fromLocal(late)), "}"));
        pass(5);
    }
    void comeBackAs(const std::string& id)
    {
        changeAccount(id);
        enters();
        dismissEvents();
        // Drops what the login and the dismissed events have logged.
        served.clear();
    }

private:
    static void tick(engine::Container& in)
    {
        // Sets the box rather than toggling it, so one already ticked stays ticked.
        if (auto* check = dynamic_cast<engine::Check*>(&in)) check->setSelected(true);
        for (size_t i = 0; i < in.count(); ++i)
            if (auto* child = dynamic_cast<engine::Container*>(in.child(i))) tick(*child);
    }
};
