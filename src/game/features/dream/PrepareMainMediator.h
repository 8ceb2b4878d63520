/*
 * Holds what the floors' page has to remember between signals. Refreshing and paging share one
 * window and one standing, so the list and the comparison in its cells always come from the same
 * state.
 */
#pragma once
#include "engine/wiring/Wiring.h"
#include "game/features/dream/FloorCell.h"
#include "game/features/dream/FloorWindow.h"
#include "game/features/dream/PrepareMainView.h"

namespace game::guide
{
class GuideCmdSignal;
}
namespace game::lineup
{
class ChangeLineupModel;
}
namespace game::network
{
class GatewayReqSignal;
class ServerTimeModel;
}
namespace game::player
{
class PlayerSkinModel;
class PlayerVO;
}
namespace game::ranks
{
class AchievementCmdSignal;
}
namespace game::ui
{
class FlyWordSignal;
class UILayerSignal;
}
namespace game::waiting
{
class FightStarter;
}

namespace game::dream
{

class EmeraldDreamModel;
class EmeraldDreamSignal;

// Pages through the floors of the chosen dream, and requests its fights and its sweep.
class PrepareMainMediator : public engine::Mediator<PrepareMainView>
{
public:
    void initialize() override;

private:
    void onView(int code, const engine::Payload& payload) override;
    void onDream(int code, const engine::Payload& reply);
    void fill();
    void showTeam();
    bool turnTo(int place); // shows the floors around this index; false if they are shown already
    // The floors of _window, the lowest first; the dream keeps owning them.
    std::vector<EmeraldDreamFloorVO*> floors() const;
    void fight(const EmeraldDreamFloorVO& floor);
    void sweep();
    bool admitted(); // if not, tells the player why
    void report();

    // Owned by the model and set in initialize(); the other methods use it without a check.
    EmeraldDreamVO* _dream = nullptr;
    // Starts empty, from 0 to 0. turnTo() compares against it to tell whether the list has to
    // change.
    FloorWindow _window;
    // Its cleared level is also the one seen at the last fill(), by which a new climb is noticed.
    Standing _standing;
    // True from the start of a fight until its callback runs; meanwhile changes of the dream do
    // not refill the page.
    bool _awaitsBattle = false;

    engine::Inject<EmeraldDreamModel> _model;
    engine::Inject<EmeraldDreamSignal> _signal;
    engine::Inject<guide::GuideCmdSignal> _guide;
    engine::Inject<lineup::ChangeLineupModel> _lineups;
    engine::Inject<network::GatewayReqSignal> _requests;
    engine::Inject<network::ServerTimeModel> _time;
    engine::Inject<player::PlayerSkinModel> _skins;
    engine::Inject<player::PlayerVO> _player;
    engine::Inject<ranks::AchievementCmdSignal> _achievements;
    engine::Inject<ui::FlyWordSignal> _flyWords;
    engine::Inject<ui::UILayerSignal> _panels;
    engine::Inject<waiting::FightStarter> _fights;
};

}
