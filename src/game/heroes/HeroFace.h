#pragma once
#include "game/ui/UIView.h"

namespace game::heroes
{

class HeroVO;

// The front of a hero's card: the portrait with its frame, stars, awakening, quality and name.
class HeroFace : public ui::UIView
{
public:
    HeroFace();

    void updateData(const HeroVO& hero);
    void updateHead(const std::string& index) { picture("pic", index); }
    void updateStar(int count); // lit, of the five
    void updateAwaken(const std::string& index) { picture("skinAwaken2", index); }
    void updateQuality(const std::string& index) { picture("skinQuality", index); }
    void updateName(const std::string& index) { picture("skinName", index); }
};

}
