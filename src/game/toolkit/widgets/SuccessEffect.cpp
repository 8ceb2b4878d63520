/*
 * Plays a clip once over a control and hides itself when the clip completes. follow() remembers
 * whom the page shows, and playFor() compares a late reply with that.
 */
#include "game/toolkit/widgets/SuccessEffect.h"

#include "game/toolkit/ui/EffectMovieClip.h"

namespace game::widgets
{

using namespace engine;

SuccessEffect* SuccessEffect::over(Control& place, std::string effect)
{
    auto made = std::make_unique<SuccessEffect>(std::move(effect));
    made->setSize(place.width(), place.height());
    return place.add(std::move(made));
}

SuccessEffect::SuccessEffect(std::string effect) : _effect(std::move(effect)), _clip(make<ui::EffectMovieClip>())
{
    setName(_effect);
    setVisible(false);
    setTouchable(false);
    setInLayout(false);
    _clip->signal.add(this, [this](int code, FrameClip*) {
        if (code == ui::EffectMovieClipSignal::TYPE_COMPLETED) return setVisible(false);
        // A clip 300 wide in a place 200 wide moves to -50, so it overhangs equally on both sides.
        _clip->move((width() - _clip->width()) / 2, (height() - _clip->height()) / 2); // the clip may be larger than this
    });
}

void SuccessEffect::play(float fps)
{
    setVisible(true);
    _clip->setMovieClip(_effect, false, fps);
}

void SuccessEffect::follow(const Listener* shown)
{
    // Giving the same one again lets a running effect finish.
    if (_followed.get() == shown) return;
    _followed = shown;
    _clip->stop();
    setVisible(false);
}

void SuccessEffect::playFor(const Listener* raised)
{
    // The null check matters: when nothing is followed, a null would otherwise match and play.
    if (raised && raised == _followed.get()) play();
}

}
