#pragma once
#include "engine/display/Painter.h"

#include <vector>

namespace engine
{

struct TextLayout;

// Draws a layout, with glyphs rasterised for the size at which they are shown, and keeps them for the next frames.
class TextDrawing
{
public:
    // `room` is the width that lines are aligned in. Returns false while the text's scale changes from frame to frame: its glyphs are then
    // stretched, and the caller must draw again to make them sharp.
    bool draw(Painter& painter, const Look& look, const TextLayout& layout, float room);
    void forget() { _cacheGeneration = NEVER; } // call it when the layout has changed

private:
    struct Quad {
        const Texture* page; // null for a plain colour
        Rect at, part;       // in pixels
        Colour colour;
    };
    static constexpr unsigned NEVER = ~0u;
    void lookUp(const TextLayout& layout);

    std::vector<Quad> _quads;
    Point _scale;        // pixels per point for which `_quads` were made
    Point _wantedBefore; // pixels per point at which the last frame showed the text
    float _room = 0;
    unsigned _cacheGeneration = NEVER;
};

}
