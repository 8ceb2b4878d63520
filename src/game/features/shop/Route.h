#pragma once
#include "game/toolkit/ui/UILayerSignal.h"

#include <optional>

namespace game::shop
{

// A way to get an item. TBLItemSourceVO::otherWay lists the ways of an item by their codes.
struct Route {
    int first, last; // its codes
    const char* caption;
    std::optional<ui::UILayerSignal::Code> panel = {};

    static const Route* find(int code); // null for one that is not known
};

}
