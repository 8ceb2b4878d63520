#pragma once
#include "game/features/character/LevelView.h"
#include "game/features/character/ProfessionPageMediator.h"

namespace game
{
class BagCells;
}
namespace game::bag
{
class BagModel;
}

namespace game::character
{

// Has the bag use the scrolls of experience, and fetches the shown profession again at each new level.
class LevelMediator : public ProfessionPageMediator<LevelView>
{
protected:
    void onView(int code, const engine::Payload&) override;

private:
    engine::Inject<BagCells> _cells;
    engine::Inject<bag::BagModel> _bag;
};

}
