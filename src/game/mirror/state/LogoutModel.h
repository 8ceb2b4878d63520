#pragma once
#include "engine/base/Injector.h"

namespace game::network
{
class SessionSignal;
}

namespace game
{

// What a logout clears: whatever belongs to the player who leaves. Every model that holds such a thing says so in the wiring
// of its room, see clearAtLogout().
class LogoutModel : public engine::Listener
{
public:
    void initialize();
    void add(void (*clear)()) { _clears.push_back(clear); }
    void clear(); // the rooms that were wired last come first: they hold what belongs to the others

private:
    engine::Inject<network::SessionSignal> _session;
    std::vector<void (*)()> _clears;
};

template<class>
struct OwnerOf;
template<class M>
struct OwnerOf<void (M::*)()> {
    using Class = M;
};

//   clearAtLogout<&MailModel::clearForLogout>();
// Twins that inherit the method name their own class too.
template<auto method, class Model = typename OwnerOf<decltype(method)>::Class>
void clearAtLogout()
{
    engine::Injector::current().get<LogoutModel>().add([] {
        if (Model* model = engine::Injector::current().built<Model>()) (model->*method)();
    });
}

}
