#include "engine/controls/ScreenNavigator.h"

#include "engine/base/Log.h"
#include "engine/base/Loop.h"

#include <numbers>

namespace engine
{

ScreenNavigator::ScreenNavigator() : _shownScreens(make<Container>()) {}

ScreenNavigator::~ScreenNavigator() = default;

void ScreenNavigator::keep(const std::string& id, std::unique_ptr<DisplayObject> screen, Container* same)
{
    if (id.empty() || !_screens.try_emplace(id, Screen{std::move(screen), same}).second)
        throw std::logic_error("navigator: the id \"" + id + "\" is empty or taken");
}

Container* ScreenNavigator::screen(std::string_view id) const
{
    const auto found = _screens.find(id);
    return found == _screens.end() ? nullptr : found->second.screen;
}

void ScreenNavigator::endAll()
{
    Control::endAll();
    ++_latestChange; // stops a change() that is under way, as a screen's hook may call this
    for (auto& [id, screen] : std::exchange(_screens, {})) end(std::move(screen.kept));
}

void ScreenNavigator::show(std::string_view id, Transition transition)
{
    if (!screen(id)) return Log::warning("navigator: there is no screen \"", id, "\"");
    change(std::string(id), transition);
}

// The hooks of the screens may request yet another screen, which then replaces this one.
void ScreenNavigator::change(std::string id, Transition transition)
{
    if (id == _activeId) return;
    endTransition();
    // endTransition() runs hooks, which may have changed the screen again or ended all screens.
    if (!_leavingId.empty() || id == _activeId || (!id.empty() && !screen(id))) return;
    const unsigned change = ++_latestChange;
    const std::string before = std::exchange(_activeId, std::move(id));
    if (before.empty() || _activeId.empty()) transition = NONE;
    if (transition == NONE) takeOff(before);
    if (change != _latestChange) return;

    if (transition != NONE) _leavingId = before;
    if (!_activeId.empty()) {
        takeOff(_activeId); // still there if its own hook has requested it again while it was being taken off
        _shownScreens->add(std::move(_screens.find(_activeId)->second.kept));
    }
    if (!_leavingId.empty()) layOut(); // a transition needs the screens' sizes
    if (change != _latestChange) return;
    if (!_leavingId.empty()) startTransition(transition);
    changed.dispatch();
}

void ScreenNavigator::takeOff(const std::string& id)
{
    auto taken = _shownScreens->take(screen(id));
    if (!taken) return;
    if (const auto found = _screens.find(id); found != _screens.end()) // a hook may have ended all screens
        found->second.kept = std::move(taken);
    else
        end(std::move(taken));
}

void ScreenNavigator::startTransition(Transition transition)
{
    if (transition == KEEP) return;
    Container* screens[] = {screen(_leavingId), active()};
    for (Container* s : screens) {
        _positionsBefore.push_back({s, s->x(), s->y(), s->pivotX(), s->pivotY()});
        if (transition != FLIP) continue;
        const Point centre{s->width() / 2, s->height() / 2};
        s->move(s->x() + (centre.x - s->pivotX()) * s->scaleX(), s->y() + (centre.y - s->pivotY()) * s->scaleY());
        s->setPivot(centre.x, centre.y);
    }
    const auto step = [this, transition, old = screens[0], next = screens[1]](double part) {
        constexpr double HALF = std::numbers::pi / 2;
        if (transition == COVER) return next->setX(_positionsBefore.back().x + float(1 - part) * width());
        old->setRotation3D(0, float(HALF * std::min(1., part * 2)));
        next->setRotation3D(0, float(-HALF * std::min(1., 2 - part * 2)));
    };
    step(0);
    // `_shownScreens` is ours alone, so nobody else can stop its tween.
    tween(*_shownScreens, transition == COVER ? COVER_SECONDS : FLIP_SECONDS).number(0, 1, step).done(this, [this] { endTransition(); });
}

void ScreenNavigator::endTransition()
{
    if (_leavingId.empty()) return;
    stopTweens(*_shownScreens);
    for (const Position& p : std::exchange(_positionsBefore, {})) {
        p.screen->setPivot(p.pivotX, p.pivotY);
        p.screen->move(p.x, p.y);
        p.screen->setRotation3D(0, 0);
    }
    takeOff(std::exchange(_leavingId, ""));
}

}
