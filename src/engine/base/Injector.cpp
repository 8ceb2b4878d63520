/*
 * Builds objects from registered recipes and fills their injected fields by recursion: a
 * constructor's Inject<> fields call request() again for their own classes. construct() wraps each
 * build, and the outermost one collects the initialize() calls in a queue that `_initializeCalls`
 * points to, then runs them once everything is constructed. `_built` records single instances in
 * the order in which their constructors finished, which the destructor and a failed request undo
 * from the back.
 */
#include "engine/base/Injector.h"

#include "engine/base/Text.h"

#include <stdexcept>

namespace engine
{

static Injector* theInjector = nullptr;

// Allocates as `new` would for the class, because objects that are made per request are freed with `delete`.
static void* reserve(size_t size, size_t alignment)
{
    return alignment > __STDCPP_DEFAULT_NEW_ALIGNMENT__ ? operator new(size, std::align_val_t(alignment)) : operator new(size);
}

static void giveBack(void* storage, size_t alignment)
{
    if (alignment > __STDCPP_DEFAULT_NEW_ALIGNMENT__)
        operator delete(storage, std::align_val_t(alignment));
    else
        operator delete(storage);
}

Injector::Injector()
{
    theInjector = this;
}

Injector::~Injector()
{
    while (!_built.empty()) endLast();
    if (theInjector == this) theInjector = nullptr;
}

void Injector::endLast()
{
    Recipe& recipe = *_built.back();
    _built.pop_back();
    void* const object = std::exchange(recipe.instance, nullptr); // from here on, built() gives null
    recipe.destroy(object);
    giveBack(object, recipe.alignment);
}

Injector& Injector::current()
{
    if (!theInjector) throw std::logic_error("no injector exists");
    return *theInjector;
}

void Injector::enter(ClassId id, const Recipe& recipe)
{
    // emplace() leaves an existing entry alone, so the first registration stays in force when the
    // second throws.
    if (!_recipes.emplace(id, recipe).second) throw std::logic_error(text("class registered twice: ", recipe.name));
}

void* Injector::find(ClassId id) const
{
    const auto it = _recipes.find(id);
    return it == _recipes.end() ? nullptr : it->second.instance;
}

Injector::Supply Injector::request(ClassId id, std::string_view name)
{
    const auto it = _recipes.find(id);
    if (it == _recipes.end()) throw std::logic_error(text("class not registered: ", name));
    return request(id, name, it->second.single);
}

Injector::Supply Injector::request(ClassId id, std::string_view name, bool single)
{
    const auto it = _recipes.find(id);
    if (it == _recipes.end() || it->second.single != single)
        throw std::logic_error(text("class not registered as ", single ? "a single instance: " : "made per request: ", name));
    Recipe& recipe = it->second;
    // Also taken while a single instance is still being constructed. That ends the recursion when
    // two single instances inject each other, but the pointer must not be used before the
    // constructor has finished.
    if (recipe.instance) return {recipe.instance, nullptr};

    void* object = reserve(recipe.size, recipe.alignment);
    bool constructed = false;
    try {
        construct([&] {
            if (single) recipe.instance = object; // before the constructor runs: what it injects may inject this object in turn
            recipe.construct(object);
            constructed = true;
            // The address stays valid when more classes are registered, as an unordered_map does
            // not move its elements when it grows.
            if (single) _built.push_back(&recipe);
            if (recipe.initialize) whenFilled([object, initialize = recipe.initialize] { initialize(object); });
        });
    } catch (...) {
        // If the constructor threw, there is only raw storage to give back. A finished object made
        // per request is deleted here. A finished single instance is left to construct(): it is
        // ended if the build failed, but stays built if only an initialize() threw.
        if (!constructed) {
            recipe.instance = nullptr;
            giveBack(object, recipe.alignment);
        } else if (!single) {
            recipe.destroy(object);
        }
        throw;
    }
    return {object, single ? nullptr : recipe.destroy};
}

// Only the outermost request makes the calls: by then every field of every object is filled.
void Injector::construct(const std::function<void()>& build)
{
    // A request is already under way, so this one adds to its queue and leaves the cleaning up to
    // it.
    if (_initializeCalls) return build();
    std::vector<std::function<void()>> initializeCalls;
    const size_t before = _built.size();
    _initializeCalls = &initializeCalls;
    try {
        build();
    } catch (...) {
        _initializeCalls = nullptr;
        while (_built.size() > before) endLast(); // ends the instances built meanwhile, as nobody would initialize them
        throw;
    }
    // Reset before the calls, so that a request made inside an initialize() counts as an outermost
    // one, with its own queue, and returns objects that are initialized.
    _initializeCalls = nullptr;
    std::exception_ptr fault;
    for (const auto& call : initializeCalls) {
        try {
            call();
        } catch (...) {
            // Only the first exception is kept; it is thrown on after the remaining calls have
            // been made.
            if (!fault) fault = std::current_exception();
        }
    }
    if (fault) std::rethrow_exception(fault);
}

void Injector::whenFilled(std::function<void()> call)
{
    // If A injects B, B's call is added while A's constructor still runs, so B is initialized
    // before A.
    _initializeCalls->push_back(std::move(call));
}

std::vector<std::string_view> Injector::builtNames() const
{
    std::vector<std::string_view> names;
    for (const Recipe* r : _built) names.push_back(r->name);
    return names;
}

}
