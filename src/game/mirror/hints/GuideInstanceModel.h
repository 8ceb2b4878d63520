#pragma once
#include "game/mirror/hints/HintModel.h"

namespace game::player
{
class PlayerVO;
}

namespace game::hints
{

// Whether the temple of faith still waits for the day's first fight.
class GuideInstanceModel : public HintModel
{
public:
    Flag canTempleOfFaith;

    void init();
    void clearForLogout() { reset({&canTempleOfFaith}); }

private:
    engine::Inject<player::PlayerVO> _player;
};

}
