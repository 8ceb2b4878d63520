/*
 * Escapes text for use inside the HTML pieces and writes the local time as a prefix.
 */
#include "game/services/core/HTMLFormatting.h"

#include "engine/base/Clock.h"
#include "engine/base/Utf8.h"

namespace game
{

std::string HTMLFormatting::escape(const std::string& text)
{
    std::string safe;
    // Reads each source character once, so the & of an entity just added is not escaped again: a<b
    // becomes a&lt;b.
    for (const char c : engine::toOneLine(text)) {
        switch (c) {
        case '<': safe += "&lt;"; break;
        case '>': safe += "&gt;"; break;
        case '&': safe += "&amp;"; break;
        case '"': safe += "&quot;"; break;
        case '\'': safe += "&#39;"; break;
        default: safe += c;
        }
    }
    return safe;
}

std::string HTMLFormatting::time()
{
    const engine::LocalTime now = engine::Clock::local(engine::Clock::now());
    char digits[32];
    std::snprintf(digits, sizeof digits, "[%02d:%02d:%02d] ", now.hour, now.minute, now.second);
    return digits;
}

}
