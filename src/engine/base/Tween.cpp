/*
 * Moves properties of a target over time. Tweens::start() appends a Tween, whose chained methods
 * fill its Inner with tracks, a number and callbacks; Tweens::advance() then passes the elapsed
 * seconds on. Inner::advance() turns them into an eased part from 0 to 1 and sets each property to
 * its place along the stops. The target is a bare pointer, usable while its life() lasts, so
 * alive() is asked again after callbacks that may end it.
 */
#include "engine/base/Loop.h"
#include "engine/base/Tweens.h"

#include <numbers>

namespace engine
{

namespace
{

struct Track {
    Property property;
    std::vector<double> stops; // the values that it passes; start() puts the current one in front
    bool relative;
};

struct OwnedCall {
    std::weak_ptr<const void> owner;
    std::function<void()> call;

    void run(Loop& loop) const
    {
        if (call && !owner.expired()) loop.guard("tween", call);
    }
};

// A Catmull-Rom spline through all stops; `part` goes from 0 to 1.
double along(const std::vector<double>& stops, double part)
{
    if (part >= 1) return stops.back();
    const size_t last = stops.size() - 1;
    const double place = part * double(last);
    // Needs two stops or more, so add tracks before the tween starts: start() puts the current
    // value in front. With stops 0, 10, 30 and part 0.5, `place` is 1, so i = 1, t = 0 and the
    // result is 10.
    const size_t i = std::min(size_t(std::max(0., place)), last - 1);
    const double t = place - double(i), a = stops[i], b = stops[i + 1];
    if (last == 1) return a + (b - a) * t;
    // An end has no neighbour beyond it, so one is made by mirroring: before a = 0, b = 10 comes
    // -10.
    const double before = i ? stops[i - 1] : 2 * a - b, after = i + 2 <= last ? stops[i + 2] : 2 * b - a;
    return 0.5 * (2 * a + (b - before) * t + (2 * before - 5 * a + 4 * b - after) * t * t + (3 * a - before - 3 * b + after) * t * t * t);
}

}

double eased(Ease ease, double part)
{
    if (part <= 0) return 0;
    if (part >= 1) return 1;
    const double left = 1 - part;
    switch (ease) {
    case Ease::LINEAR: return part;
    case Ease::QUAD_OUT: return 1 - left * left;
    case Ease::CUBIC_OUT: return 1 - left * left * left;
    // Reaches just 0.999 at 1, which is why the end is handled above.
    case Ease::EXPO_OUT: return 1 - std::pow(2, -10 * part);
    case Ease::BOUNCE_OUT: {
        constexpr double k = 7.5625, d = 2.75;
        // Each row is one parabola; for part 0.5 the second gives 7.5625 * (0.5 - 0.5455)^2 +
        // 0.75, about 0.766.
        for (const auto& [end, middle, height] : {std::array{1 / d, 0., 0.}, {2 / d, 1.5 / d, .75}, {2.5 / d, 2.25 / d, .9375}})
            if (part < end) return k * (part - middle) * (part - middle) + height;
        return k * (part - 2.625 / d) * (part - 2.625 / d) + .984375;
    }
    }
    return part;
}

struct Tween::Inner {
    Listener* target;
    std::weak_ptr<const void> life;
    double seconds;
    Ease ease;
    double delay = 0, passed = 0;
    bool running = false, ended = false;
    std::vector<Track> tracks;
    double from = 0, end = 0;
    std::function<void(double)> number;
    OwnedCall started, updated, done;

    bool alive() const { return !ended && !life.expired(); }

    void start(Loop& loop)
    {
        running = true;
        // Runs before the values are read, so it may still place the target.
        started.run(loop);
        if (!alive()) return;
        for (Track& t : tracks) {
            const double now = t.property.get(*target);
            if (t.relative)
                for (double& stop : t.stops) stop += now;
            // A change of 5 from a current 10 turns the stops {5} into {10, 15}.
            t.stops.insert(t.stops.begin(), now);
        }
    }

    void advance(Loop& loop, double step)
    {
        if (!alive()) return;
        passed += step;
        if (passed < delay) return;
        if (!running) start(loop);
        if (!alive()) return;
        // With delay 1, seconds 2 and passed 2, part is 0.5. Zero seconds finish in the same step
        // that starts the tween.
        const double part = seconds > 0 ? std::min(1., (passed - delay) / seconds) : 1, place = eased(ease, part);
        for (const Track& t : tracks) t.property.set(*target, along(t.stops, place));
        if (number) loop.guard("tween", [&] { number(part < 1 ? from + (end - from) * place : end); });
        if (alive()) updated.run(loop);
        if (part < 1 || !alive()) return;
        // Set before the callback, so that isTweening() no longer counts this tween inside it.
        ended = true;
        done.run(loop);
    }
};

Tween::Tween(Listener& target, double seconds, Ease ease) : _inner(std::make_unique<Inner>())
{
    _inner->target = &target;
    _inner->life = target.life();
    _inner->seconds = seconds;
    _inner->ease = ease;
}

Tween::~Tween() = default;

Tween& Tween::to(Property property, double end)
{
    _inner->tracks.push_back({property, {end}, false});
    return *this;
}

Tween& Tween::by(Property property, double change)
{
    _inner->tracks.push_back({property, {change}, true});
    return *this;
}

// Both tracks have equally many stops, so x and y keep together. Each stretch takes the same share
// of the eased time, whatever its length.
Tween& Tween::path(Property x, Property y, std::vector<TweenPoint> points)
{
    if (points.empty()) return *this;
    Track xs{x, {}, false}, ys{y, {}, false};
    for (const TweenPoint& p : points) {
        xs.stops.push_back(p.x);
        ys.stops.push_back(p.y);
    }
    _inner->tracks.push_back(std::move(xs));
    _inner->tracks.push_back(std::move(ys));
    return *this;
}

Tween& Tween::number(double from, double end, std::function<void(double)> call)
{
    _inner->from = from;
    _inner->end = end;
    _inner->number = std::move(call);
    return *this;
}

Tween& Tween::delay(double seconds)
{
    _inner->delay = seconds;
    return *this;
}

Tween& Tween::started(const Listener* owner, std::function<void()> call)
{
    _inner->started = {owner->life(), std::move(call)};
    return *this;
}

Tween& Tween::updated(const Listener* owner, std::function<void()> call)
{
    _inner->updated = {owner->life(), std::move(call)};
    return *this;
}

Tween& Tween::done(const Listener* owner, std::function<void()> call)
{
    _inner->done = {owner->life(), std::move(call)};
    return *this;
}

Tween& Tweens::start(Listener& target, double seconds, Ease ease)
{
    return _tweens.emplace_back(target, seconds, ease);
}

// Callbacks may start or stop tweens during the loop: new ones go to the end and stop() just
// marks, so ended ones are removed after it.
void Tweens::advance(Loop& loop, double seconds)
{
    size_t count = _tweens.size(); // tweens that start meanwhile wait for the next iteration
    for (auto t = _tweens.begin(); count > 0; ++t, --count) t->_inner->advance(loop, seconds);
    _tweens.remove_if([](const Tween& t) { return !t._inner->alive(); });
}

// A stopped tween does not call its done callback.
void Tweens::stop(const Listener& target)
{
    for (Tween& t : _tweens)
        if (t._inner->target == &target) t._inner->ended = true;
}

// A new object may get the address of an ended target, so the pointer alone doesn't prove a match.
bool Tweens::isTweening(const Listener& target) const
{
    return std::ranges::any_of(_tweens, [&](const Tween& t) { return t._inner->target == &target && t._inner->alive(); });
}

size_t Tweens::count() const
{
    return size_t(std::ranges::count_if(_tweens, [](const Tween& t) { return t._inner->alive(); }));
}

Tween& tween(Listener& target, double seconds, Ease ease)
{
    return Loop::current().tweens().start(target, seconds, ease);
}
void stopTweens(const Listener& target)
{
    Loop::current().tweens().stop(target);
}
bool isTweening(const Listener& target)
{
    return Loop::current().tweens().isTweening(target);
}

}
