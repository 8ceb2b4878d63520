#pragma once
#include "engine/controls/Box.h"

namespace game::ui
{
class EffectMovieClip;
}

namespace game::widgets
{

// An effect that plays once in the middle of a control, takes no touches, and is hidden otherwise.
//   _success = SuccessEffect::over(*get("heroSkin"));
//   _success->play();
class SuccessEffect : public engine::Box
{
public:
    static SuccessEffect* over(engine::Control& place, std::string effect = "strengSuccess");
    explicit SuccessEffect(std::string effect = "strengSuccess");
    void play(float fps = 8); // ignored while it is playing

    // For a page that shows one hero or skin after another: playFor() plays only for the one given to follow(), as replies may come late.
    void follow(const engine::Listener* shown); // ends the effect if it plays for another
    void playFor(const engine::Listener* raised);

private:
    std::string _effect;
    ui::EffectMovieClip* _clip;
    engine::Weak<const engine::Listener> _followed;
};

}
