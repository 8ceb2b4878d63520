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
    virtual void open() = 0;                                        // once a report, as soon as the overlay has closed
    virtual bool opensWith(int /*roundId*/) const { return false; } // the last rounds always do

    void summarized() override { _opened = false; } // to be called by whoever overrides it
    void arrived(int rounds, int of) override;

    engine::Inject<ui::UILayerSignal> _panels;

private:
    engine::Inject<WaitingSignal> _progress;
    bool _opened = false;
};

}
