/*
 * Brings a running game to one tab of the player's panel, then lets a test read a control's
 * picture and push new equipment to the client.
 */
#pragma once
#include "game/mirror/player/PlayerVO.h"
#include "game/services/network/GatewayService.h"
#include "game/toolkit/ui/AsyncImage.h"
#include "support/InGame.h"

// The whole client with a tab of the player's screen open.
struct OnPlayerScreen : InGame {
    using Asked = std::vector<std::string>;

    explicit OnPlayerScreen(const char* tab, const std::string& id = "1") : InGame(id)
    {
        // The tab is a control of the panel, so the panel has to be open first. The log is emptied
        // last, and a test then finds only requests made after the opening.
        open(game::ui::UILayerSignal::TYPE_SHOW_PLAYER);
        act(std::string("uiplayer_base.") + tab);
        served.clear();
    }
    std::string pictureOf(std::string_view box)
    {
        // A missing control, one that is no Control and a background of another kind all end as
        // null here and give an empty text.
        const auto* control = dynamic_cast<engine::Control*>(find(box));
        const auto* image = control ? dynamic_cast<game::ui::AsyncImage*>(control->background()) : nullptr;
        return image ? image->index() : "";
    }
    // Puts a piece of equipment into the client's bag. The server does not know it.
    void receive(int itemId, int typeId, int pos, int armor, int quality = 3)
    {
        // Takes the path of a server push, so the client handles it like a real message. The
        // closing braces end baseProp, info, itemData and the message.
        get<game::network::GatewayService>().onPush(
            "onNewItem", *engine::Record::parse(engine::text(R"({"itemData":{"type":41,"level":70,"itemCount":1,"itemId":)", itemId,
                                                             R"(,"typeId":)", typeId, R"(,"quality":)", quality, R"(,"info":{"pos":)", pos,
                                                             R"(,"baseProp":{"armor":)", armor, "}}}}")));
    }

    game::player::PlayerVO& player = get<game::player::PlayerVO>();
};
