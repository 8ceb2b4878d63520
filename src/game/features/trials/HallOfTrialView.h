#pragma once
#include "game/toolkit/ui/UILayerScreen.h"

namespace engine
{
class ScrollContainer;
}

namespace game::trials
{

// The way into every trial and arena: a strip of cells. A press raises TYPE_BTN_START with the cell's index.
class HallOfTrialView : public ui::UILayerScreen
{
public:
    enum Cell { TEMPLE, DREAM, TOWER, PERSONAL, ARENA_1V1, ARENA_5V5, ARENA_15V15, CELLS };

    void showByIndex(int steps); // moves the strip on by so many cells, as far as it goes
    void adjustForm(std::string_view ctrlName, engine::Control& control) override;

protected:
    void addToStage() override;

private:
    engine::ScrollContainer* _strip = nullptr;
};

}
