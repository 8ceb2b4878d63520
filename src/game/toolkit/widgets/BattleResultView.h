#pragma once
#include "game/toolkit/widgets/BattleScore.h"
#include "game/toolkit/widgets/ResultOverlay.h"

namespace game::battle
{
class CombatDamageVO;
}

namespace game::widgets
{

// The result of a battle of teams: the enemies' damage in "progress1" to "progress5", that of the player's side in the next five.
class BattleResultView : public ResultOverlay
{
public:
    BattleResultView(ViewSignal& owner, const std::string& layout);

    void updateResult(battle::CombatDamageVO& damage); // also shows the overlay
    void enable(std::string_view button, bool enabled) { get(button)->setEnabled(enabled); }

private:
    std::vector<BattleScore> _enemies, _own;
};

}
