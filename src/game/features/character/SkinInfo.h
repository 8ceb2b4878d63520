#pragma once
#include "game/features/character/SkinPage.h"

namespace game::widgets
{
class PlayerSkinGenius;
class PlayerSkinSkill;
}

namespace game::character
{

// The page of the skin tab that tells of a skin: its story, skills and talents, and a button to wear or to unlock it.
class SkinInfo : public SkinPage
{
public:
    SkinInfo(engine::Control& box, ViewSignal& signal);

    void updateData(const player::PlayerSkinDataVO& skin, int wornId);

private:
    std::array<widgets::PlayerSkinSkill*, 4> _skills{};
    std::array<widgets::PlayerSkinGenius*, 6> _talents{};
};

}
