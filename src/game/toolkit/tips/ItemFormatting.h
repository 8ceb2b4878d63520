#pragma once
#include "game/mirror/state/PropertyVO.h"

namespace game::tips
{

// Texts about the quality and the attributes of items, in HTML.
struct ItemFormatting {
    using Attribute = tables::PropertyValue;

    static std::string getQualityName(int quality);

    // The line for one attribute, or "" if it has none. For the lower end of a range (attackMin), `partner` is the upper end (attackMax),
    // which has no line of its own.
    static std::string getItemTipsBasicAttrib(const Attribute& attribute, const Attribute* partner = nullptr, bool bullet = true);
    // Adds "(MAX)" to a value that equals the maximum, but never to a range.
    static std::string getItemTipsAdditionalAttrib(const Attribute& attribute, const Attribute* partner = nullptr,
                                                   double maximum = 999999999, bool bullet = true);
    static std::string_view partnerOf(std::string_view key); // the key of the upper end; "" if this is not the lower end of a range
};

}
