#pragma once
#include "engine/base/Clock.h"
#include "game/stress/Dice.h"
#include "support/InGame.h"

namespace stress
{

// The time and the chance of client and servers alike, from before the first login.
struct SteppedWorld {
    SteppedWorld();
    ~SteppedWorld();

    double elapsed = 0;                               // seconds
    double noon = 0;                                  // of the first day: at each login
    std::multimap<double, std::function<void()>> due; // of the servers
    std::optional<Dice> luck{Dice()};                 // the client's; without it every chance falls in the middle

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

    static std::vector<Round> rounds(unsigned usually); // as the environment asks
    void start(const Round& round);
    void note(const std::string& line); // what is done, to be told at a failure

    boost::json::object& renew(const std::string& id);    // the account, as it was before anybody played it
    void switchTo(const std::string& id, double day = 0); // a logout, up to the login screen
    void logIn(const std::string& id, double day = 0);    // and on to the bare main screen
    void reconnect(double day);                           // the same, from a lost connection on
    void order(boost::json::object switches);
    void behave(); // the servers do as they should again

    void step(double seconds); // with all that the servers answer and all pictures that are asked for
    void draw();
    // False where a control of the way does not come. `atQuestion` runs where the way expects one, before the yes.
    bool walk(const std::string& way, const std::function<void()>& atQuestion = {});
    void leave(); // whatever stands open, without waiting for answers
    void touchAnything();
    bool touchOnward(); // what a player who wants to get on would touch; false where there is nothing
    void expectWayOn(); // by touches alone, to the main screen of a client that is connected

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
