#pragma once
#include "engine/base/Log.h"
#include "game/services/network/EventQueueModel.h"
#include "game/services/network/Pomelo.h"
#include "game/toolkit/ui/UILayerSignal.h"
#include "support/LiveGame.h"

// The whole client on the bare main screen of a ready-made role. The test fails if the client logs a warning or an error, unless it sets
// `troubleExpected`.
struct InGame : LiveGame {
    // The account "1" plays the lord, "2" the squire. What the servers do by themselves, such as farm battles, chat and mail, happens only
    // in a `lively` game.
    explicit InGame(const std::string& id = "1", bool lively = false);
    ~InGame() override;
    void TearDown() override;

    void reconnect();                               // presses OK in the alert about the lost connection
    void dismissEvents();                           // closes the offline report and the bulletin board, which may open after an entry
    void open(game::ui::UILayerSignal::Code panel); // and waits until it can be touched
    void sync();                                    // waits until the server has answered all requests, and those that the replies led to
    void pass(double seconds);                      // steps the clock by so much, and calls sync() every 0.25 s
    void act(std::string_view control);             // touches, and waits for the answers
    void push(const std::string& route, const std::string& body); // from the server, now

    std::string shown(std::string_view control); // its text
    std::string drawn(std::string_view control); // how it looks, in the words of a transcript; "" if it does not show
    bool wraps(std::string_view label);          // whether the lines of a long text, which it writes there, stay within the label
    // The arguments, such as {"heroId":21}, of each request since `served` was last cleared whose route ends in "." and `route`.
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
