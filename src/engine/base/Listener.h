#pragma once
#include <chrono>
#include <functional>
#include <memory>
#include <utility>

namespace engine
{

using Milliseconds = std::chrono::milliseconds;
using TimerId = unsigned; // 0 is no timer

// Base of everything that subscribes to signals, starts timers or tweens, or asks for something that arrives later.
// What it started ends with it: no callback ever reaches a listener that is gone.
class Listener
{
public:
    Listener() = default;
    Listener(const Listener&) {} // subscriptions belong to one object and are not copied
    Listener& operator=(const Listener&) { return *this; }
    virtual ~Listener();

    // A token that expires when the listener ends, or when endCallbacks() is called. Code that stores a callback keeps this token too, and
    // checks it before a call.
    std::weak_ptr<const void> life() const;

    // Ends all subscriptions, timers, tweens and pending requests now; new ones may follow.
    void endCallbacks() { _life.reset(); }

    // Replaces the token that life() gives, and returns the old one. The callbacks that were registered under a token end when nobody holds
    // it any more: so a screen can end the callbacks that it registered while it was shown, and keep the others.
    std::shared_ptr<const void> exchangeLife(std::shared_ptr<const void> life) { return std::exchange(_life, std::move(life)); }

    // Calls once after the time, or repeatedly (`times` 0: without end). The call always comes from the loop, even after 0 ms.
    TimerId after(Milliseconds time, std::function<void()> call);
    TimerId every(Milliseconds time, std::function<void()> call, int times = 0);
    void stop(TimerId& timer); // also sets `timer` to 0; it may have ended already

    template<class T>
    TimerId after(Milliseconds time, void (T::*method)())
    {
        return after(time, [me = static_cast<T*>(this), method] { (me->*method)(); });
    }
    template<class T>
    TimerId every(Milliseconds time, void (T::*method)(), int times = 0)
    {
        return every(
            time, [me = static_cast<T*>(this), method] { (me->*method)(); }, times);
    }

private:
    mutable std::shared_ptr<const void> _life; // made when first asked for
};

// A call for later, with its owner: it does nothing once the owner has ended.
template<class... Args>
class Callback
{
public:
    Callback() = default;
    Callback(const Listener* owner, std::function<void(Args...)> call) : _owner(owner->life()), _call(std::move(call)) {}
    template<class Owner, class T>
    Callback(Owner* owner, void (T::*method)(Args...)) : Callback(owner, [owner, method](Args... args) { (owner->*method)(args...); })
    {
    }
    explicit operator bool() const { return _call && !_owner.expired(); }
    void operator()(Args... args) const
    {
        if (*this) _call(args...);
    }

private:
    std::weak_ptr<const void> _owner;
    std::function<void(Args...)> _call;
};

// A pointer that reads null once its object has ended, or has ended its callbacks.
template<class T>
class Weak
{
public:
    Weak() = default;
    Weak(T* object) : _object(object)
    {
        if (object) _life = object->life();
    }
    T* get() const { return _life.expired() ? nullptr : _object; }
    T* operator->() const { return get(); }
    T& operator*() const { return *get(); }
    explicit operator bool() const { return get(); }

private:
    T* _object = nullptr;
    std::weak_ptr<const void> _life;
};

}
