#pragma once
#include "engine/base/Injector.h"

namespace game::heroes
{
class HerosModel;
}
namespace game::ui
{
class UILayerSignal;
}

namespace game::arena
{

class Arena1v1Model;
struct Arena5v5Model;
struct Arena15v15Model;
class ArenaCmdSignal;
class ArenaModel;

// Opens an arena if the player has enough heroes for it, and gives the arena's model what the server has sent.
class ArenaCmd : public engine::Listener
{
public:
    void execute();

private:
    void open(ArenaModel& model, bool placeAsked);

    engine::Inject<ArenaCmdSignal> _signal;
    engine::Inject<Arena1v1Model> _arena1v1;
    engine::Inject<Arena5v5Model> _arena5v5;
    engine::Inject<Arena15v15Model> _arena15v15;
    engine::Inject<heroes::HerosModel> _heroes;
    engine::Inject<ui::UILayerSignal> _panels;
};

}
