#pragma once
#include "engine/base/Listener.h"

#include <algorithm>
#include <cstring>
#include <functional>
#include <memory>
#include <vector>

namespace engine
{

// Base of every signal's list of listeners. It counts them all, so that a test can check that a closed screen leaves none behind.
class ListenerList
{
public:
    static size_t living(); // subscriptions, over all signals

protected:
    ListenerList();
    ListenerList(const ListenerList&) = delete;
    virtual ~ListenerList();
    virtual size_t count() const = 0; // subscriptions whose owner lives

private:
    ListenerList *_before = nullptr, *_next;
};

// A typed list of listeners, called in the order of adding. During a dispatch a listener may add, remove, dispatch again, or destroy
// itself, another listener or the signal. A listener added during a dispatch is first called by the next one.
template<class... Args>
class Signal
{
public:
    Signal() = default;
    Signal(const Signal&) {} // a copy starts without listeners
    Signal& operator=(const Signal&) { return *this; }
    ~Signal()
    {
        if (_slots) _slots->list.clear();
    }

    // Adding the same method of the same object again does nothing.
    template<class Owner, class T>
    void add(Owner* owner, void (T::*method)(Args...))
    {
        Slot slot = makeSlot(owner, method);
        for (const Slot& s : list())
            if (s.same(slot) && !s.life.expired()) return;
        append(std::move(slot));
    }
    template<class Owner, class T>
    void remove(Owner* owner, void (T::*method)(Args...))
    {
        const Slot slot = makeSlot(owner, method);
        for (Slot& s : list())
            if (s.same(slot)) s.life.reset();
        sweep(*_slots);
    }

    // Adds a function until its owner ends. Functions cannot be compared: each call adds another one.
    void add(const Listener* owner, std::function<void(Args...)> call)
    {
        Slot slot;
        slot.life = owner->life();
        slot.object = const_cast<Listener*>(owner);
        slot.function = std::make_shared<std::function<void(Args...)>>(std::move(call));
        slot.call = [](const Slot& s, Args... args) { (*s.function)(args...); };
        append(std::move(slot));
    }
    // Removes all subscriptions, of either form, that belong to the owner's current life().
    void removeAll(const Listener* owner)
    {
        const std::weak_ptr<const void> life = owner->life();
        for (Slot& s : list())
            if (!s.life.owner_before(life) && !life.owner_before(s.life)) s.life.reset();
        sweep(*_slots);
    }

    void dispatch(Args... args) const
    {
        dispatchThrough([](auto&& call) { call(); }, args...);
    }

    // Each call goes through `runner`, which may catch what it throws.
    template<class Runner>
    void dispatchThrough(Runner&& runner, Args... args) const
    {
        if (!_slots) return;
        const std::shared_ptr<Slots> slots = _slots; // a listener may destroy the signal
        const Depth depth(*slots);
        for (size_t i = 0, end = slots->list.size(); i < end && i < slots->list.size(); ++i) {
            const Slot slot = slots->list[i]; // the list may grow while the slot is called
            if (!slot.life.expired()) runner([&] { slot.call(slot, args...); });
        }
    }

    bool hasListeners() const
    {
        return _slots && std::any_of(_slots->list.begin(), _slots->list.end(), [](const Slot& s) { return !s.life.expired(); });
    }

private:
    struct Slot {
        std::weak_ptr<const void> life;
        void* object = nullptr;
        unsigned char method[16] = {}; // a pointer to a member function, as bytes
        void (*call)(const Slot&, Args...) = nullptr;
        std::shared_ptr<std::function<void(Args...)>> function;

        bool same(const Slot& o) const
        {
            return !function && !o.function && object == o.object && call == o.call && !std::memcmp(method, o.method, sizeof method);
        }
    };
    struct Slots : ListenerList {
        std::vector<Slot> list;
        int dispatching = 0;

        size_t count() const override
        {
            return size_t(std::count_if(list.begin(), list.end(), [](const Slot& s) { return !s.life.expired(); }));
        }
    };
    struct Depth {
        Slots& slots;
        explicit Depth(Slots& s) : slots(s) { ++slots.dispatching; }
        ~Depth()
        {
            --slots.dispatching;
            sweep(slots);
        }
    };

    template<class Owner, class T>
    static Slot makeSlot(Owner* owner, void (T::*method)(Args...))
    {
        static_assert(sizeof method <= sizeof Slot::method);
        Slot slot;
        slot.life = owner->life();
        slot.object = static_cast<T*>(owner);
        std::memcpy(slot.method, &method, sizeof method);
        slot.call = [](const Slot& s, Args... args) {
            void (T::*m)(Args...);
            std::memcpy(&m, s.method, sizeof m);
            (static_cast<T*>(s.object)->*m)(args...);
        };
        return slot;
    }

    // Drops ended listeners before the list grows: a signal that is rarely dispatched would otherwise collect them.
    void append(Slot slot)
    {
        if (list().size() == list().capacity()) sweep(*_slots);
        list().push_back(std::move(slot));
    }

    // Drops ended listeners, except during a dispatch, which goes through the list by index.
    static void sweep(Slots& slots)
    {
        if (!slots.dispatching) std::erase_if(slots.list, [](const Slot& s) { return s.life.expired(); });
    }

    std::vector<Slot>& list()
    {
        if (!_slots) _slots = std::make_shared<Slots>();
        return _slots->list;
    }

    std::shared_ptr<Slots> _slots; // made for the first listener
};

}
