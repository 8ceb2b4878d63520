#pragma once
#include <string>

namespace engine
{
class Control;
}
namespace game
{
class BagVO;
}

namespace game::widgets
{

// Writes a piece of the player's equipment into the labels itemName, itemLevel, itemQuality, itemType, itemLimit and itemScore of
// the box. The colours are those of the profession and of the score.
void writeEquipmentLines(engine::Control& box, const BagVO& piece, const std::string& limitColour = "#ffffff",
                         const std::string& scoreColour = "#00ff00");

}
