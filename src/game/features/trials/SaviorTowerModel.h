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

// The floors of the savior tower, and the player's progress. Until the server has sent a record of the tower, no floor is cleared and no
// attempt is left.
class SaviorTowerModel : public engine::Listener
{
public:
    void init(); // subscribes to the player's record of the tower, if there is a new one

    SaviorTowerVO* getShowFloor(int floor); // null if the table has no such floor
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
