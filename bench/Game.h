#pragma once
#include "game/app/Client.h"
#include "game/toolkit/ui/UILayerSignal.h"

// The client on the main screen of the ready-made role, with the world's servers in a process of their own. All times are
// milliseconds of the client's own thread. Run the programs at the top of the sources.
class Game
{
public:
    // A LARGE role has 100 heroes and 1,000 items. What the servers do by themselves, such as farm battles, chat and mail, happens only in
    // a `lively` game.
    enum Role { READY_MADE, LARGE };
    explicit Game(Role role = LARGE, bool lively = false);

    template<class T>
    T& get()
    {
        return engine::Injector::current().get<T>();
    }
    engine::DisplayObject* find(std::string_view path); // `path` as in a script of `drive`; null if none is visible
    void touch(std::string_view path);
    void control(const std::string& switches); // of the servers, see docs/world-server.md

    struct Turns {
        double longest = 0, mean = 0, total = 0;
        double real = 0; // the longest by the wall clock, including all waiting for the GPU; 0 without `first`
    };
    Turns run(double seconds, const std::function<void()>& first = {}); // in real time; `first` runs in the first turn and is measured too
    Turns open(game::ui::UILayerSignal::Code panel);
    void close(game::ui::UILayerSignal::Code panel);
    static double timed(const std::function<void()>& work);
    static double privateMegabytes();

    Turns entry; // from the start button until the player's data have all come
    game::Client& client() { return *_client; }

private:
    uint16_t _port; // of the servers' HTTP
    std::unique_ptr<game::Client> _client;
};
