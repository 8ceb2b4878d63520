/*
 * Reads a whole script into commands and plays them against the stage and the window, one after
 * another, across iterations of the loop. Each step() passes the current command to run(), which
 * reports whether it is done, has to go on, or could not begin yet. Commands that last are called
 * again with the same arguments and tell their first call from later ones by _fresh, and their age
 * by passed(). Errors travel as exceptions up to step(), which adds the line.
 */
#include "Script.h"

#include "engine/base/Loop.h"
#include "engine/base/Record.h"
#include "engine/base/Text.h"
#include "engine/display/ImageFile.h"
#include "engine/display/Stage.h"
#include "engine/display/TapFilter.h"
#include "engine/io/Window.h"
#include "findShown.h"

#include <cstdio>
#include <fstream>
#include <sstream>
#include <stdexcept>

using namespace engine;

// Nothing is checked here beyond splitting, so an unknown command or a wrong argument shows up
// when its turn comes.
Script::Script(std::istream& lines, Stage& stage, Window& window) : _stage(stage), _window(window)
{
    std::string line;
    for (int number = 1; std::getline(lines, line); ++number) {
        std::istringstream words(line);
        Command c{number, {}, {}, {}};
        // Blank lines and remarks are left out but still counted, so the numbers in errors match
        // the script.
        if (!(words >> c.word) || c.word[0] == '#') continue;
        words >> std::ws;
        // Kept beside the parts because it preserves blanks inside, which `type` and `picture`
        // need: "a  b" stays whole here and becomes two parts below.
        std::getline(words, c.rest);
        while (!c.rest.empty() && (c.rest.back() == '\r' || c.rest.back() == ' ')) c.rest.pop_back();
        std::istringstream rest(c.rest);
        for (std::string part; rest >> part;) c.parts.push_back(part);
        _commands.push_back(std::move(c));
    }
}

// Commands that finish at once run in the same call and share its time; the first one that has to
// wait ends the call.
bool Script::step(double now)
{
    _now = now;
    while (_next < _commands.size()) {
        const Command& c = _commands[_next];
        // _next stays on this command, so later calls give false too and line() remains valid.
        if (c.word == "end") return false;
        // A command that answered LATER is still fresh, so its clock starts again at each try and
        // the wait does not count towards a hold.
        if (_fresh) _begun = now;
        try {
            const State state = run(c);
            _fresh = state != AGAIN;
            if (state != DONE) return true;
        } catch (const std::exception& e) {
            throw std::runtime_error(text("line ", c.line, " (", c.word, " ", c.rest, "): ", e.what()));
        }
        ++_next;
    }
    throw std::runtime_error("the script has no \"end\"");
}

// Throws for text that is no finite number.
static double number(const std::string& text)
{
    const auto n = Record(text).finite();
    // The parameter hides the function text, hence the full name.
    if (!n) throw std::runtime_error(engine::text("\"", text, "\" is no number"));
    return *n;
}

Script::State Script::run(const Command& c)
{
    const size_t count = c.parts.size();
    const auto expect = [&](bool right, const char* usage) {
        if (!right) throw std::runtime_error(text("usage: ", usage));
    };
    if (c.word == "touch") {
        expect(count == 1 || count == 2, "touch NAME | touch X Y");
        // Two parts are read as coordinates, so a name with a blank in it cannot be touched this
        // way.
        if (_fresh && count == 2) _at = {float(number(c.parts[0])), float(number(c.parts[1]))};
        if (count == 2) return press(_at, 0);
        return press(c.parts[0], 0);
    }
    if (c.word == "hold") {
        expect(count == 2, "hold NAME MS");
        return press(c.parts[0], number(c.parts[1]));
    }
    if (c.word == "drag") {
        expect(count == 5, "drag X1 Y1 X2 Y2 MS");
        return drag(c);
    }
    if (c.word == "type") {
        if (!_stage.focus()) throw std::runtime_error("no input has the focus");
        Loop::current().guard("input", [&] { _stage.typed(c.rest); });
        return DONE;
    }
    if (c.word == "key") {
        expect(!c.rest.empty(), "key NAME");
        if (!_fresh) return DONE; // the window has handled it meanwhile
        _window.pressKey(c.rest);
        // Ends this iteration, so that the next command finds the effects of the key.
        return AGAIN;
    }
    if (c.word == "wait" || c.word == "gone") {
        expect(count == 1 || count == 2, c.word == "wait" ? "wait NAME [MS]" : "gone NAME [MS]");
        return await(c, c.word == "wait");
    }
    if (c.word == "sleep") {
        expect(count == 1, "sleep MS");
        // Passed time is 0 on the first run, so "sleep 0" is done at once.
        return passed() < number(c.parts[0]) ? AGAIN : DONE;
    }
    if (c.word == "print") {
        expect(count == 1, "print NAME");
        std::puts(need(c.parts[0]).shownText().c_str());
        // Through a pipe the output would otherwise sit in the buffer while the script runs on.
        std::fflush(stdout);
        return DONE;
    }
    if (c.word == "picture") {
        expect(!c.rest.empty(), "picture FILE");
        const std::vector<uint8_t> png = writePng(_window.bitmap());
        std::ofstream file(c.rest, std::ios::binary);
        // Flushed before the check, since a full disk may show only when the buffer is written
        // out. A file that could not be opened fails here as well.
        if (!file.write(reinterpret_cast<const char*>(png.data()), std::streamsize(png.size())).flush())
            throw std::runtime_error("cannot write the file");
        return DONE;
    }
    throw std::runtime_error("no such command");
}

// A control that is named is touched only once TapFilter would accept the tap.
Script::State Script::press(const std::string& name, double milliseconds)
{
    // The place is looked up until the finger is down and then kept, so the finger goes up where
    // it came down even if the control has moved or vanished.
    if (_fresh) _at = middle(name);
    if (_fresh && dropsTap(_stage, _at)) return LATER;
    return press(_at, milliseconds);
}

// The finger comes down in one iteration of the loop and goes up in a later one, as a player's does.
Script::State Script::press(Point at, double milliseconds)
{
    if (_fresh) {
        _stage.touch(Touch::BEGAN, at);
        return AGAIN;
    }
    // With 0 the finger goes up in the very next iteration. With 500, begun at 2.0 s, it stays
    // down at 2.4 s and goes up at 2.5 s or later.
    if (passed() < milliseconds) return AGAIN;
    _stage.touch(Touch::ENDED, at);
    return DONE;
}

Script::State Script::drag(const Command& c)
{
    // Read before the touch begins, so a bad number throws while no finger is down.
    const Point from{float(number(c.parts[0])), float(number(c.parts[1]))}, to{float(number(c.parts[2])), float(number(c.parts[3]))};
    const double time = number(c.parts[4]);
    if (_fresh) {
        _stage.touch(Touch::BEGAN, from);
        return AGAIN;
    }
    // From x 0 to 100 in 200 ms, the finger is at 25 after 50 ms. A late iteration is held at 1,
    // and a time of 0 jumps to the end without dividing.
    const float part = time > 0 ? float(std::min(1., passed() / time)) : 1;
    _stage.touch(Touch::MOVED, from + (to - from) * part);
    if (part < 1) return AGAIN;
    _stage.touch(Touch::ENDED, to);
    return DONE;
}

Script::State Script::await(const Command& c, bool present)
{
    // Checked before the limit, so a control that appears in the last iteration still counts.
    // `gone` is also done at once for a control that was never there.
    if (bool(find(c.parts[0])) == present) return DONE;
    const double limit = c.parts.size() > 1 ? number(c.parts[1]) : 5000;
    if (passed() < limit) return AGAIN;
    throw std::runtime_error(text(present ? "not there after " : "still there after ", limit, " ms"));
}

DisplayObject* Script::find(const std::string& name) const
{
    // Searched anew on each call and not stored, as controls may come and go between iterations.
    return findShown(_stage, name);
}

DisplayObject& Script::need(const std::string& name) const
{
    DisplayObject* found = find(name);
    if (!found) throw std::runtime_error("no visible control of that name is on the stage");
    return *found;
}

// Gives the middle of the visible part, in stage coordinates, and throws if nothing of the control
// can be seen.
Point Script::middle(const std::string& name) const
{
    // Positions may be out of date until the layout has run, and the tap would land beside the
    // control.
    _stage.layOut();
    const DisplayObject& control = need(name);
    Rect on = control.areaIn(_stage).cut(_stage.area());
    for (const Container* c = control.parent(); c; c = c->parent()) // a container that scrolls shows only a part of it
        if (c->clip()) on = on.cut(c->stageMatrix() * *c->clip());
    if (on.empty()) throw std::runtime_error("the control lies outside the stage, or is scrolled away");
    // A control from x 900 to 1100 on a stage 960 wide is touched at 930, not at its own middle of
    // 1000, which lies outside.
    return {on.x + on.width / 2, on.y + on.height / 2};
}
