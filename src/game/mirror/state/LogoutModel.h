#pragma once
#include "engine/base/Injector.h"

namespace game::network
{
class SessionSignal;
}

namespace game
{

// Clears at a logout whatever belongs to the player who leaves. Every model that holds such data is registered in the wiring of its module,
// see clearAtLogout().
class LogoutModel : public engine::Listener
{
public:
    void initialize();
    void add(void (*clear)()) { _clears.push_back(clear); }
    void clear(); // the module wired last comes first, as it may point to what earlier ones own

private:
    engine::Inject<network::SessionSignal> _session;
    std::vector<void (*)()> _clears;
};

// Calls the model's clearForLogout() at each logout, if the model has been built.
template<class Model>
void clearAtLogout()
{
    engine::Injector::current().get<LogoutModel>().add([] {
        if (Model* model = engine::Injector::current().built<Model>()) model->clearForLogout();
    });
}

}
