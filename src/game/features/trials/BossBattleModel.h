#pragma once
#include "game/toolkit/waiting/AwaitedBattle.h"

namespace game::player
{
class PlayerSkinDataVO;
}

namespace game::trials
{

// Base of the battles against one boss. They are played in steps: a move each time that the screen asks.
class BossBattleModel : public waiting::AwaitedBattle
{
public:
    // A code on a signal, which makes the mode's panel show one of its pages.
    struct Cue {
        engine::BaseSignal& signal;
        int code;
        void raise() const { signal.dispatch(code); }
    };

    BossBattleModel();
    virtual Cue toBattle() = 0;
    virtual Cue toPrepare() = 0;
    virtual player::PlayerSkinDataVO* bossSkin() { return nullptr; } // null unless the boss is shown as a card

protected:
    void open() override { toBattle().raise(); }
    bool opensWith(int roundId) const override { return roundId == 2; } // enough to play while the rest arrives
};

}
