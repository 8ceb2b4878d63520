#include "engine/display/Stage.h"

#include "engine/base/Loop.h"
#include "engine/display/Painter.h"
#include "engine/display/TapFilter.h"

namespace engine
{

static TapFilter tapFilter; // of the latest stage

Stage::Stage()
{
    tapFilter = {};
    setName("stage");
    join(this);
    Loop::current().frame.add(this, [this](double) {
        tapFilter.frameShown(*this);
        cancelCoveredTouch();
    });
}

Stage::~Stage() = default;

Stage::Path Stage::pathTo(DisplayObject* target) const
{
    Path path;
    for (DisplayObject* o = target; o; o = o->parent()) path.push_back(o);
    return path;
}

// Objects on the path may end during the loop. If one takes the touch over, the loop stops: takeTouch() has notified the others.
void Stage::dispatchTouch(const Path& path, Touch touch)
{
    const auto first = std::find_if(path.begin(), path.end(), [](const auto& o) { return bool(o); });
    if (first == path.end()) return;
    touch.target = first->get();
    const unsigned takeovers = _takeovers;
    // An object that has been hidden or removed was not pressed: its touch ends as cancelled. On the path, which leads up to the stage,
    // such objects come before the first shown one.
    const auto firstShown = std::ranges::find_if(path, [](const auto& o) { return o && o->shown(); });
    const auto guarded = [](auto&& call) { Loop::current().guard("touch", call); }; // so that the others are notified even if one throws
    for (auto o = first; o != path.end() && takeovers == _takeovers; ++o) {
        Touch own = touch;
        if (touch.phase == Touch::ENDED && o < firstShown) own.cancelled = true;
        if (*o) (*o)->touched.dispatchThrough(guarded, own);
    }
}

bool dropsTap(Stage& stage, Point at)
{
    stage.layOut();
    return !TapFilter(tapFilter).accepts(stage, at);
}

void dropQuickTaps()
{
    tapFilter.restart();
}

void Stage::touch(Touch::Phase phase, Point at, int id)
{
    layOut(); // or the touch would meet an outdated layout
    auto finger = std::find_if(_fingers.begin(), _fingers.end(), [id](const Finger& f) { return f.id == id; });
    const auto touched = [&] {
        DisplayObject* found = hit(at);
        return found ? found : this;
    };
    if (phase == Touch::BEGAN) {
        if (finger != _fingers.end()) _fingers.erase(finger);                        // its end got lost
        const Path path = tapFilter.accepts(*this, at) ? pathTo(touched()) : Path{}; // a dropped tap reaches no object
        _fingers.push_back({id, path, at, at, TapFilter::panelAt(*this, at)});
        dispatchTouch(path, {Touch::BEGAN, at, nullptr, id});
    } else if (finger != _fingers.end()) {
        finger->at = at;
        const Path path = finger->path;
        if (phase == Touch::ENDED) {
            _fingers.erase(finger);
            tapFilter.lifted(at);
        }
        dispatchTouch(path, {phase == Touch::ENDED ? Touch::ENDED : Touch::MOVED, at, nullptr, id});
    } else if (phase != Touch::ENDED) {
        const Path now = phase == Touch::LEFT ? Path{} : pathTo(touched());
        Path left = std::exchange(_hovered, now);
        std::erase_if(left, [&now](const auto& o) {
            return std::any_of(now.begin(), now.end(), [&o](const auto& n) { return n.get() == o.get(); });
        });
        dispatchTouch(left, {Touch::LEFT, at, nullptr, id});
        dispatchTouch(now, {Touch::HOVER, at, nullptr, id});
    }
}

void Stage::takeTouch(int id, DisplayObject* by)
{
    for (Finger& f : _fingers) {
        if (f.id != id) continue;
        Path others = std::exchange(f.path, {by});
        std::erase_if(others, [by](const auto& o) { return o.get() == by; });
        Touch end{Touch::ENDED, f.at, nullptr, id};
        end.cancelled = true;
        ++_takeovers;
        return dispatchTouch(others, end);
    }
}

// Cancels a touch if another panel has covered the one on which it began.
void Stage::cancelCoveredTouch()
{
    if (!_fingers.empty()) layOut();
    for (Finger& f : _fingers) {
        const DisplayObject* const now = f.panel ? TapFilter::panelAt(*this, f.began) : nullptr;
        if (!now || now == f.panel.get()) continue;
        f.panel = {};
        return takeTouch(f.id, nullptr); // this may change _fingers: the others wait for the next frame
    }
}

static TextTarget* textTarget(DisplayObject* object)
{
    return dynamic_cast<TextTarget*>(object);
}

void Stage::setFocus(DisplayObject* object)
{
    DisplayObject* before = _focus.get();
    if ((!before && !object) || (object && (object->_stage != this || object->_leaving))) return;
    if (before != object) {
        _focus = object;
        if (auto* t = textTarget(before)) t->focusLost();
        if (auto* t = textTarget(_focus.get())) t->focusGained();
    }
    focusChanged.dispatch(_focus.get());
}

void Stage::turnWheel(Point at, Point by)
{
    layOut();
    for (DisplayObject* o = hit(at); o; o = o->parent())
        if (auto* t = dynamic_cast<WheelTarget*>(o); t && t->wheelTurned(by)) return;
}

void Stage::keyDown(const Key& key)
{
    keyWentDown.dispatch(key);
    if (auto* t = textTarget(focus())) t->keyPressed(key);
}

void Stage::keyUp(const Key& key)
{
    keyWentUp.dispatch(key);
}

void Stage::typed(std::string_view text)
{
    if (auto* t = textTarget(focus())) t->typed(text);
}

void Stage::composing(std::string_view text, size_t cursor, size_t length)
{
    if (auto* t = textTarget(focus())) t->composing(text, cursor, length);
}

void Stage::render(Painter& painter)
{
    layOut();
    _changed = false;
    Look look;
    look.alpha = alpha();
    draw(painter, look);
}

}
