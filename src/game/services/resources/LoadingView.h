#pragma once
#include "engine/controls/Control.h"
#include "engine/display/Image.h"
#include "engine/wiring/Wiring.h"
#include "game/services/resources/LoadingSignal.h"

namespace game::resources
{

// The first screen: one of four images, and a bar that grows while the package is read. It loads its two files itself.
class LoadingView : public engine::Control
{
public:
    LoadingView();
    void updateProgress(double part);

protected:
    void addToStage() override;
    void removeFromStage() override;

private:
    void load(engine::Image* image, const std::string& name, float width, float height);

    int _imageNumber;
    engine::Image* _bar = nullptr;
};

class LoadingMediator : public engine::Mediator<LoadingView>
{
public:
    void initialize() override;

private:
    engine::Inject<LoadingSignal> _signal;
};

}
