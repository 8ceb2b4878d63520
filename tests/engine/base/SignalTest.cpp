/*
 * Checks how signals reach their listeners, above all when listeners, owners or the signal itself
 * end or change during a dispatch. Callbacks are tied to a Listener and stop with it, so the tests
 * destroy owners and then look for calls that must not come. The memory operators are replaced for
 * the whole program, to count allocations around a dispatch. The last tests cover payloads, which
 * carry either a value or a pointer to an object.
 */
#include "engine/base/Signal.h"

#include "engine/base/CodedSignal.h"

#include <cstdlib>
#include <gtest/gtest.h>
#include <new>

using namespace engine;

static size_t allocations = 0;

// Counts, then takes memory from malloc. The delete operators below must use free to match it, and
// a failure has to throw because callers of this form do not check for null.
void* operator new(size_t size)
{
    ++allocations;
    if (void* at = std::malloc(size)) return at;
    throw std::bad_alloc();
}
// Reports failure by returning null and leaves the counter alone.
void* operator new(size_t size, const std::nothrow_t&) noexcept
{
    return std::malloc(size);
}
void operator delete(void* at) noexcept
{
    std::free(at);
}
void operator delete(void* at, size_t) noexcept
{
    std::free(at);
}

namespace
{

struct Ear : Listener {
    std::vector<int> heard;
    std::function<void(int)> then;
    void hear(int n)
    {
        // Recorded before `then` runs, because that function may end this very ear.
        heard.push_back(n);
        if (then) then(n);
    }
};

}

TEST(Signal, AddsAMethodOnceAndKeepsTheOrder)
{
    Signal<int> signal;
    std::string order;
    Ear a, b;
    a.then = [&](int) { order += 'a'; };
    b.then = [&](int) { order += 'b'; };
    signal.add(&b, &Ear::hear);
    signal.add(&a, &Ear::hear);
    // Adding the same method again is ignored and does not move it, so b is still called once and
    // first.
    signal.add(&b, &Ear::hear);
    signal.dispatch(1);
    EXPECT_EQ(order, "ba");
    signal.remove(&b, &Ear::hear);
    signal.dispatch(2);
    EXPECT_EQ(order, "baa");
    signal.add(&b, &Ear::hear);
    signal.add(&a, [&](int) { order += 'f'; });
    // Drops both the method and the function that belong to a, leaving only b for dispatch 3.
    signal.removeAll(&a);
    signal.dispatch(3);
    EXPECT_EQ(order, "baab");
    b.endCallbacks();
    signal.add(&b, &Ear::hear); // anew, not once more
    signal.dispatch(4);
    EXPECT_EQ(order, "baabb");
    // Dispatch 5 removes b and adds it anew, which counts from the next dispatch. Dispatch 6
    // removes it for good, so 7 reaches nobody and only two c are written.
    b.then = [&](int n) {
        order += 'c';
        signal.remove(&b, &Ear::hear);
        if (n == 5) signal.add(&b, &Ear::hear);
    };
    for (const int n : {5, 6, 7}) signal.dispatch(n);
    EXPECT_EQ(order, "baabbcc");
}

TEST(Signal, ListenersMayChangeEverythingWhileItSpeaks)
{
    auto signal = std::make_unique<Signal<int>>();
    auto first = std::make_unique<Ear>(), second = std::make_unique<Ear>(), late = std::make_unique<Ear>();
    Ear last;
    signal->add(first.get(), &Ear::hear);
    signal->add(second.get(), &Ear::hear);
    signal->add(&last, &Ear::hear);
    first->then = [&](int n) {
        if (n != 1) return;
        signal->add(late.get(), &Ear::hear);
        second.reset();
        signal->dispatch(2); // no longer reaches `second`, which has ended
        first.reset();       // ends the listener that is being called
    };
    signal->dispatch(1);
    // The inner dispatch 2 runs to its end before dispatch 1 gets to `last`, so 2 is heard before
    // 1.
    EXPECT_EQ(last.heard, (std::vector{2, 1}));
    EXPECT_EQ(late->heard, std::vector{2}); // added during dispatch 1, so from the next one on

    // The signal is destroyed in the middle of its own dispatch, which must then stop without
    // calling `last`.
    late->then = [&](int) { signal.reset(); };
    last.heard.clear();
    signal->remove(&last, &Ear::hear);
    signal->add(&last, &Ear::hear); // now behind `late`
    signal->dispatch(3);
    EXPECT_TRUE(last.heard.empty());
}

TEST(Signal, FunctionsEndWithTheirOwner)
{
    Signal<> signal;
    int calls = 0;
    {
        Listener owner;
        signal.add(&owner, [&] { ++calls; });
        signal.dispatch();
    }
    signal.dispatch();
    EXPECT_EQ(calls, 1);
    EXPECT_FALSE(signal.hasListeners());
}

TEST(Signal, ACopyOfAListenerHearsNothingAndKeepsNothingAlive)
{
    Signal<int> signal;
    auto original = std::make_unique<Ear>();
    signal.add(original.get(), &Ear::hear);
    const Ear copy = *original;
    signal.dispatch(1);
    EXPECT_EQ(original->heard, std::vector{1});
    EXPECT_TRUE(copy.heard.empty());
    // Neither constructing nor assigning a signal from another takes the listeners along, so the
    // original does not hear 2 or 3.
    Signal<int> twin = signal;
    twin.dispatch(2);
    twin = signal;
    twin.dispatch(3);
    EXPECT_EQ(original->heard, std::vector{1});
    original.reset();
    EXPECT_FALSE(signal.hasListeners());
}

TEST(Signal, ForgetsThoseWhoEndedWithoutHearingOfIt)
{
    Signal<> signal;
    const auto mark = std::make_shared<int>();
    for (int i = 0; i < 1000; ++i) {
        const Listener owner;
        signal.add(&owner, [mark] {});
    }
    // Nothing is dispatched here, so add() itself has to drop functions whose owner has ended.
    // `mark` counts as one, which leaves room for at most three functions still held.
    EXPECT_LT(mark.use_count(), 5);
}

TEST(Signal, DispatchAllocatesNothing)
{
    Signal<int> signal;
    std::vector<std::unique_ptr<Listener>> owners;
    int sum = 0;
    for (int i = 0; i < 10; ++i) signal.add(owners.emplace_back(new Listener).get(), [&](int n) { sum += n; });
    // Taken after the listeners were added, since adding may allocate; only the dispatch lies
    // between the two readings.
    const size_t before = allocations;
    signal.dispatch(2);
    EXPECT_EQ(allocations, before);
    EXPECT_EQ(sum, 20);
}

TEST(Signal, EachCommandHasItsOwnPayload)
{
    CommandSignal signal;
    std::string heard;
    const Listener owner;
    signal.add(&owner, [&] { heard += signal.obj.text() + std::to_string(signal.type) + " "; });
    signal.doSignal(1, "a");
    // Sent without a payload, so its text must be empty and not the "a" of the command before.
    signal.doSignal(2);
    EXPECT_EQ(heard, "a1 2 ");
}

TEST(Payload, GivesObjectsByTheirClassOnly)
{
    Ear ear;
    // An object can be read as its own class or a base of it; a wrong class or a plain value
    // throws, while an empty payload gives null.
    const Payload object(&ear), value(5), none;
    EXPECT_EQ(object.as<Ear>(), &ear);
    EXPECT_EQ(object.as<Listener>(), &ear);
    struct Other : Listener {
    };
    EXPECT_THROW(object.as<Other>(), std::logic_error);
    EXPECT_THROW(value.as<Ear>(), std::logic_error);
    EXPECT_EQ(none.as<Ear>(), nullptr);
    EXPECT_EQ(value.integer(), 5);
    EXPECT_TRUE(object.is<Ear>());
    EXPECT_FALSE(object.is<Other>());
}

TEST(Payload, WhatIsKeptEndsWithItsObject)
{
    auto ear = std::make_unique<Ear>();
    int calls = 0;
    // Neither the kept payload nor the callback owns the ear. Once it ends, the payload gives null
    // and the second call does nothing, while the kept 5 is unaffected.
    const KeptPayload object(ear.get()), value(5);
    const Callback<> call(ear.get(), [&] { ++calls; });
    EXPECT_EQ(object.get().as<Ear>(), ear.get());
    call();
    ear.reset();
    EXPECT_EQ(object.get().as<Ear>(), nullptr);
    EXPECT_EQ(value.get().integer(), 5);
    call();
    EXPECT_EQ(calls, 1);
}
