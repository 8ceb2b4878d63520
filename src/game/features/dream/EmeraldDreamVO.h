#pragma once
#include "game/features/dream/DreamRow.h"
#include "game/features/dream/EmeraldDreamFloorVO.h"
#include "game/mirror/lineup/Lineup.h"
#include "game/mirror/player/DailyRecords.h"

namespace game::tables
{
struct TBLInsTemporaryVO;
}

namespace game::dream
{

// One dream with its floors, and the player's progress in it. Announces TYPE_INSTANCE_CHANGE when the server reports new progress.
class EmeraldDreamVO : public VOBase
{
public:
    explicit EmeraldDreamVO(const DreamRow& row) : row(row) {}

    const DreamRow& row;
    tables::Found<tables::TBLInsTemporaryVO> tblTemporary;    // its opening times
    std::vector<std::unique_ptr<EmeraldDreamFloorVO>> floors; // the lowest first
    lineup::Lineup team;                                      // as the server keeps it: a 0 among the heroes is an empty slot

    void setInst(player::InstanceVO* record); // announces nothing; null: no floor is cleared, and the team is empty
    bool opensOn(int weekday) const;          // 0: Sunday
    int achiveLevel() const;                  // the highest floor cleared
    int64_t doneToday() const;                // how many floors have been swept today, or cleared for the first time
    bool canSweep() const { return doneToday() < achiveLevel(); }
    const EmeraldDreamFloorVO* getSweepFloor() const; // a sweep brings the rewards of all floors up to this one; null: it brings none

private:
    void onRecord(int code);
    void readTeam();
    int sweepLevel() const;

    Child<player::InstanceVO> _inst{this, &EmeraldDreamVO::onRecord};
};

}
