#pragma once
#include "engine/base/Listener.h"

#include <functional>
#include <memory>
#include <new>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

namespace engine
{

// The identity of a class. Works on classes that are only declared.
using ClassId = const void*;
template<class T>
struct ClassMark {
    static constexpr char mark = 0;
};
template<class T>
constexpr ClassId classId()
{
    return &ClassMark<T>::mark;
}

// The name of a class as written in the code, with its namespaces.
template<class T>
constexpr std::string_view className()
{
    const std::string_view all = __PRETTY_FUNCTION__;
    const size_t from = all.find("T = ") + 4;
    return all.substr(from, all.find_first_of(";]", from) - from);
}

// The container for dependency injection: builds the single instances of the program, and objects that are made anew for each request.
//
// A class gets other objects through fields of type Inject<>, which are filled while it is constructed. When all fields of a request are
// filled, `initialize()` is called on each object built for it, the innermost first. Single instances may inject each other. A request that
// cannot be fulfilled throws and leaves nothing built. If an `initialize()` throws, the others are still called.
class Injector
{
public:
    Injector();
    ~Injector(); // single instances end in the reverse order of their building
    Injector(const Injector&) = delete;

    static Injector& current();

    template<class T>
    void single() // one instance, built at its first request
    {
        add<T>(true);
    }
    template<class T>
    void perRequest()
    {
        add<T>(false);
    }

    template<class T>
    T& get() // T: registered with single()
    {
        return *static_cast<T*>(request(classId<T>(), className<T>(), true).object);
    }
    template<class T>
    std::unique_ptr<T> make() // T: registered with perRequest()
    {
        return std::unique_ptr<T>(static_cast<T*>(request(classId<T>(), className<T>(), false).object));
    }
    // The instance if it has been built already, else null.
    template<class T>
    T* built() const
    {
        return static_cast<T*>(find(classId<T>()));
    }
    // Builds an object of a class that needs no registration: a mediator, a command. `prepare` runs before `initialize()`.
    template<class T, class F>
    std::unique_ptr<T> build(F&& prepare)
    {
        std::unique_ptr<T> object;
        construct([&] {
            object = std::make_unique<T>();
            prepare(*object);
            if constexpr (requires { object->initialize(); }) whenFilled([o = object.get()] { o->initialize(); });
        });
        return object;
    }

    struct Supply {
        void* object;
        void (*destroy)(void*); // null if the container keeps the object
    };
    Supply request(ClassId id, std::string_view name, bool single);
    Supply request(ClassId id, std::string_view name); // single or not, as the class was registered

    std::vector<std::string_view> builtNames() const; // the single instances, in the order of building

private:
    struct Recipe {
        std::string_view name;
        bool single;
        size_t size, alignment;
        void (*construct)(void* storage);
        void (*destroy)(void*);
        void (*initialize)(void*); // null if the class has none
        void* instance = nullptr;
    };

    template<class T>
    void add(bool single)
    {
        Recipe r{className<T>(), single, sizeof(T), alignof(T), [](void* at) { new (at) T; }, nullptr, nullptr};
        r.destroy = single ? [](void* o) { static_cast<T*>(o)->~T(); } : [](void* o) { delete static_cast<T*>(o); };
        if constexpr (requires(T & t) { t.initialize(); }) r.initialize = [](void* o) { static_cast<T*>(o)->initialize(); };
        enter(classId<T>(), r);
    }
    void enter(ClassId id, const Recipe& recipe);
    void* find(ClassId id) const;
    void construct(const std::function<void()>& build);
    void endLast();
    void whenFilled(std::function<void()> call);

    std::unordered_map<ClassId, Recipe> _recipes;
    std::vector<Recipe*> _built;
    std::vector<std::function<void()>>* _initializeCalls = nullptr; // collected by the request under way; null if there is none
};

// A field that the container fills. It points to the single instance, or owns its object if the class is made per request.
template<class T>
class Inject
{
public:
    Inject() : _supply(Injector::current().request(classId<T>(), className<T>())) {}
    Inject(const Inject&) = delete;
    ~Inject()
    {
        if (_supply.destroy) _supply.destroy(_supply.object);
    }
    T* get() const { return static_cast<T*>(_supply.object); }
    T* operator->() const { return get(); }
    T& operator*() const { return *get(); }
    operator T*() const { return get(); }

private:
    Injector::Supply _supply;
};

}
