#pragma once
#include "game/mirror/state/PropertyVO.h"

namespace game::tips
{

// Words about items, in HTML.
struct ItemFormatting {
    using Attribute = tables::PropertyValue;

    static std::string getQualityName(int quality);

    // The line of one attribute; empty where it has none. The upper end of a range (attackMin to attackMax) is the partner of its
    // lower one, and has no line of its own.
    static std::string getItemTipsBasicAttrib(const Attribute& attribute, const Attribute* partner = nullptr, bool bullet = true);
    // One that has the maximum says so.
    static std::string getItemTipsAdditionalAttrib(const Attribute& attribute, const Attribute* partner = nullptr,
                                                   double maximum = 999999999, bool bullet = true);
    static std::string_view partnerOf(std::string_view key); // empty where the attribute is no range
};

}
