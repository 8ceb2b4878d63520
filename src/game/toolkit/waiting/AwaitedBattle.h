#pragma once
#include "game/mirror/battle/BattleReceiver.h"

namespace game::ui
{
class UILayerSignal;
}

namespace game::waiting
{

class WaitingSignal;

// A battle that the player waits for: the overlay shows how much of its report has come, and gives way to the battle's screen.
class AwaitedBattle : public battle::BattleReceiver
{
protected:
    virtual void open() = 0;                                        // called once for each report, as soon as the overlay has closed
    virtual bool opensWith(int /*roundId*/) const { return false; } // whether this round is enough to open; a complete report always is

    void summarized() override { _opened = false; } // an override has to call it
    void arrived(int rounds, int of) override;

    engine::Inject<ui::UILayerSignal> _panels;

private:
    engine::Inject<WaitingSignal> _progress;
    bool _opened = false;
};

}
