#pragma once
#include "engine/base/CodedSignal.h"

namespace game::trials
{

// Notifies the screens of the savior tower.
class SaviorTowerSignal : public engine::BaseSignal
{
public:
    enum Code : int {
        TYPE_SHOW_BATTLE = engine::codesOf("SaviorTowerSignal"),
        TYPE_SHOW_PREPARE,
        TYPE_INSTANCE_CHANGE, // the player's record of the tower has changed
    };
};

}
