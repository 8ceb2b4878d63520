#pragma once
#include "engine/base/Signal.h"

namespace game
{

// Whether a red dot shows that there is something to do. The hints set it, `flag = true`; screens read it, `flag()`, or follow it.
class Flag : public engine::Listener
{
public:
    Flag() = default;
    Flag(const Flag&) = delete;

    bool operator()() const { return _on; }
    void operator=(bool on);

    // Calls now, and at each change for as long as the owner lives.
    void follow(const engine::Listener* owner, std::function<void(bool)> call) const;
    void unfollow(const engine::Listener* owner) const { _changed.removeAll(owner); }

private:
    bool _on = false;
    mutable engine::Signal<bool> _changed;
};

// A flag that is on while any of its parts is on. The parts must live as long as it does.
class AnyFlag : public Flag
{
public:
    AnyFlag(std::initializer_list<const Flag*> parts);

private:
    std::vector<const Flag*> _parts;
};

}
