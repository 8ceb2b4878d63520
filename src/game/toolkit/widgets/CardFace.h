#pragma once
#include "game/toolkit/ui/UIView.h"

namespace game::widgets
{

// The front of a fighter's card: the portrait with its frame, stars, awakening, quality and name.
class CardFace : public ui::UIView
{
public:
    CardFace(const std::string& layout, int mostStars);

    void updateHead(const std::string& index) { picture("pic", index); }
    void updateStar(int count); // how many are lit
    void updateAwaken(const std::string& index) { picture("skinAwaken2", index); }
    void updateQuality(const std::string& index) { picture("skinQuality", index); }
    void updateName(const std::string& index); // "" clears the name
    void updateLevel(int level);               // lights the stars; levels beyond them show as the awakening

private:
    int _mostStars;
};

// Lights the first `lit` of the controls "star1", "star2" ... below the row.
void lightStars(engine::Control& row, int stars, int lit);

}
