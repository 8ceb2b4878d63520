#pragma once

namespace engine
{
class Control;
}
namespace game::tables
{
struct TBLReputationAssistVO;
}
namespace game::ui
{
class EffectMovieClip;
}

namespace game::widgets
{

// A level of reputation in a control of a layout: its emblem in "pic", its "name", and its stars in one of "starBlank1" to "starBlank3".
class ReputationBadge
{
public:
    ReputationBadge(engine::Control& box, float fps);
    void show(const tables::TBLReputationAssistVO& level);

private:
    engine::Control& _box;
    ui::EffectMovieClip* _emblem = nullptr;
    float _fps;
};

}
