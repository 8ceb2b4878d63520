#pragma once
#include "engine/base/Signal.h"

#include <exception>
#include <optional>
#include <string>

namespace engine
{

// The main loop, on whose thread the whole client runs. One call of turn() is one iteration. It serves, in this order: posted calls and
// finished work of other threads, poll listeners (sockets, HTTP), timers, frame listeners and tweens; then it frees the discarded objects.
// The program gives turn() the seconds since the last iteration; a test gives it any number.
class Loop
{
public:
    Loop();
    ~Loop();
    Loop(const Loop&) = delete;

    static Loop& current(); // throws std::logic_error if there is none

    void turn(double seconds);
    double time() const; // seconds since the start, as counted by turn()

    // Seconds that have passed but that turn() has not served yet. The program sets this after a standstill: then timers started before the
    // next turn() count from now, not from before the standstill.
    double pendingSeconds = 0;

    Signal<> poll;        // dispatched in each iteration, for sockets and others that must be polled
    Signal<double> frame; // seconds since the last iteration

    // Calls in the next iteration, unless the owner has ended by then. The second form may be used on any thread, with a life() that was
    // taken on the loop's thread.
    void post(const Listener* owner, std::function<void()> call) { post(owner->life(), std::move(call)); }
    void post(std::weak_ptr<const void> owner, std::function<void()> call);

    // Runs `work` on a worker thread, then `done` with its result in a later iteration. If `work` throws, that is logged and `done` is not
    // called. `work` must not touch anything that belongs to the loop's thread.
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

    // Frees an object only when the iteration is over, as one of its functions may still be running: a button may close its own screen.
    // Without a loop it is freed at once.
    static void discard(std::shared_ptr<void> object);

    // Runs a call. If it throws, the exception is logged with `place` and dispatched on `uncaught`, and the loop goes on.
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
    Signal<const std::string&> uncaught; // the exception's message

    class Tweens& tweens();
    size_t timers() const; // how many are still to run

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
