#pragma once
#include "game/features/lottery/TreasureView.h"

namespace game::lottery
{

// A wheel of twelve prizes. Its pointer spins while the server draws, and then turns on through every sector that has won.
class LuckyTurntableView : public TreasureView
{
public:
    void startTreasue() override;
    void rewind() override { turnTo(_sectorsPassed = 0); }

protected:
    void addToStage() override;

private:
    void turnTo(double degrees);
    bool atNextSector() const; // whether the pointer has come that far
    void spin();
    void turnToWins();
    int sector() const;

    engine::Control* _pointer = nullptr;
    double _angle = 0;      // degrees, clockwise; above 360 after a whole turn
    int _sectorsPassed = 0; // 12 or more after a whole turn
    bool _spunEnough = false;
};

}
