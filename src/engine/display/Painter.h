#pragma once
#include "engine/display/Texture.h"

namespace engine
{

using Colour = uint32_t; // 0xRRGGBB

// How an object is drawn: where its own coordinates lie on the stage, and how it is tinted.
struct Look {
    Matrix matrix;
    float alpha = 1;
    const Projection* rotation3D = nullptr; // applied after the matrix; null unless an ancestor is rotated in perspective
    Colour tint = 0xffffff;
    float saturation = 1;  // 0 is grey
    bool additive = false; // adds its light to what is behind instead of covering it
};

// Draws rectangles of textures and of plain colour in the order of the calls, in as few batches as the order allows.
// Needs a window's GPU. A frame is drawn between begin() and end(), which Window calls.
class Painter
{
public:
    Painter();
    ~Painter();

    void begin(int width, int height); // of the target, in its pixels
    void end();

    // Stretches the texture, or the given part of it (in the texture's pixels), over the rectangle.
    void image(const Look& look, const Texture& texture, const Rect& at);
    void image(const Look& look, const Texture& texture, const Rect& at, const Rect& part);
    void fill(const Look& look, const Rect& at); // with the look's tint

    // Nothing is drawn outside the clip until popClip(). False if no part of the clip can be seen: then there is nothing to pop.
    bool pushClip(const Look& look, const Rect& clip);
    void popClip();

    // How many pixels of the screen a stage point has, for what wants to be sharp.
    Point pixelsPerPoint() const { return _pixelsPerPoint; }
    size_t batches() const; // drawn in the last frame

private:
    struct Inner;
    std::unique_ptr<Inner> _inner;
    Point _pixelsPerPoint{1, 1};
};

}
