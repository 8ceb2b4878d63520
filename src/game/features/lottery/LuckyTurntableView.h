#pragma once
#include "game/features/lottery/TreasureView.h"

namespace game::lottery
{

// A wheel of twelve prizes. Its pointer spins while the server draws, and then turns on through every sector that has won.
class LuckyTurntableView : public TreasureView
{
public:
    void startTreasue() override;
    void rewind() override { turnTo(_passed = 0); }

protected:
    void addToStage() override;

private:
    void turnTo(double degrees);
    bool atNextSector() const; // false where the pointer has come that far
    void spin();
    void turnToWins();
    int sector() const;

    engine::Control* _pointer = nullptr;
    double _angle = 0; // degrees, clockwise; it grows through a draw
    int _passed = 0;   // sectors, counted like the angle
    bool _spunEnough = false;
};

}
