/*
 * Prepares a logged-in player and makes items for screens to show. The constructor sends the login
 * data and the profession through the game's own network services, then dresses the player. Tests
 * get further items from cell() and helmet(), which build JSON in the server's form and have a
 * BagVO parse it. The fixture owns these items, so they last as long as the test.
 */
#pragma once
#include "game/mirror/player/PlayerVO.h"
#include "game/services/core/Core.h"
#include "game/services/network/GatewayRespSignal.h"
#include "game/services/network/GatewayResponseModel.h"
#include "game/services/network/GatewayService.h"
#include "game/toolkit/ui/CindralFunc.h"
#include "game/toolkit/ui/TipsLayerView.h"
#include "support/Screens.h"

// A stage for screens about items: `room` holds them, and tips open above it. The player is logged in, a hunter of level 30 who wears a
// helmet.
struct ItemScreens : Screens {
    engine::Box* room = stage.make<engine::Box>();
    game::ui::TipsLayerView* layer = stage.make<game::ui::TipsLayerView>();
    // Held by pointer, so that references which cell() gave out stay valid when the vector grows.
    std::vector<std::unique_ptr<game::BagVO>> cells;
    game::player::PlayerVO& player = injector.get<game::player::PlayerVO>();

    ItemScreens()
    {
        room->setSize(1280, 720);
        room->setBackground(game::ui::CindralImageFactory::createImage("bigFiles/page", 1280, 720));
        game::Core::params.formal = false; // no statistics
        // Comes before the messages below, so that the takers exist when the first one arrives.
        injector.get<game::network::GatewayResponseModel>().buildTakers();
        injector.get<game::network::GatewayService>().onPush("onInitData",
                                                             json(R"({"data": {"profession": 11, "name": "阿棠", "level": 30}})"));
        injector.get<game::network::GatewayRespSignal>().send(game::network::GatewayRespSignal::TYPE_PLAYER_USE_PROFESSION,
                                                              json(R"({"profession": 11})"), {});
        // Weaker than what helmet() makes, so the two can be compared: armor 44 against 67,
        // propStre 60 against 90, propEndu 80 against 120, and no bangRate.
        player.worn(1)->parse(equipment(412001, 1, 20, 3, R"("armor": 44)", R"("propStre": 60, "propEndu": 80)", 1));
    }
    // The parameters are static and would carry over into the next test.
    ~ItemScreens() override { game::Core::params = {}; }
    static engine::Record json(const std::string& text)
    {
        std::string error;
        const auto record = engine::Record::parse(text, &error);
        EXPECT_TRUE(record) << error << ": " << text;
        return record.value_or(engine::Record());
    }
    static bool has(const std::string& text, const char* part) { return text.find(part) != text.npos; }
    // `basics` and `additional` are JSON members without the braces around them, such as "armor":
    // 44; an empty string gives an empty object. The counter gives each piece its own itemId, from
    // 1001 on, and runs on from test to test within a process, so no test should count on a
    // certain id.
    static engine::Record equipment(int typeId, int pos, int level, int quality, const std::string& basics, const std::string& additional,
                                    int inUse = 0)
    {
        static int items = 1000;
        return json(engine::text(R"({"type": 41, "typeId": )", typeId, R"(, "itemId": )", ++items, R"(, "level": )", level,
                                 R"(, "quality": )", quality, R"(, "inUse": )", inUse, R"(, "info": {"pos": )", pos, R"(, "baseProp": {)",
                                 basics, R"(}, "addProp": {)", additional, "}}}"));
    }
    // Adds a new cell at each call, even for the same item.
    game::BagVO& cell(const engine::Record& item)
    {
        cells.push_back(std::make_unique<game::BagVO>());
        cells.back()->parse(item);
        return *cells.back();
    }
    game::BagVO& cell(int type, int typeId, int quality, int count = 1)
    {
        // Starts at 5000 to keep clear of the ids that equipment() gives out.
        static int items = 5000;
        return cell(json(engine::text(R"({"type": )", type, R"(, "typeId": )", typeId, R"(, "itemId": )", ++items, R"(, "quality": )",
                                      quality, R"(, "itemCount": )", count, "}")));
    }
    // Has the same position as the worn one, 1, and the player's own level, 30.
    game::BagVO& helmet(int quality = 5)
    {
        return cell(equipment(413001, 1, 30, quality, R"("armor": 67)", R"("propStre": 90, "propEndu": 120, "bangRate": 0.012)"));
    }
};
