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

    // Where one hero or skin is shown after the other: an answer may come when the next one has taken the place.
    void follow(const engine::Listener* shown); // what plays for another ends
    void playFor(const engine::Listener* raised);

private:
    std::string _effect;
    ui::EffectMovieClip* _clip;
    engine::Weak<const engine::Listener> _shown;
};

}
