#pragma once
#include "engine/base/Payload.h"
#include "engine/display/Geometry.h"
#include "game/toolkit/ui/ProgressBarEx.h"

namespace engine
{
class Container;
}
namespace game::battle
{
class FarmVO;
}
namespace game::ui
{
class GreyBox;
class SkillAttackEffect;
}

namespace game::farm
{

// The monster of the idle farm in its box: its image, the health bar for its kind, and the hits that it deals and takes.
class MonsterInfo : public engine::Listener
{
public:
    MonsterInfo(engine::Control& box, engine::Container& flyLayer, engine::Point numberPoint);

    void setData(battle::FarmVO& slot);
    void init(); // shows full health, as a battle begins

private:
    void onSlot(int code, const engine::Payload& payload);
    void showMonster(battle::FarmVO& slot);
    void showLife(battle::FarmVO& slot);
    void updateProgressBar(double share);

    engine::Container& _flyLayer;
    engine::Point _numberPoint;
    ui::GreyBox* _picture;
    ui::SkillAttackEffect* _effect;
    std::array<ui::ProgressBarEx, 3> _bars; // of an ordinary monster, an elite, a chief
};

}
