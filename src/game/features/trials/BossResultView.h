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

// The end of a boss battle: what the team has dealt, and each of it, counting up. Its button raises TYPE_BTN_CONTINUE.
class BossResultView : public widgets::ResultOverlay
{
public:
    BossResultView(ViewSignal& owner, const BossMode& mode);
    void updateResult(battle::CombatDamageVO& table); // and shows

private:
    const BossMode& _mode;
    engine::ScrollContainer* _list;
};

}
