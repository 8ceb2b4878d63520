#pragma once
#include "engine/base/Signal.h"

#include <exception>
#include <optional>
#include <string>

namespace engine
{

// The one thread's clock. Each turn serves, in order: posted calls and finished work of other threads, poll listeners (sockets, HTTP),
// timers, frame listeners and tweens, and then frees what was discarded. The program steps it with real time, a test with any.
class Loop
{
public:
    Loop();
    ~Loop();
    Loop(const Loop&) = delete;

    static Loop& current(); // the one that lives

    void turn(double seconds);
    double time() const; // seconds served since the start

    // Seconds that have passed and that the next turn will serve, where they are many: until then, timers count from now.
    double pendingSeconds = 0;

    Signal<> poll;        // for whatever must look for news each turn
    Signal<double> frame; // seconds since the turn before

    // Calls on the next turn, unless the owner has ended by then. The second form is for any thread: take the owner's life()
    // on the loop's own.
    void post(const Listener* owner, std::function<void()> call) { post(owner->life(), std::move(call)); }
    void post(std::weak_ptr<const void> owner, std::function<void()> call);

    // Works on another thread, then calls `done` on a later turn with the result. `work` must not touch anything of the loop's.
    template<class R>
    void inBackground(const Listener* owner, std::function<R()> work, std::function<void(R)> done)
    {
        auto result = std::make_shared<std::optional<R>>();
        startWork(
            owner, [result, work = std::move(work)] { result->emplace(work()); },
            [result, done = std::move(done)] {
                if (*result) done(std::move(**result));
            });
    }

    // Objects end at once but stay in memory until the turn is over: a button may close its own screen.
    // Without a loop they are freed at once.
    static void discard(std::shared_ptr<void> object);

    // Runs a call of the loop; an exception is logged with its place, told to `uncaught`, and the loop goes on.
    template<class F>
    void guard(const char* place, F&& call)
    {
        try {
            call();
        } catch (const std::exception& e) {
            report(place, e.what());
        } catch (...) {
            report(place, "unknown error");
        }
    }
    Signal<const std::string&> uncaught; // the message

    class Tweens& tweens();
    size_t timers() const; // that are still to run

private:
    friend class Listener;
    struct Inner;

    TimerId startTimer(const Listener* owner, Milliseconds time, std::function<void()> call, int times);
    void stopTimer(TimerId timer);
    void startWork(const Listener* owner, std::function<void()> work, std::function<void()> done);
    void report(const char* place, const std::string& message);

    std::unique_ptr<Inner> _inner;
};

}
