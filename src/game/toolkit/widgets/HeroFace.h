#pragma once
#include "game/toolkit/ui/UIView.h"

namespace game::heroes
{
class HeroVO;
}

namespace game::widgets
{

// The front of a hero's card: the portrait with its frame, stars, awakening, quality and name.
class HeroFace : public ui::UIView
{
public:
    HeroFace();

    void updateData(const heroes::HeroVO& hero);
    void updateHead(const std::string& index) { picture("pic", index); }
    void updateStar(int count); // lit, of the five
    void updateAwaken(const std::string& index) { picture("skinAwaken2", index); }
    void updateQuality(const std::string& index) { picture("skinQuality", index); }
    void updateName(const std::string& index) { picture("skinName", index); }
};

}
