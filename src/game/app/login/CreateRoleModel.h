/*
 * Keeps the latest proposed name and announces it, so that a screen opened later can still show
 * it.
 */
#pragma once
#include "engine/base/Injector.h"
#include "game/app/login/CreateRoleSignal.h"

namespace game::login
{

// The name proposed for a new role.
class CreateRoleModel
{
public:
    const std::string& randomName() const { return _randomName; } // the latest proposal

    void updateName(const std::string& name)
    {
        // Stored first, so that listeners already read the new name.
        _randomName = name;
        _signal->dispatch(CreateRoleSignal::TYPE_UPDATE_SHOW_NAME, name);
    }
    void clearForLogout() { _randomName.clear(); }

private:
    std::string _randomName;
    engine::Inject<CreateRoleSignal> _signal;
};

}
