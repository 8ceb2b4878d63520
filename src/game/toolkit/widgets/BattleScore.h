#pragma once

namespace engine
{
class Control;
class Label;
class ProgressBar;
}
namespace game::battle
{
struct CombatDamageSingleVO;
}

namespace game::widgets
{

// One fighter's damage in a result: drives a control of a layout that holds "pic", "name", "damage" and "progress".
class BattleScore
{
public:
    BattleScore(engine::Control& row, int direction); // -1: the bar grows from the right

    void show(const battle::CombatDamageSingleVO& score, double delay); // seconds until the bar grows
    void hide();

private:
    engine::Control *display, *asynHead;
    engine::Label *lblName, *lblDamage;
    engine::ProgressBar* prgFill = nullptr;
};

}
