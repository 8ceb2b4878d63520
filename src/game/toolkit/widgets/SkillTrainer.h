#pragma once
#include "engine/base/Injector.h"
#include "engine/base/Payload.h"

namespace game
{
class EmpiricalValueVO;
class PowerVO;
}
namespace game::network
{
class ServerTimeModel;
class ServerTimeSignal;
}
namespace game::player
{
class PlayerVO;
}
namespace game::ui
{
class FlyWordSignal;
class UILayerSignal;
}

namespace game::widgets
{

class SkillBoard;
class SkillCell;

// Handles the buttons of a SkillBoard, as a member of its page's mediator: checks each upgrade, requests it, and shows the power gained.
class SkillTrainer : public engine::Listener
{
public:
    using Answer = engine::Callback<const engine::Record&>;

    // Whose skills the board shows.
    struct Pupil {
        engine::Weak<EmpiricalValueVO> experience;
        engine::Weak<PowerVO> power;
        const char* aboveLevel = ""; // why a skill cannot pass the pupil's own level
        std::function<void(int skillId, int levels, Answer)> ask;
    };
    Pupil pupil;

    // `afterTenLevels` is called after each press of the button for ten levels, refused or not.
    void serve(SkillBoard& board, engine::Callback<> afterTenLevels);

private:
    void onBoard(int code, const engine::Payload& cell);
    void raiseAll(int levels);
    void raise(SkillCell& cell, int levels);
    const char* refusal(const SkillCell& cell, int levels) const; // null if the upgrade is allowed
    int points() const;
    void showPoints();

    engine::Weak<SkillBoard> _board;
    engine::Inject<player::PlayerVO> _player;
    engine::Inject<network::ServerTimeSignal> _clock;
    engine::Inject<network::ServerTimeModel> _time;
    engine::Callback<> _afterTenLevels;
    engine::Inject<ui::FlyWordSignal> _flyWords;
    engine::Inject<ui::UILayerSignal> _panels;
};

}
