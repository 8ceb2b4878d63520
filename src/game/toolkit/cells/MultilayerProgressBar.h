#pragma once
#include "engine/controls/Box.h"

namespace engine
{
class ProgressBar;
}

namespace game::cells
{

// The life of a boss, in layers of different colours on top of one another. They empty one by one, from the top.
class MultilayerProgressBar : public engine::Box
{
public:
    explicit MultilayerProgressBar(int layers = 1, float width = 128, float height = 16, bool background = false);

    void initPrg() { setTotalPrgValue(1); }
    void setTotalPrgValue(double fraction);          // of all layers together
    int remainLayer() const { return _remainLayer; } // the topmost layer that is not empty, from 1 at the bottom; 0: all are empty

private:
    std::vector<engine::ProgressBar*> _bars;
    int _remainLayer = 0;
};

}
