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

// Shows one step of the tutorial: dims the stage around the control, lets only the control be touched, and points at it. A step is given up
// if its control is missing or nothing reports that it is done, so the player is never stuck.
class GuideView : public engine::Container
{
public:
    explicit GuideView(ui::IGuideAide& aide) : _aide(aide) {}

    ViewSignal signal; // TYPE_GUIDE_NOT_FOUND_CTRL: the step is to be skipped

    static constexpr engine::Milliseconds AFTER_TOUCH{4000};    // for a panel to open, or the server to reply
    static constexpr engine::Milliseconds WHILE_WAITING{15000}; // for a lottery draw to be played

    void showOneStep(const GuideArrowStepVO& step); // waits up to a second for its control
    void waitingShow(bool leads);                   // blocks all touches until the next step; `leads`: even if no step is shown yet
    void clearShow();

protected:
    void initialize() override;
    void addToStage() override;

private:
    engine::Control* find(const GuideArrowStepVO& step) const;
    void retry(const GuideArrowStepVO& step);
    void show(engine::Control& control, const GuideArrowStepVO& step);
    void onTouch(const engine::Touch& touch);
    void giveUp();
    void dim(const engine::Rect& area);
    void point(const engine::Rect& at, Arrow arrow);

    ui::IGuideAide& _aide;
    engine::Container* _dimmed = nullptr;
    engine::Rect _hole;
    engine::Quad* _cover = nullptr; // closes the hole
    ui::EffectMovieClip* _arrow = nullptr;
    int _finger = 0;            // the last that came down
    engine::TimerId _timer = 0; // looks for the control, or gives the step up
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
