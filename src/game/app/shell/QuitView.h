/*
 * Declares the quit dialog and its mediator, which receives the dialog's button codes in onView
 * and answers them through the main and utility signals.
 */
#pragma once
#include "engine/wiring/Wiring.h"
#include "game/toolkit/ui/UILayerScreen.h"

namespace game
{
class MainSignal;
class UtilitySignal;
}

namespace game::shell
{

// Asks whether to leave the game.
class QuitView : public ui::UILayerScreen
{
public:
    QuitView();
};

class QuitMediator : public engine::Mediator<QuitView>
{
private:
    void onView(int code, const engine::Payload&) override;

    engine::Inject<MainSignal> _main;
    engine::Inject<UtilitySignal> _utility;
};

}
