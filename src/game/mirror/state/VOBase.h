#pragma once
#include "game/mirror/state/Keys.h"
#include "game/mirror/state/VOSignal.h"

namespace game
{

// Base of every value object: a piece of the server's state that announces its changes. Holders, models and screens listen to
// its signal. A value object is never copied: its fields change in place.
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
    engine::Record state() const; // the fields of keys() with their current values

protected:
    virtual void keys(Keys&) {}

    // Called when a field or a followed part has changed. An override updates what depends on it, then calls its base, which announces the
    // code with this object as the payload.
    virtual void changed(int code) { signal.dispatch(code, this); }
    void follow(VOBase& part); // passes the codes of a part to changed(); a part that may be replaced is a Child instead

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
        if (value != value || (value == _value && !_forgotten)) return; // ignores NAN, which differs from itself
        setSilently(std::move(value));
        _owner->changed(_code);
    }
    void setSilently(T value)
    {
        _value = std::move(value);
        _forgotten = false;
    }
    // Sets the value silently. The next one is announced even if it is the same, as it belongs to another player.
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

// Base of Child. Subscribes the holder to the child's signal, and moves the subscription when the child is replaced.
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
//   Child<HeroWingVO> wing{this};                                // announces each code of the child, with the holder as the payload
//   Child<BagVO> itemStar{this, VOSignal::TYPE_ITEM_CHANGE};     // announces this code when the cell's count or item changes
//   Child<BagVO> soulStone{this, &HeroVO::onSoulStone};          // calls the method with each code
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
