#pragma once
#include "engine/base/Injector.h"
#include "engine/base/Payload.h"
#include "engine/display/Stage.h"

#include <typeindex>

namespace engine
{

// Base of the mediators. One is made for each view of its class that joins the stage, before the view's own hook runs, and
// ends when the view leaves. It hears its view's `signal`, where there is one, in onView(), and subscribes to all else in
// initialize(); what it subscribed to ends with it.
template<class View>
class Mediator : public Listener
{
public:
    View* view = nullptr;
    virtual void initialize() {}
    virtual void destroy() {}

protected:
    virtual void onView(int /*code*/, const Payload&) {}

private:
    friend class Wiring;
    void attach(View* to)
    {
        view = to;
        if constexpr (requires { to->signal.add(this, &Mediator::onView); }) to->signal.add(this, &Mediator::onView);
    }
};

// Where the features say which classes the program is made of.
class Wiring : public Listener
{
public:
    explicit Wiring(Injector& injector) : _injector(injector) {}
    ~Wiring() override;

    // One instance in the process, built at its first request.
    template<class T>
    void signal()
    {
        _injector.single<T>();
    }
    template<class T>
    void model()
    {
        _injector.single<T>();
    }
    template<class T>
    void service()
    {
        _injector.single<T>();
    }
    // A new one for each request.
    template<class T>
    void perRequest()
    {
        _injector.perRequest<T>();
    }

    enum Stay { LEAVES, STAYS }; // STAYS: the mediator lives as long as its view, on the stage or off it
    template<class View, class M>
    void mediator(Stay stay = LEAVES)
    {
        pair(
            typeid(View),
            [this](DisplayObject& o) -> Attached {
                auto mediator = _injector.build<M>([&](M& m) { m.attach(static_cast<View*>(&o)); });
                M* m = mediator.get();
                return {std::move(mediator), [m] { m->destroy(); }};
            },
            stay);
    }

    // Builds the signal at once. Each dispatch runs a new command to its end.
    template<class S, class C>
    void command()
    {
        _injector.single<S>();
        _injector.get<S>().add(this, [this] { _injector.build<C>([](C&) {})->execute(); });
    }

    // Gives their mediators to the views that stand on the stage, then follows it. Once, when everything is wired.
    void follow(Stage& stage);

private:
    struct Attached {
        std::unique_ptr<Listener> mediator;
        std::function<void()> destroy;
    };
    struct Pair {
        std::function<Attached(DisplayObject&)> make;
        Stay stay;
    };
    struct Attachment {
        Weak<DisplayObject> view;
        Attached attached;
    };
    void pair(std::type_index view, std::function<Attached(DisplayObject&)> make, Stay stay);
    void joined(DisplayObject& object);
    void left(DisplayObject& object);
    void attachBelow(DisplayObject& object);

    Injector& _injector;
    std::unordered_map<std::type_index, Pair> _pairs;
    std::unordered_map<DisplayObject*, Attachment> _attached;
};

}
