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

// One dream with its floors, and how far the player has come in it. Announces TYPE_INSTANCE_CHANGE when the server tells of that.
class EmeraldDreamVO : public VOBase
{
public:
    explicit EmeraldDreamVO(const DreamRow& row) : row(row) {}

    const DreamRow& row;
    tables::Found<tables::TBLInsTemporaryVO> tblTemporary;    // when it is open
    std::vector<std::unique_ptr<EmeraldDreamFloorVO>> floors; // the lowest first
    lineup::Lineup team;                                      // as the server keeps it: a 0 among the heroes is an empty place

    void setInst(player::InstanceVO* record); // silently; without one nothing is cleared and nobody fights
    int achiveLevel() const;                  // the highest floor cleared
    int64_t doneToday() const;                // floors that have been swept, or cleared for the first time
    bool canSweep() const { return doneToday() < achiveLevel(); }
    const EmeraldDreamFloorVO* getSweepFloor() const; // up to which a sweep pays; may be null

private:
    void onRecord(int code);
    void readTeam();
    int sweepLevel() const;

    Child<player::InstanceVO> _inst{this, &EmeraldDreamVO::onRecord};
};

}
