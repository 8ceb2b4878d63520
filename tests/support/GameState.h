/*
 * Wires the game to a fresh injector for each test and puts the test in the server's place.
 * Requests that the game sends through GatewayReqSignal are written to `asked`; nothing answers
 * them by itself. The test answers with reply() or speaks unasked with push(), both of which take
 * JSON text.
 */
#pragma once
#include "engine/base/Loop.h"
#include "engine/wiring/Wiring.h"
#include "game/app/wiring.h"
#include "game/services/core/AlertMsg.h"
#include "game/services/core/Core.h"
#include "game/services/network/GatewayReqSignal.h"
#include "game/services/network/GatewayResponseModel.h"
#include "game/services/network/GatewayService.h"
#include "support/Tables.h"
#include "support/heard.h"

#include <gtest/gtest.h>

// The whole game as wired, without a server: the test says what the server sends.
struct GameState : testing::Test, engine::Listener {
    engine::Loop loop;
    engine::Injector injector;
    engine::Wiring wiring{injector};
    std::string asked; // the codes of the requests that were sent, with their arguments

    explicit GameState(const std::map<std::string, std::string>& tables = {})
    {
        // These are static and outlast a test, so what an earlier one left has to be cleared
        // before the game is wired.
        game::Core::params = {};
        game::Core::params.formal = false; // no statistics
        game::Core::forgetPlayer();
        game::Core::level = game::Core::vip = 0;
        game::Core::roleName.clear();
        game::wire(wiring);
        openTables(tables);
        get<game::AlertMsg>();
        get<game::network::GatewayResponseModel>().buildTakers();
        get<game::network::GatewayReqSignal>().add(this, [this] {
            const auto& request = get<game::network::GatewayReqSignal>();
            asked += engine::text(request.type, engine::Record::list(request.obj.arguments).json(), " ");
        });
    }
    ~GameState() override { game::Core::params = {}; }

    template<class T>
    T& get()
    {
        return injector.get<T>();
    }
    // Bad JSON fails the test but does not stop it: the caller goes on with an empty record.
    static engine::Record json(const std::string& text)
    {
        std::string error;
        const auto record = engine::Record::parse(text, &error);
        EXPECT_TRUE(record) << error << ": " << text;
        return record.value_or(engine::Record());
    }
    void push(const std::string& route, const std::string& body) { get<game::network::GatewayService>().onPush(route, json(body)); }
    // Goes straight to the response signal by code, past the service that push() uses, so no
    // request need have been made.
    void reply(game::network::GatewayRespSignal::Code code, const std::string& body, engine::Payload kept = {})
    {
        get<game::network::GatewayRespSignal>().send(code, json(body), kept);
    }
};
