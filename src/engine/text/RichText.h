#pragma once
#include "engine/text/TextStyle.h"

#include <vector>

namespace engine
{

// A text as characters, with the styles of its parts: what TextLayout lays out.
struct RichText {
    struct Run {
        size_t end; // it begins where the one before ends
        TextStyle style;
    };
    struct Paragraph {
        size_t begin, end;
        TextStyle style; // alignment, leading and margins hold for all of it
    };
    std::u32string text; // a line feed between paragraphs
    std::vector<Run> runs;
    std::vector<Paragraph> paragraphs; // at least one

    static RichText plain(std::string_view text, const TextStyle& style);

    // The elements are `p`, `span` and `br`; of others only the content shows, and what is no markup shows as it stands.
    static RichText html(std::string_view html, const TextStyle& style, const StyleSheet& sheet);
};

}
