#pragma once
#include "game/toolkit/widgets/FlipCard.h"

namespace game::player
{
class PlayerSkinDataVO;
class ProfessionVO;
}

namespace game::widgets
{

// The card of the player, of a rival or of a robot, in one skin.
class PlayerSkinFrame : public FlipCard
{
public:
    PlayerSkinFrame();

    void updateData(player::PlayerSkinDataVO* skin);                      // shows this skin from now on; null: the card stays as it is
    void updateProp(player::ProfessionVO* profession);                    // shows and follows its attributes on the back; null: no change
    void updateByObject(const engine::Record& info, std::string_view id); // an entry of a rival's lineup, and the rival's id

private:
    void showGrowth();
    void onSkin(int code, const engine::Payload&);

    engine::Weak<player::PlayerSkinDataVO> _skin;
};

}
