#pragma once
#include "engine/base/Clock.h"
#include "game/stress/Dice.h"
#include "support/InGame.h"

namespace stress
{

// One stepped clock for client and servers, and random numbers that repeat. Works from before the first login.
struct SteppedWorld {
    SteppedWorld();
    ~SteppedWorld();

    double elapsed = 0;                               // seconds
    double noon = 0;                                  // the value of `elapsed` at noon of the first day; each login sets it anew
    std::multimap<double, std::function<void()>> due; // what the servers do later, by `elapsed`
    std::optional<Dice> luck{Dice()};                 // the client's random numbers; without it each of them is 0.5

private:
    engine::Clock::Sources _before;
};

// A player who plays in rounds. A round has a number, from which its scene and all its chance follow. docs/testing.md has more.
struct Stress : SteppedWorld, InGame {
    struct Round {
        unsigned number;
        const std::string& scene;
    };

    Stress();
    ~Stress() override;

    static std::vector<Round> rounds(unsigned usually); // as many as STRESS_ROUNDS says, else `usually`; from number STRESS_SEED on
    void start(const Round& round);
    void note(const std::string& line); // adds a line to the story, which is printed if the test fails

    boost::json::object& renew(const std::string& id);    // the account, as it was before anybody played it
    void switchTo(const std::string& id, double day = 0); // a logout, up to the login screen
    void logIn(const std::string& id, double day = 0);    // a login, up to the bare main screen
    void reconnect(double day);                           // a new connection after a lost one, up to the bare main screen
    void order(boost::json::object switches);
    void behave(); // the servers do as they should again

    void step(double seconds); // steps the clock; the servers' replies and the images arrive meanwhile
    void draw();
    // Touches the controls of a way, as scenes.h describes it. False if one of them does not appear. `atQuestion` runs at each "?", before
    // the yes.
    bool walk(const std::string& way, const std::function<void()>& atQuestion = {});
    void leave(); // closes whatever stands open, without waiting for replies
    void touchAnything();
    bool touchOnward(); // what a player who wants to get on would touch; false where there is nothing
    void expectWayOn(); // fails unless touches alone lead back to the main screen, with a connection

    std::vector<engine::DisplayObject*> visible(engine::Container& in);
    std::string story(); // of the round so far

    Dice dice;
    std::function<bool(const std::string& route)> spoils; // whether this message is to be spoiled

private:
    void beginDay(double day);
    void drain();
    bool atHome();
    bool reaches(engine::DisplayObject& control);
    engine::DisplayObject* anyControl(const std::function<bool(const engine::DisplayObject&)>& wanted);
    void tapOn(engine::DisplayObject& control);
    void tapOn(engine::Point at);
    bool findWayHome();

    std::string _story;
    size_t _messages = 0;
};

}
