#pragma once
#include "engine/display/Texture.h"

namespace engine
{

using Colour = uint32_t; // 0xRRGGBB

// How an object is drawn: where its own coordinates lie on the stage, and how it is tinted.
struct Look {
    Matrix matrix;
    float alpha = 1;
    const Projection* turn = nullptr; // applied after the matrix where an ancestor is turned in perspective
    Colour tint = 0xffffff;
    float saturation = 1; // 0 is grey
};

// Draws rectangles of textures and of plain colour in the order of the calls, as few batches as the order allows.
class Painter
{
public:
    // The whole texture, or a part of it in its own pixels, stretched over the rectangle.
    void image(const Look& look, const Texture& texture, const Rect& at);
    void image(const Look& look, const Texture& texture, const Rect& at, const Rect& part);
    void fill(const Look& look, const Rect& at); // with the look's tint

    // Nothing shows outside the clip until it is popped. False, and nothing to pop, where nothing of it is on the stage.
    bool pushClip(const Look& look, const Rect& clip);
    void popClip();
};

}
