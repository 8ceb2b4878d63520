#pragma once
#include "game/mirror/state/Keys.h"
#include "game/mirror/state/VOSignal.h"

namespace game
{

// Base of every value object: a piece of the server's state that announces its changes. Holders, models and screens listen to
// its signal. A value object is one of its kind: it is never copied, and what changes is changed in place.
//
//   class MoneyVO : public VOBase
//   {
//   public:
//       Field<double> sliverCoin{this, VOSignal::TYPE_SLIVER_COIN}, diamonds{this, VOSignal::TYPE_DIAMONDS};
//
//   protected:
//       void keys(Keys& k) override { k("coin", sliverCoin)("gold", diamonds); }
//   };
class VOBase : public engine::Listener
{
public:
    VOBase() = default;
    VOBase(const VOBase&) = delete;
    VOBase& operator=(const VOBase&) = delete;

    VOSignal signal;

    // Changes the fields whose keys the record has, in the order of keys().
    virtual void parse(const engine::Record& record);
    engine::Record state() const; // the same fields as they stand

protected:
    virtual void keys(Keys&) {}

    // A field or a followed child has changed. A class that draws consequences does so here, then calls its base, which
    // announces the code with this object.
    virtual void changed(int code) { signal.dispatch(code, this); }
    void follow(VOBase& part); // a part for good: its codes run through changed(). One that may be replaced is a Child.

private:
    void onPart(int code, const engine::Payload&) { changed(code); }
    template<class T>
    friend class Field;
    friend class Follower;
};

// A value that announces its change: `money.diamonds()` reads, `money.diamonds = 5` stores and announces where 5 is new.
template<class T>
class Field
{
public:
    Field(VOBase* owner, int code, T value = {}) : _owner(owner), _value(std::move(value)), _code(code) {}
    Field(const Field&) = delete;

    const T& operator()() const { return _value; }
    int code() const { return _code; }
    void operator=(T value)
    {
        if (value != value || (value == _value && !_forgotten)) return; // what is not a number changes nothing
        setSilently(std::move(value));
        _owner->changed(_code);
    }
    void setSilently(T value)
    {
        _value = std::move(value);
        _forgotten = false;
    }
    // Tells nobody either. The next value is announced whatever it is: it is another player's.
    void forget(T value = {})
    {
        _value = std::move(value);
        _forgotten = true;
    }

private:
    VOBase* _owner;
    T _value;
    int _code;
    bool _forgotten = false;
};

// The holder's ear at one child. It ends with the holder, and moves on when another child comes.
class Follower : public engine::Listener
{
public:
    Follower(const Follower&) = delete;

protected:
    using Hear = void (VOBase::*)(int code);
    Follower(VOBase* holder, Hear hear) : _holder(holder), _hear(hear) {}
    Follower(VOBase* holder, int code) : _holder(holder), _code(code) {}
    static constexpr Hear CHANGED = &VOBase::changed;
    void move(VOBase* from, VOBase* to);

private:
    void onChild(int code, const engine::Payload&);

    VOBase* _holder;
    Hear _hear = nullptr;
    int _code = 0;
};

// A child that its holder listens to and may replace. A child that has ended reads as null.
//   Child<HeroWingVO> wing{this};                                // passes each code on, with the holder
//   Child<BagVO> itemStar{this, VOSignal::TYPE_ITEM_CHANGE};     // a bag cell: another count or item is this code of the holder
//   Child<BagVO> soulStone{this, &HeroVO::onSoulStone};          // calls with the code
template<class T>
class Child : public Follower
{
public:
    explicit Child(VOBase* holder, T* child = nullptr) : Follower(holder, CHANGED) { *this = child; }
    Child(VOBase* holder, VOSignal::Code code) : Follower(holder, int(code)) {}
    template<class Holder>
    Child(Holder* holder, void (Holder::*hear)(int)) : Follower(holder, static_cast<Hear>(hear))
    {
    }

    T* get() const { return _child.get(); }
    T* operator->() const { return get(); }
    operator T*() const { return get(); }
    void operator=(T* child)
    {
        move(get(), child);
        _child = child;
    }

private:
    engine::Weak<T> _child;
};

}
