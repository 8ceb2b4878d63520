/*
 * Loads the textures of an effect, plays them as a clip and reports through a signal when they
 * have loaded and when a single run has ended. setMovieClip() stores the settings and asks for the
 * atlas, onAtlas() takes the frames from it, and makeClip() builds the clip from the chosen range.
 * _name says which effect is wanted, and stop() clears it along with the clip and the textures.
 * SkillAttackEffect wraps such a player and uses its signal to fit the effect into its box and to
 * hide itself afterwards.
 */
#include "game/toolkit/ui/EffectMovieClip.h"

#include "engine/base/Log.h"

namespace game::ui
{

using namespace engine;

void EffectMovieClip::setMovieClip(const std::string& name, bool loop, float fps, bool autoPlay)
{
    if (name == _name) return;
    // This must come before the new name is stored, since stop() clears _name. An empty name
    // therefore just stops the effect.
    stop();
    _name = name;
    _loop = loop;
    _fps = fps;
    _plays = autoPlay;
    try {
        // onAtlas() compares with _name and makeClip() reads the other settings, so all of them
        // are stored before the request.
        if (!name.empty()) resources::ResMgr::getEffectByIndex("effects/" + name, this, &EffectMovieClip::onAtlas);
    } catch (const std::exception& e) {
        Log::warning("effect ", name, ": ", e.what());
    }
}

void EffectMovieClip::onAtlas(const resources::ResPtr& res)
{
    if (!res->atlas || res->index != "effects/" + _name) return; // another effect was asked for meanwhile
    // The atlas is held as long as its frames are in use.
    _res = res;
    _frames = res->atlas->texturesWith(res->index);
    makeClip();
    if (_clip) signal.dispatch(EffectMovieClipSignal::TYPE_SIZE_UPDATE, _clip);
}

void EffectMovieClip::makeClip()
{
    // _clip is null from here on, so an empty range below leaves no pointer to the removed clip.
    remove(std::exchange(_clip, nullptr));
    const size_t from = size_t(std::max(0, frameStart)), count = _frames.size();
    // With 8 frames, a start of 2 and an end of 5 play frames 2, 3 and 4. If either is negative
    // the end is the last frame, so a start of -1 plays from 0 and ignores frameEnd. An end past
    // the last frame is cut back to it.
    const size_t to = frameStart < 0 || frameEnd < 0 ? count : std::min(count, size_t(frameEnd));
    if (from >= to) return;
    _clip = make<FrameClip>(std::vector<TexturePtr>(_frames.begin() + long(from), _frames.begin() + long(to)), _fps);
    _clip->setLooping(_loop);
    if (!_plays) _clip->pause();
    _clip->completed.add(this, &EffectMovieClip::onCompleted);
}

void EffectMovieClip::updateFrame(const std::string& name, bool loop, float fps, bool autoPlay)
{
    _fps = fps;
    if (name != _name || _frames.empty()) return setMovieClip(name, loop, fps, autoPlay);
    _loop = loop;
    _plays = autoPlay;
    // The frames are already here, so a clip with the new range and speed is made without another
    // request. No TYPE_SIZE_UPDATE is sent on this way.
    makeClip();
}

void EffectMovieClip::onCompleted()
{
    if (_loop) return;
    // stop() comes before the signal, so a listener can set the next effect at once, even the same
    // one, without its being cleared again.
    stop();
    signal.dispatch(EffectMovieClipSignal::TYPE_COMPLETED, nullptr);
}

void EffectMovieClip::stop()
{
    remove(std::exchange(_clip, nullptr));
    _frames.clear();
    _res.reset();
    // Clearing the name lets the same effect be set again, and makes onAtlas() drop an answer that
    // arrives after the stop.
    _name.clear();
}

void EffectMovieClip::pause()
{
    if (_clip) _clip->pause();
}

void EffectMovieClip::autoPlay()
{
    if (_clip) _clip->play();
}

void EffectMovieClip::turnLeft()
{
    turn(1);
}

void EffectMovieClip::turnRight()
{
    // A step back is made as count - 1 steps forward, which keeps the unsigned sum from going
    // below 0: with 8 frames, frame 3 gives (3 + 7) % 8 = 2, and frame 0 gives 7.
    if (_clip) turn(_clip->frameCount() - 1);
}

void EffectMovieClip::turn(size_t by)
{
    if (!_clip) return;
    _clip->pause();
    _clip->setFrame((_clip->frame() + by) % _clip->frameCount());
}

void EffectMovieClip::setSize(float width, float height)
{
    // One zero is enough for the natural size, so 100 by 0 does not set a width of 100.
    if (width && height)
        Control::setSize(width, height);
    else
        setNaturalSize();
}

Point EffectMovieClip::measure() const
{
    // The first texture loaded counts, even if frameStart skips it. Before loading, the size is 0
    // by 0.
    return _frames.empty() ? Point() : Point{_frames[0]->width, _frames[0]->height};
}

void EffectMovieClip::arrange()
{
    Control::arrange();
    if (_clip) _clip->setSize(width(), height());
}

SkillAttackEffect::SkillAttackEffect()
{
    setLayout({.kind = Layout::ROW, .align = Align::CENTRE, .valign = VAlign::MIDDLE});
    setVisible(false);
    setTouchable(false);
    _effect = make<EffectMovieClip>();
    _effect->signal.add(this, &SkillAttackEffect::onClip);
}

void SkillAttackEffect::showSkillEffect(const std::string& effect)
{
    if (effect.empty() || effect == "0") return;
    setVisible(true);
    // The effect must not loop, because only a clip that ends sends the TYPE_COMPLETED that hides
    // this box.
    _effect->setMovieClip(effect, false, 16);
}

void SkillAttackEffect::onClip(int code, FrameClip* clip)
{
    // TYPE_COMPLETED comes with a null clip, so it has to be handled before the clip is read.
    if (code == EffectMovieClipSignal::TYPE_COMPLETED) return setVisible(false);
    const Point own{clip->texture()->width, clip->texture()->height};
    // The 1 keeps small effects from being enlarged. A texture of 400 by 300 in a box of 200 by
    // 200 gives min(1, 0.5, 0.67) = 0.5, so it is shown at 200 by 150.
    const float factor = std::min({1.f, width() / own.x, height() / own.y});
    _effect->setSize(std::floor(own.x * factor), std::floor(own.y * factor));
}

}
