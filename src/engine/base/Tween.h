#pragma once
#include "engine/base/Listener.h"

#include <initializer_list>
#include <memory>
#include <vector>

namespace engine
{

enum class Ease { LINEAR, QUAD_OUT, CUBIC_OUT, EXPO_OUT, BOUNCE_OUT };
double eased(Ease ease, double part); // both 0..1

// A number of an object that tweens can move. Display objects offer X, Y, SCALE_X and so on.
struct Property {
    double (*get)(const Listener&);
    void (*set)(Listener&, double);
    bool operator==(const Property&) const = default;
};

struct TweenPoint {
    double x, y;
};

// One animation of one object. It starts with the next turn of the loop, or after its delay; values "by" and the starting
// values are read when it starts. It ends with its target. Keep no reference: a tween is gone when it has ended.
//   tween(*card, 2, Ease::EXPO_OUT).to(SCALE_X, 1).to(SCALE_Y, 1).done(this, [this] { next(); });
class Tween
{
public:
    Tween& to(Property property, double end);
    Tween& by(Property property, double change);
    // A smooth curve from where the object is, through the points, to the last one.
    Tween& path(Property x, Property y, std::vector<TweenPoint> points);
    // A plain number from `from` to `end`; the last call gets exactly `end`.
    Tween& number(double from, double end, std::function<void(double)> call);
    Tween& delay(double seconds);

    // Callbacks are dropped when their owner has ended.
    Tween& started(const Listener* owner, std::function<void()> call);
    Tween& updated(const Listener* owner, std::function<void()> call);
    Tween& done(const Listener* owner, std::function<void()> call);

    struct Inner;
    explicit Tween(Listener& target, double seconds, Ease ease);
    ~Tween();

private:
    friend class Tweens;
    std::unique_ptr<Inner> _inner;
};

Tween& tween(Listener& target, double seconds, Ease ease = Ease::QUAD_OUT);
void stopTweens(const Listener& target); // where they are; no callback runs
bool isTweening(const Listener& target); // also while a tween waits for its delay

}
