#pragma once
#include "engine/display/Image.h"

namespace engine
{

// Shows textures one after another. It plays only while it is on the stage.
class FrameClip : public Image
{
public:
    explicit FrameClip(std::vector<TexturePtr> frames, float fps = 12);

    void play(); // from the current frame, or from the first one if the clip had ended
    void pause() { _playing = false; }
    void stop(); // and back to the first frame
    bool playing() const { return _playing; }

    void setLooping(bool looping) { _looping = looping; }
    bool looping() const { return _looping; }
    void setFps(float fps) { _fps = std::max(fps, 0.01f); }
    float fps() const { return _fps; }

    size_t frameCount() const { return _frames.size(); }
    size_t frame() const { return _frame; }
    void setFrame(size_t frame);

    Signal<> completed; // after the last frame, and at the end of each round of a looping clip

protected:
    void addToStage() override;
    void removeFromStage() override;

private:
    void advance(double seconds);

    std::vector<TexturePtr> _frames;
    size_t _frame = 0;
    float _fps;
    double _shownFor = 0; // seconds for which the current frame has been shown
    bool _playing = true, _looping = true, _ended = false;
};

}
