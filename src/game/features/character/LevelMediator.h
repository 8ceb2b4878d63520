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

// Uses scrolls of experience, and requests the shown profession again after each new level.
class LevelMediator : public ProfessionPageMediator<LevelView>
{
protected:
    void onView(int code, const engine::Payload&) override;

private:
    engine::Inject<BagCells> _cells;
    engine::Inject<bag::BagModel> _bag;
};

}
