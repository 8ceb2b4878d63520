#pragma once
#include "engine/base/Log.h"
#include "game/services/network/EventQueueModel.h"
#include "game/services/network/Pomelo.h"
#include "game/toolkit/ui/UILayerSignal.h"
#include "support/LiveGame.h"

// The whole client on the bare main screen of a ready-made role. The test fails where the client logs a warning or an error,
// unless it sets `troubleExpected`.
struct InGame : LiveGame {
    // The account "1" plays the lord, "2" the squire. Farm battles, chat and mail come only into a `lively` game.
    explicit InGame(const std::string& id = "1", bool lively = false);
    ~InGame() override;
    void TearDown() override;

    void reconnect();                               // by the question that a lost connection leads to
    void dismissEvents();                           // the offline report and the bulletin board, as they come after an entry
    void open(game::ui::UILayerSignal::Code panel); // and waits until it can be touched
    void sync();                                    // until the server has answered all that was sent, and what followed from that
    void pass(double seconds);                      // plays that long, with the server keeping up
    void act(std::string_view control);             // touches, and waits for the answers
    void push(const std::string& route, const std::string& body); // from the server, now

    std::string shown(std::string_view control); // its text
    // The arguments of the requests on a route that ends so, since `served` was last cleared: {"heroId":21}
    std::vector<std::string> asked(const std::string& route) const;

    template<class T>
    T& get()
    {
        return injector.get<T>();
    }

    bool troubleExpected = false;

private:
    std::string _trouble;
    engine::Log::Sink _sink;
};
