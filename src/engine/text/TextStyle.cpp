/*
 * Keeps text styles under lower-cased names, and asks the rule for a name only when none is
 * stored.
 */
#include "engine/text/TextStyle.h"

namespace engine
{

static std::string lower(std::string_view name)
{
    std::string low(name);
    for (char& c : low)
        if (c >= 'A' && c <= 'Z') c += 'a' - 'A';
    return low;
}

void StyleSheet::set(std::string_view name, const TextStyle& style)
{
    _styles[lower(name)] = style;
}

const TextStyle* StyleSheet::find(std::string_view name) const
{
    const std::string low = lower(name);
    const auto found = _styles.find(low);
    if (found != _styles.end()) return &found->second;
    const std::optional<TextStyle> made = _rule ? _rule(low) : std::nullopt;
    // A made style is stored, so the returned pointer outlives later insertions; a refusal is not,
    // so the rule runs again next time.
    return made ? &_styles.emplace(low, *made).first->second : nullptr;
}

}
