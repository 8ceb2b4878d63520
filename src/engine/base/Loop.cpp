/*
 * Drives the client's callbacks from turn() and runs background jobs on a few worker threads.
 * Startup of timers and jobs stores the owner's life token next to the call, and turn() checks it
 * just before calling. Workers and the loop's thread meet only in the fields guarded by the mutex:
 * jobs go out through `jobs`, and their `done` calls come back through `posted`. The rest of the
 * state belongs to the loop's thread.
 */
#include "engine/base/Loop.h"

#include "engine/base/Log.h"
#include "engine/base/Tweens.h"

#include <SDL_thread.h>
#include <condition_variable>
#include <map>
#include <mutex>
#include <thread>

namespace engine
{

static Loop* theLoop = nullptr;

namespace
{

struct Call {
    std::weak_ptr<const void> owner;
    std::function<void()> call;
};

struct Timer {
    TimerId id;
    std::weak_ptr<const void> owner;
    std::function<void()> call;
    double interval;
    int callsLeft; // -1: without end
};

struct Job {
    std::function<void()> work;
    Call done;
};

}

struct Loop::Inner {
    double time = 0;
    TimerId lastId = 0;
    // Entries with equal keys keep the order of insertion, so timers due at the same moment run in
    // the order they were queued.
    std::multimap<double, Timer> timers; // the key is the time() at which they are due
    std::vector<std::shared_ptr<void>> discarded;
    Tweens tweens;

    std::mutex mutex; // guards what follows
    std::condition_variable wake;
    std::vector<Call> posted; // also the `done` calls of finished jobs
    std::deque<Job> jobs;
    std::vector<std::thread> workers;
    bool ending = false;

    void work()
    {
        std::unique_lock lock(mutex);
        while (true) {
            wake.wait(lock, [this] { return ending || !jobs.empty(); });
            // Jobs still waiting are dropped at the end; one that is running is finished, as the
            // destructor joins the threads.
            if (ending) return;
            Job job = std::move(jobs.front());
            jobs.pop_front();
            lock.unlock();
            try {
                job.work();
            } catch (const std::exception& e) {
                Log::error("background work failed: ", e.what());
            } catch (...) {
                Log::error("background work failed: unknown error");
            }
            job.work = nullptr; // freed here and not on the loop's thread, as the job may have captured much
            lock.lock();
            // Posted even if the work threw. inBackground() then finds its result empty and does
            // not call the user's function.
            posted.push_back(std::move(job.done));
        }
    }
};

Loop::Loop() : _inner(std::make_unique<Inner>())
{
    theLoop = this;
}

Loop::~Loop()
{
    {
        const std::lock_guard lock(_inner->mutex);
        // Set under the lock, or a worker that has just checked the flag but does not wait yet
        // could miss the wake-up and never be joined.
        _inner->ending = true;
    }
    _inner->wake.notify_all();
    for (std::thread& t : _inner->workers) t.join();
    while (!_inner->discarded.empty()) std::exchange(_inner->discarded, {}).clear(); // objects that end may discard others
    // Not earlier, because objects freed above may call discard(), which reaches the list through
    // theLoop.
    if (theLoop == this) theLoop = nullptr;
}

Loop& Loop::current()
{
    if (!theLoop) throw std::logic_error("no loop exists");
    return *theLoop;
}

Tweens& Loop::tweens()
{
    return _inner->tweens;
}

size_t Loop::timers() const
{
    return size_t(std::ranges::count_if(_inner->timers, [](const auto& t) { return !t.second.owner.expired(); }));
}

double Loop::time() const
{
    return _inner->time;
}

void Loop::turn(double seconds)
{
    std::vector<Call> posted;
    {
        const std::lock_guard lock(_inner->mutex);
        // Taken out under the lock but called without it, so the calls may post again. What they
        // post waits for the next iteration.
        posted.swap(_inner->posted);
    }
    for (Call& c : posted)
        if (!c.owner.expired()) guard("posted call", c.call);

    poll.dispatchThrough([this](auto&& call) { guard("poll", call); });

    // Reset before the timers run: `seconds` now covers that time, and timers started from here on
    // count from time() alone.
    pendingSeconds = 0;
    // Timers run in the order they are due, with time() set to that moment, so that timers that they start count from it.
    const double end = _inner->time + seconds;
    // Ten steps of 0.1 add up to 0.9999999999999999. Without the margin a timer due at 1 would
    // wait for an eleventh step.
    constexpr double ROUNDING = 1e-9; // sums of the same steps differ by less
    while (!_inner->timers.empty() && _inner->timers.begin()->first <= end + ROUNDING) {
        auto node = _inner->timers.extract(_inner->timers.begin());
        _inner->time = std::max(_inner->time, node.key());
        Timer& timer = node.mapped();
        if (timer.owner.expired()) continue;
        // A copy, because the call may stop its own timer, which erases the entry together with
        // the function being run.
        const std::function<void()> call = timer.call;
        // A timer with 3 calls left goes back with 2, then with 1, and is not put back the third
        // time; -1 stays as it is. It goes back before the call, so that the call can stop it. The
        // next due time counts from the last one: in a first turn of 0.35 s, a 100 ms timer runs
        // at 0.1, 0.2 and 0.3.
        if (timer.callsLeft != 1) {
            if (timer.callsLeft > 0) --timer.callsLeft;
            node.key() += timer.interval;
            _inner->timers.insert(std::move(node));
        }
        guard("timer", call);
    }
    _inner->time = end;

    frame.dispatchThrough([this](auto&& call) { guard("frame", call); }, seconds);
    _inner->tweens.advance(*this, seconds);
    while (!_inner->discarded.empty()) std::exchange(_inner->discarded, {}).clear();
}

void Loop::post(std::weak_ptr<const void> owner, std::function<void()> call)
{
    const std::lock_guard lock(_inner->mutex);
    _inner->posted.push_back({std::move(owner), std::move(call)});
}

void Loop::discard(std::shared_ptr<void> object)
{
    if (theLoop) theLoop->_inner->discarded.push_back(std::move(object));
}

TimerId Loop::startTimer(const Listener* owner, Milliseconds time, std::function<void()> call, int times)
{
    const double interval = std::max(0.001, double(time.count()) / 1000); // a repeating timer of 0 ms would never let turn() end
    // After an overflow the counter skips 0, which means no timer.
    if (++_inner->lastId == 0) ++_inner->lastId;
    // With time() at 10 and 60 s pending, a timer of 5 s is due at 75. The next turn(60) ends at
    // 70, so the full 5 s are still to come.
    _inner->timers.emplace(_inner->time + pendingSeconds + interval,
                           Timer{_inner->lastId, owner->life(), std::move(call), interval, times > 0 ? times : -1});
    return _inner->lastId;
}

void Loop::stopTimer(TimerId id)
{
    std::erase_if(_inner->timers, [id](const auto& t) { return t.second.id == id; });
}

void Loop::startWork(const Listener* owner, std::function<void()> work, std::function<void()> done)
{
    const std::lock_guard lock(_inner->mutex);
    // The threads start with the first job. hardware_concurrency() may return 0, which becomes one
    // worker. New threads wait for the mutex held here, until the job is queued.
    if (_inner->workers.empty())
        for (unsigned i = 0, n = std::clamp(std::thread::hardware_concurrency(), 1u, 4u); i < n; ++i)
            _inner->workers.emplace_back([this] {
                _inner->work();
                SDL_TLSCleanup(); // SDL keeps an error text for each thread
            });
    // life() creates its token on first use without a lock, so it is called here and not on the
    // worker.
    _inner->jobs.push_back({std::move(work), {owner->life(), std::move(done)}});
    _inner->wake.notify_one();
}

void Loop::report(const char* place, const std::string& message)
{
    Log::error(place, ": ", message);
    uncaught.dispatch(message);
}

Listener::~Listener() = default;

std::weak_ptr<const void> Listener::life() const
{
    if (!_life) _life = std::make_shared<char>();
    return _life;
}

TimerId Listener::after(Milliseconds time, std::function<void()> call)
{
    return every(time, std::move(call), 1);
}

TimerId Listener::every(Milliseconds time, std::function<void()> call, int times)
{
    return Loop::current().startTimer(this, time, std::move(call), times);
}

void Listener::stop(TimerId& timer)
{
    // Works without a loop too, so a listener that outlives the loop can still stop its timers,
    // whereas every() would throw.
    if (timer && theLoop) theLoop->stopTimer(timer);
    timer = 0;
}

}
