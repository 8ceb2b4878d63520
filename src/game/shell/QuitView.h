/*
 * Declares a box that carries its own signal, and the mediator that receives the view's codes in
 * onView and has the main and utility signals injected.
 */
#pragma once
#include "engine/controls/Box.h"
#include "engine/wiring/Wiring.h"
#include "game/core/ViewSignal.h"

namespace game
{
class MainSignal;
class UtilitySignal;
}

namespace game::shell
{

// Asks whether to leave the game.
class QuitView : public engine::Box
{
public:
    QuitView();
    ViewSignal signal;
};

class QuitMediator : public engine::Mediator<QuitView>
{
public:
    void initialize() override;

private:
    void onView(int code, const engine::Payload&);

    engine::Inject<MainSignal> _main;
    engine::Inject<UtilitySignal> _utility;
};

}
