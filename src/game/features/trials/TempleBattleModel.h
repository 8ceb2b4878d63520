#pragma once
#include "game/features/trials/BossBattleModel.h"
#include "game/features/trials/TempleSignal.h"

namespace game::trials
{

// A battle in the temple of faith. What counts is the damage, so the boss has too much health to be defeated.
class TempleBattleModel : public BossBattleModel
{
public:
    Cue toBattle() override { return {signal, TempleSignal::TYPE_SHOW_TEMPLE_BATTLE}; }
    Cue toPrepare() override { return {*_temple, TempleSignal::TYPE_SHOW_TEMPLE_PREPARE}; }

protected:
    void adjust(engine::Record& entry, Side side) override
    {
        if (side == ENEMY && entry["entityType"].integer() == EntityVO::MONSTER) entry.set("maxHp", 4e9);
    }

private:
    engine::Inject<TempleSignal> _temple;
};

}
