#pragma once
#include "engine/controls/Box.h"
#include "engine/display/FrameClip.h"
#include "game/services/resources/ResMgr.h"

namespace game::ui
{

// The events of an EffectMovieClip.
struct EffectMovieClipSignal : engine::Signal<int, engine::FrameClip*> {
    enum {
        TYPE_COMPLETED = 1, // an effect that does not loop has ended, and shows nothing any more
        TYPE_SIZE_UPDATE    // the frames have loaded; with the clip that shows them
    };
};

// Plays an effect frame by frame, while it is on the stage, as soon as its textures have loaded. Its frames are the textures whose names
// begin with "effects/" and the effect's name. An unknown effect shows nothing, and leaves a line in the log.
class EffectMovieClip : public engine::Control
{
public:
    EffectMovieClipSignal signal;
    int frameStart = -1, frameEnd = -1; // for the next clip: the first frame, and the one after the last; -1 in either: up to the end

    // setMovieClip() does nothing if this effect is already set. updateFrame() makes a new clip even then, as after a change of frameStart.
    void setMovieClip(const std::string& name, bool loop = true, float fps = 8, bool autoPlay = true);
    void updateFrame(const std::string& name, bool loop = true, float fps = 8, bool autoPlay = true);
    void stop(); // shows nothing, and releases the textures
    void pause();
    void autoPlay();
    void turnLeft(); // pauses at the next frame, turnRight() at the one before; both wrap around
    void turnRight();

    engine::FrameClip* clip() const { return _clip; }
    void setSize(float width, float height) override; // 0 by 0: the clip's own

protected:
    engine::Point measure() const override;
    void arrange() override;

private:
    void onAtlas(const resources::ResPtr& res);
    void makeClip();
    void onCompleted();
    void turn(size_t by);

    std::string _name;
    resources::ResPtr _res;
    std::vector<engine::TexturePtr> _frames;
    engine::FrameClip* _clip = nullptr;
    float _fps = 8;
    bool _loop = true, _plays = true;
};

// Plays the effect of a skill once, centred and shrunk if it is too large, and then hides itself.
class SkillAttackEffect : public engine::Box
{
public:
    SkillAttackEffect();
    void showSkillEffect(const std::string& effect); // "0": plays nothing

private:
    void onClip(int code, engine::FrameClip* clip);
    EffectMovieClip* _effect;
};

}
