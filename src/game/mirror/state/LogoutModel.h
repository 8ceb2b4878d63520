#pragma once
#include "engine/base/Injector.h"

namespace game::network
{
class SessionSignal;
}

namespace game
{

// What a logout clears: whatever belongs to the player who leaves. Every model that holds such a thing says so in the wiring
// of its module, see clearAtLogout().
class LogoutModel : public engine::Listener
{
public:
    void initialize();
    void add(void (*clear)()) { _clears.push_back(clear); }
    void clear(); // the modules that were wired last come first: they hold what belongs to the others

private:
    engine::Inject<network::SessionSignal> _session;
    std::vector<void (*)()> _clears;
};

// Has the model's clearForLogout() called, where it has been built.
template<class Model>
void clearAtLogout()
{
    engine::Injector::current().get<LogoutModel>().add([] {
        if (Model* model = engine::Injector::current().built<Model>()) model->clearForLogout();
    });
}

}
