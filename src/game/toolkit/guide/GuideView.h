#pragma once
#include "engine/display/Image.h"
#include "engine/wiring/Wiring.h"
#include "game/services/core/ViewSignal.h"
#include "game/toolkit/guide/GuideArrowVO.h"

namespace engine
{
class Control;
}
namespace game::ui
{
class EffectMovieClip;
class IGuideAide;
}

namespace game::guide
{

class GuideArrowModel;
class GuideCmdSignal;
class GuideSignal;

// Shows one step of the tutorial: dims the stage around the control, lets only the control be touched, and points at it.
class GuideView : public engine::Container
{
public:
    explicit GuideView(ui::IGuideAide& aide) : _aide(aide) {}

    ViewSignal signal; // TYPE_GUIDE_NOT_FOUND_CTRL

    void showOneStep(const GuideArrowStepVO& step); // waits a second for its control
    void waitingShow();                             // closes the hole too, until the next step
    void clearShow();

protected:
    void initialize() override;

private:
    engine::Control* find(const GuideArrowStepVO& step) const;
    void retry(const GuideArrowStepVO& step);
    void show(engine::Control& control, const GuideArrowStepVO& step);
    void dim(const engine::Rect& area);
    void point(const engine::Rect& at, Arrow arrow);

    ui::IGuideAide& _aide;
    engine::Container* _dimmed = nullptr;
    engine::Quad* _cover = nullptr; // the hole
    ui::EffectMovieClip* _arrow = nullptr;
    engine::TimerId _timer = 0;
    int _tries = 0;
};

class GuideMediator : public engine::Mediator<GuideView>
{
public:
    void initialize() override;

private:
    void onGuide(int code, const engine::Payload&);

    engine::Inject<GuideSignal> _signal;
    engine::Inject<GuideCmdSignal> _commands;
    engine::Inject<GuideArrowModel> _model;
};

}
