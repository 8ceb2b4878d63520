#pragma once
#include "game/features/trials/BossBattleModel.h"
#include "game/features/trials/SaviorTowerSignal.h"

namespace game::trials
{

// A battle in the savior tower, which begins with the first rounds that arrive.
class SaviorTowerBattleModel : public BossBattleModel
{
public:
    Cue toBattle() override { return {*_tower, SaviorTowerSignal::TYPE_SHOW_BATTLE}; }
    Cue toPrepare() override { return {*_tower, SaviorTowerSignal::TYPE_SHOW_PREPARE}; }

protected:
    bool opensWith(int) const override { return true; }

private:
    engine::Inject<SaviorTowerSignal> _tower;
};

}
