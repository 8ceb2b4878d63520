#pragma once
#include "game/features/trials/BossPrepareView.h"
#include "game/features/trials/TempleRankingList.h"

namespace game::trials
{

// The temple of faith before a battle: the boss of the day, the attempts, and the damage ranking.
class TemplePrepareView : public BossPrepareView
{
public:
    void updateBossInfo(const tables::TBLInsFaithTempleVO* boss); // null changes nothing
    void enableStart();                                           // a press disables the button
    TempleRankingList& ranking() { return *_ranking; }

protected:
    void addToStage() override;

private:
    TempleRankingList* _ranking = nullptr;
};

}
