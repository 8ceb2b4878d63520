#pragma once
#include "engine/base/Tween.h"

#include <list>

namespace engine
{

class Loop;

// The tweens under way, moved by the loop.
class Tweens
{
public:
    Tween& start(Listener& target, double seconds, Ease ease);
    void advance(Loop& loop, double seconds);
    void stop(const Listener& target);
    bool isTweening(const Listener& target) const;
    size_t count() const; // under way

private:
    std::list<Tween> _tweens; // a list, because a tween may start others while it moves
};

}
