#pragma once
#include "game/toolkit/waiting/AwaitedBattle.h"

namespace game::arena
{

class ArenaModel;

// One battle of a challenge. The first opens the battle screen; the reports of the others arrive while it plays.
class ArenaBattle : public waiting::AwaitedBattle
{
public:
    ArenaBattle(ArenaModel& model, bool first) : _model(model), _first(first) {}

private:
    void adjust(engine::Record& entry, Side side) override;
    void arrived(int rounds, int of) override;
    void open() override;

    ArenaModel& _model;
    const bool _first;
};

}
