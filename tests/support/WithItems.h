#pragma once
#include "game/mirror/bag/BagModel.h"
#include "game/mirror/player/PlayerVO.h"
#include "game/mirror/state/BagCells.h"
#include "game/services/tables/Columns.h"
#include "support/InGame.h"

// The game, with ways to change what the client believes to be in the bag. The server knows nothing of these changes.
struct WithItems : InGame {
    using InGame::InGame;
    using Panel = game::ui::UILayerSignal;
    using Texts = std::vector<std::string>;

    game::bag::BagModel& bag() { return get<game::bag::BagModel>(); }
    game::player::PlayerVO& player() { return get<game::player::PlayerVO>(); }
    game::BagVO& cell(int typeId) { return *get<game::BagCells>().getItemsByTypeId(typeId); }

    // Sets how many the client has of an item that stacks; 0 removes it.
    void hold(int typeId, int count)
    {
        using engine::Record;
        const game::BagVO& held = cell(typeId);
        const int kind = held.type() ? held.type() : game::ItemType::ITEM_TYPE_RUNE;
        const Record body = Record::map({{"itemData", Record::map({{"itemId", held.exist() ? held.itemId() : 1e6 + typeId},
                                                                   {"typeId", typeId},
                                                                   {"type", kind},
                                                                   {"name", std::string(held.tbl->getName())},
                                                                   {"quality", 3},
                                                                   {"itemCount", count}})}});
        if (!count)
            bag().removeItem(body);
        else if (held.exist())
            bag().recountItem(body);
        else
            bag().addNewItem(body);
    }
    void leaveFree(int cells) { player().bagCount = bag().useItemsCount() + cells; }

    // Whether the touch shows the text and sends nothing.
    testing::AssertionResult refuses(std::string_view control, const std::string& why)
    {
        served.clear();
        act(control);
        if (sees(why) && served.empty()) return testing::AssertionSuccess();
        return testing::AssertionFailure() << why << state();
    }
};
