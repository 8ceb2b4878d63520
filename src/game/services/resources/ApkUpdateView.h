/*
 * Declares the download screen and the mediator that feeds its bar from ApkUpdateSignal.
 */
#pragma once
#include "engine/controls/Box.h"
#include "engine/wiring/Wiring.h"
#include "game/services/resources/ApkUpdateSignal.h"

namespace engine
{
class ProgressBar;
}

namespace game::resources
{

// Covers the screen while a download runs.
class ApkUpdateView : public engine::Box
{
public:
    ApkUpdateView();
    void updateProgress(double part);

protected:
    // Empties the bar at each showing, so that a second attempt does not open with the progress of
    // the first.
    void addToStage() override { updateProgress(0); }

private:
    engine::ProgressBar* _bar;
};

class ApkUpdateMediator : public engine::Mediator<ApkUpdateView>
{
public:
    void initialize() override;

private:
    engine::Inject<ApkUpdateSignal> _signal;
};

}
