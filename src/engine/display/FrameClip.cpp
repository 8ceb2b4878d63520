/*
 * Steps through textures by the time that the loop's frame signal reports. The clip listens to
 * that signal while on the stage, and advance() turns the elapsed seconds into whole frames.
 */
#include "engine/display/FrameClip.h"

#include "engine/base/Loop.h"

namespace engine
{

FrameClip::FrameClip(std::vector<TexturePtr> frames, float fps)
    : Image(frames.empty() ? nullptr : frames.front()), _frames(std::move(frames)), _playing(!_frames.empty())
{
    setFps(fps);
}

void FrameClip::play()
{
    if (_ended) setFrame(0);
    _playing = !_frames.empty();
}

void FrameClip::stop()
{
    pause();
    setFrame(0);
}

void FrameClip::setFrame(size_t frame)
{
    if (frame >= _frames.size()) return;
    _frame = frame;
    _shownFor = 0;
    _ended = false;
    setTexture(_frames[frame]);
}

void FrameClip::addToStage()
{
    Loop::current().frame.add(this, &FrameClip::advance);
}

void FrameClip::removeFromStage()
{
    Loop::current().frame.remove(this, &FrameClip::advance);
}

void FrameClip::advance(double seconds)
{
    if (!_playing) return;
    const double time = 1 / double(_fps);
    _shownFor += seconds;
    auto steps = size_t(_shownFor / time);
    if (!steps) return;
    const double left = _shownFor - double(steps) * time;
    const size_t last = _frames.size() - 1;
    const bool ends = _frame + steps > last;
    if (!ends || _looping) {
        setFrame((_frame + steps) % _frames.size());
        // setFrame() has reset the time, so the rest is put back afterwards. At 10 frames a
        // second, 0.25 seconds on frame 3 of 0 to 3 make 2 steps: frame 1, with 0.05 left.
        _shownFor = left;
    } else {
        setFrame(last);
        _playing = false;
        _ended = true;
    }
    // Dispatched last, so that a listener's play() or setFrame() is not overwritten.
    if (ends) completed.dispatch();
}

}
