#pragma once
#include "engine/base/Injector.h"
#include "engine/base/Payload.h"
#include "engine/display/Stage.h"

#include <typeindex>

namespace engine
{

// Base of the mediators. One is built for each `View` that joins the stage, before the view's addToStage(), and ends when the view leaves,
// unless it was registered with STAYS. onView() receives the view's `signal`, if it has one; initialize() subscribes to everything else.
// These subscriptions end with the mediator.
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

// With this the features register their classes: signals, models, services, mediators and commands.
class Wiring : public Listener
{
public:
    explicit Wiring(Injector& injector) : _injector(injector) {}
    ~Wiring() override;

    // signal(), model() and service() register a class of which there is one instance, built at its first request.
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
    // A new instance for each request.
    template<class T>
    void perRequest()
    {
        _injector.perRequest<T>();
    }

    // STAYS: the mediator does not end when its view leaves the stage, but some time after the view itself has ended. So a callback that
    // uses the view must have the view as its owner.
    enum Stay { LEAVES, STAYS };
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

    // Builds the signal at once. Each of its dispatches builds a new command and calls its execute().
    template<class S, class C>
    void command()
    {
        _injector.single<S>();
        _injector.get<S>().add(this, [this] { _injector.build<C>([](C&) {})->execute(); });
    }

    // Builds the mediators of all views that are on the stage, now and later. Call it once, when everything is registered.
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
