#pragma once
#include "game/features/lottery/TreasureView.h"

namespace game::lottery
{

// Three special prizes in a ring of eighteen. A light runs while the server draws, then steps to each win: the special ones last.
class DeepSeaTreasureView : public TreasureView
{
public:
    void startTreasue() override;
    void rewind() override { _at = 0; }

protected:
    void addToStage() override;

private:
    void advance();
    void run();
    void beginLap();
    void stepLap(int winsLeft);
    void stepSpecial(int cell);

    int _at = 0; // the cell of the light; the next draw starts there
};

}
