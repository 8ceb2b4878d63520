#pragma once
#include "engine/display/Geometry.h"

#include <istream>
#include <string>
#include <vector>

namespace engine
{
class DisplayObject;
class Stage;
class Window;
}

// Plays the client as a player would: reads commands, one a line, and carries them out while the loop runs. docs/drive.md lists them.
class Script
{
public:
    Script(std::istream& lines, engine::Stage& stage, engine::Window& window);

    // To be called in each iteration of the loop, with the time in seconds. Runs commands until one has to wait. False when the script has
    // ended; a command that cannot be carried out throws std::runtime_error with its line and the reason.
    bool step(double now);
    int line() const { return _commands[_next].line; } // of the current command

private:
    struct Command {
        int line;
        std::string word, rest;
        std::vector<std::string> parts; // `rest`, split at blanks
    };
    enum State { DONE, AGAIN, LATER }; // AGAIN: runs on in the next iteration. LATER: has not begun, and is tried again then

    State run(const Command& command);
    State press(const std::string& name, double milliseconds);
    State press(engine::Point at, double milliseconds);
    State drag(const Command& command);
    State await(const Command& command, bool present);

    engine::DisplayObject* find(const std::string& name) const;
    engine::DisplayObject& need(const std::string& name) const;
    engine::Point middle(const std::string& name) const;
    double passed() const { return (_now - _begun) * 1000; } // milliseconds since the command began

    engine::Stage& _stage;
    engine::Window& _window;
    std::vector<Command> _commands;
    size_t _next = 0;
    double _now = 0, _begun = -1;
    bool _fresh = true; // the command has not run yet
    engine::Point _at;
};
