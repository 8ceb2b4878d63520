#pragma once
#include "game/toolkit/widgets/FlipCard.h"

namespace game::player
{
class PlayerSkinDataVO;
class ProfessionVO;
}

namespace game::widgets
{

// The card of a player in one skin: the own, a rival's or a robot's.
class PlayerSkinFrame : public FlipCard
{
public:
    PlayerSkinFrame();

    void updateData(player::PlayerSkinDataVO* skin);                      // follows it; null only ends that, and the pictures stay
    void updateProp(player::ProfessionVO* profession);                    // the back, which follows it; null changes nothing
    void updateByObject(const engine::Record& info, std::string_view id); // an entry of a rival's lineup, and the rival's id

private:
    void showGrowth();
    void onSkin(int code, const engine::Payload&);

    engine::Weak<player::PlayerSkinDataVO> _skin;
};

}
