#pragma once
#include "game/toolkit/widgets/ResultOverlay.h"

namespace engine
{
class ScrollContainer;
}
namespace game::battle
{
class CombatDamageVO;
}

namespace game::trials
{

struct BossMode;

// The result of a boss battle: the damage of the whole team and, counting up, of each fighter. Its button raises TYPE_BTN_CONTINUE.
class BossResultView : public widgets::ResultOverlay
{
public:
    BossResultView(ViewSignal& owner, const BossMode& mode);
    void updateResult(battle::CombatDamageVO& table); // also makes the overlay visible

private:
    const BossMode& _mode;
    engine::ScrollContainer* _list;
};

}
