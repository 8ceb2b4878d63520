#pragma once
#include "engine/base/Listener.h"

#include <initializer_list>
#include <memory>
#include <vector>

namespace engine
{

enum class Ease { LINEAR, QUAD_OUT, CUBIC_OUT, EXPO_OUT, BOUNCE_OUT };
double eased(Ease ease, double part); // `part` and the result go from 0 to 1

// A numeric property that tweens can change. Display objects offer X, Y, SCALE_X and so on.
struct Property {
    double (*get)(const Listener&);
    void (*set)(Listener&, double);
    bool operator==(const Property&) const = default;
};

struct TweenPoint {
    double x, y;
};

// One animation of one object. It starts when the loop next advances the tweens, or after its delay. Only then it reads the current values,
// from which to() starts and to which by() adds. It ends with its object. Keep no reference: a tween is destroyed when it has ended.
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
void stopTweens(const Listener& target); // the values stay as they are; no callback runs
bool isTweening(const Listener& target); // also while a tween waits for its delay

}
