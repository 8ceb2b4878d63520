#pragma once
#include "engine/wiring/Wiring.h"
#include "game/features/arena/ArenaScreen.h"
#include "game/features/arena/SelfInfo.h"

namespace game::lineup
{
class ChangeLineupModel;
}
namespace game::player
{
class PlayerSkinModel;
class PlayerVO;
}
namespace game::widgets
{
class HeadGrid;
}

namespace game::arena
{

class Arena1v1Model;

// The skin picker: the player's card beside the skins that could take its place.
class Arena1v1ChangeTeamView : public ArenaScreen
{
public:
    SelfInfo selfInfo{*this};
    ui::TabBarGroup tabbar; // one tab for all skins, then one for each profession
    widgets::HeadGrid* grid = nullptr;

protected:
    void addToStage() override;
};

// Remembers the skin that is picked for the lineup on show, and saves it once the player confirms.
class Arena1v1ChangeTeamMediator : public engine::Mediator<Arena1v1ChangeTeamView>
{
private:
    void onView(int code, const engine::Payload& payload) override;
    void pick(int skinId);

    engine::Inject<Arena1v1Model> _model;
    engine::Inject<ArenaSignal> _signal;
    engine::Inject<lineup::ChangeLineupModel> _choices;
    engine::Inject<player::PlayerSkinModel> _skins;
    engine::Inject<player::PlayerVO> _player;
    int _picked = 0;
};

}
