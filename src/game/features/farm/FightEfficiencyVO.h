#pragma once
#include "game/mirror/state/VOBase.h"
#include "game/services/tables/Columns.h"

namespace game::tables
{
struct TBLAreaDataVO;
}

namespace game::farm
{

// What the idle farm has earned since the login, and how fast.
class FightEfficiencyVO : public VOBase
{
public:
    double timeLong = 0; // seconds
    double totalCoin = 0, totalExp = 0;
    double perCoin = 0, perExp = 0; // per hour
    int64_t power = 0;              // of the team, when its heroes last changed or it began a battle
    double powerNext = 0;           // the power that the next map needs
    tables::Found<tables::TBLAreaDataVO> tblArea;

    void count(double seconds, double coin, double exp, int64_t teamPower); // adds one battle; announces TYPE_FIGHT_EFFICIENCY
    void clear();
};

}
