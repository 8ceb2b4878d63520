#pragma once
#include "engine/controls/Box.h"
#include "engine/display/FrameClip.h"
#include "game/services/resources/ResMgr.h"

namespace game::ui
{

// What an effect tells its holder.
struct EffectMovieClipSignal : engine::Signal<int, engine::FrameClip*> {
    enum {
        TYPE_COMPLETED = 1, // one that does not loop has been seen to its end; it is stopped
        TYPE_SIZE_UPDATE    // its pictures have come: with the clip
    };
};

// Plays an effect frame by frame, while it is on the stage, as soon as its pictures have come. Its frames are the textures whose
// names begin with "effects/" and the effect's name. One that is unknown shows nothing, and leaves a line in the log.
class EffectMovieClip : public engine::Control
{
public:
    EffectMovieClipSignal signal;
    int frameStart = -1, frameEnd = -1; // part of the frames, the end not included; for the next clip that is made

    void setMovieClip(const std::string& name, bool loop = true, float fps = 8, bool autoPlay = true); // nothing new for the same name
    void updateFrame(const std::string& name, bool loop = true, float fps = 8, bool autoPlay = true);  // with another part of the frames
    void stop(); // shows nothing, and lets the pictures go
    void pause();
    void autoPlay();
    void turnLeft(); // a frame on; back with the other; both go round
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

// Plays the effect of a skill once over whatever it covers, as large as fits, and hides itself.
class SkillAttackEffect : public engine::Box
{
public:
    SkillAttackEffect();
    void showSkillEffect(const std::string& effect); // "0" is none

private:
    void onClip(int code, engine::FrameClip* clip);
    EffectMovieClip* _effect;
};

}
