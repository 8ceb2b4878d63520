#pragma once
#include "game/toolkit/widgets/PageHost.h"

namespace game::character
{

// The frame of the player's screen: seven tabs and the way back.
class PlayerView : public widgets::PageHost
{
protected:
    void addToStage() override;
};

}
