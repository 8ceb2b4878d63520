#pragma once
#include "engine/base/Injector.h"
#include "game/features/trials/SaviorTowerVO.h"

#include <map>

namespace game
{
class ShowNewSignal;
}
namespace game::player
{
class InstanceVO;
}

namespace game::trials
{

class SaviorTowerSignal;

// The floors of the savior tower, and how far the player has come. Without a record of the tower: nowhere, without attempts.
class SaviorTowerModel : public engine::Listener
{
public:
    void init(); // follows the player's record, where there is one that it does not follow yet

    SaviorTowerVO* getShowFloor(int floor); // null without a row
    int limit() const;                      // the highest floor that is offered
    int cleared() const;                    // the highest that the player has won
    int leftTickets() const;
    bool canSweep() const; // today's reward has not been claimed
    BagVO* item() const;   // the entry card

private:
    void onRecord(int, const engine::Payload&);

    engine::Inject<SaviorTowerSignal> _signal;
    engine::Inject<ShowNewSignal> _dots;
    engine::Weak<player::InstanceVO> _instVO; // it ends at a logout
    std::map<int, SaviorTowerVO> _floors;     // those that have been shown
};

}
