#pragma once
#include "engine/display/Painter.h"

#include <vector>

namespace engine
{

struct TextLayout;

// Draws a layout, its glyphs sharp at the size that they are shown at. What it has looked up holds for the next frames.
class TextDrawing
{
public:
    // `room` is the width that lines are aligned in. False where the text is changing its size: its glyphs are stretched as long
    // as that goes on, and want to be drawn once more when it rests.
    bool draw(Painter& painter, const Look& look, const TextLayout& layout, float room);
    void forget() { _age = NEVER; } // the layout is another one

private:
    struct Quad {
        const Texture* page; // null for a plain colour
        Rect at, part;       // in pixels
        Colour colour;
    };
    static constexpr unsigned NEVER = ~0u;
    void lookUp(const TextLayout& layout);

    std::vector<Quad> _quads;
    Point _pixels, _wanted; // for one point: those of the quads, and of the frame before
    float _room = 0;
    unsigned _age = NEVER;
};

}
