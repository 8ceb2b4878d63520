#pragma once
#include "engine/controls/Box.h"

namespace game::ui
{
class EffectMovieClip;
}

namespace game::widgets
{

// An effect that plays once in the middle of its place, takes no touches, and is hidden otherwise.
//   _success = SuccessEffect::over(*get("heroSkin"));
//   _success->play();
class SuccessEffect : public engine::Box
{
public:
    static SuccessEffect* over(engine::Control& place, std::string effect = "strengSuccess");
    explicit SuccessEffect(std::string effect = "strengSuccess");
    void play(float fps = 8); // one that is playing does not begin again

private:
    std::string _effect;
    ui::EffectMovieClip* _clip;
};

}
