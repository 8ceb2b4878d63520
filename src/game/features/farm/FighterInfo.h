#pragma once
#include "engine/base/Payload.h"
#include "game/toolkit/ui/ProgressBarEx.h"

namespace engine
{
class Container;
}
namespace game::battle
{
class FarmVO;
}
namespace game::widgets
{
class FlipCard;
}

namespace game::farm
{

// One fighter of the farm's team, the player or a hero: the card, the health bar, and the hits that it deals and takes.
class FighterInfo : public engine::Listener
{
public:
    FighterInfo(engine::Control& box, engine::Container& flyLayer, battle::FarmVO& slot);

    void init() { _life.updateProgress(1); } // shows full health, as a battle begins

private:
    void onSlot(int code, const engine::Payload&);
    void showFighter();
    void showHit();
    void showLife();

    engine::Control& _box;
    engine::Container& _flyLayer;
    battle::FarmVO& _slot;
    widgets::FlipCard* _card;
    ui::ProgressBarEx _life;
};

}
