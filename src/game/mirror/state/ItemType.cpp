/*
 * Turns an item quality into a hex colour.
 */
#include "game/mirror/state/ItemType.h"

namespace game
{

const char* ItemType::qualityColor(int quality, const char* other)
{
    static const char* colors[] = {WHITE, "#1eff00", "#0081ff", "#c600ff", "#ff8000", GOLD};
    // Quality 3 reads colors[2]; outside 1 to 6, `other` is returned.
    return quality >= ITEM_QUALITY_1 && quality <= ITEM_QUALITY_6 ? colors[quality - 1] : other;
}

}
