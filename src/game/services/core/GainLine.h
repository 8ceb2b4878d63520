#pragma once
#include "engine/base/Text.h"
#include "game/services/core/HTMLFormatting.h"

namespace game
{

// The HTML of a gain: gainLine("银币 +200", "  暴击倍数×", 2). Without a critical hit `times` is 1, and only the gain shows.
inline std::string gainLine(const std::string& gain, const char* critical, int times)
{
    const std::string line = HTMLFormatting::spanNode(gain, "f20_#00ff00_fwb");
    return times > 1 ? line + HTMLFormatting::spanNode(engine::text(critical, times), "f16_#ff8000_fwb") : line;
}

}
