#pragma once
#include "engine/base/Injector.h"
#include "engine/controls/Box.h"
#include "game/toolkit/ui/FlyWordModel.h"

namespace game::ui
{

// A text on a dark band, or a number made of digit images. It takes no touches.
class FlyWordView : public engine::Box
{
public:
    FlyWordView();
    enum Kind { TYPE_MINUS = 1, TYPE_PLUS, TYPE_EXP };
    void setNumber(Kind kind, double value);
    void setFlyWordNew(const std::string& html);
};

// Shows the text or number that FlyWordSignal asks for, moving over the stage.
class FlyWordCmd
{
public:
    void execute();

private:
    void show(const FlyWordVO& word, int type, FlyWordView& view);

    engine::Inject<FlyWordSignal> _signal;
    engine::Inject<FlyWordModel> _model;
};

}
