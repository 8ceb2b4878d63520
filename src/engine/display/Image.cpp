/*
 * Draws coloured rectangles, textures and nine-part stretched textures. Each draw() multiplies the
 * tint handed down in `Look` with the object's own colour and passes the result to the painter
 * with the object's area. Setters compare first and report a change only if there is one.
 */
#include "engine/display/Image.h"

namespace engine
{

static Colour multiplied(Colour a, Colour b)
{
    if (a == 0xffffff) return b;
    Colour all = 0;
    // Each channel counts as a fraction of 255: 0x80 times 0x80 is 16384 / 255, cut to 64 or 0x40.
    // White leaves the other colour exactly as it is.
    for (const int shift : {16, 8, 0}) all |= ((a >> shift & 255) * (b >> shift & 255) / 255) << shift;
    return all;
}

Quad::Quad(float width, float height, Colour colour) : _width(width), _height(height), _colour(colour) {}

void Quad::setSize(float width, float height)
{
    if (_width == width && _height == height) return;
    _width = width;
    _height = height;
    sizeChanged();
}

void Quad::setColour(Colour colour)
{
    if (_colour == colour) return;
    _colour = colour;
    changed();
}

void Quad::draw(Painter& painter, const Look& look)
{
    Look own = look;
    own.tint = multiplied(look.tint, _colour);
    painter.fill(own, area());
}

std::unique_ptr<Quad> shade(float alpha)
{
    // Black and 1x1 at first; whoever shows it has to give it the size to cover.
    auto quad = std::make_unique<Quad>(1, 1, 0);
    quad->setAlpha(alpha);
    return quad;
}

// The base class is initialised before `_texture`, so the size is read before the pointer is moved
// away.
Image::Image(TexturePtr texture) : Quad(texture ? texture->width : 0, texture ? texture->height : 0), _texture(std::move(texture)) {}

void Image::setTexture(TexturePtr texture)
{
    if (_texture == texture) return;
    _texture = std::move(texture);
    changed();
}

void Image::setToTextureSize()
{
    setSize(_texture ? _texture->width : 0, _texture ? _texture->height : 0);
}

Look Image::toned(const Look& look) const
{
    Look own = look;
    own.tint = multiplied(look.tint, _colour);
    return own;
}

void Image::draw(Painter& painter, const Look& look)
{
    if (_texture) painter.image(toned(look), *_texture, area());
}

NineSlice::NineSlice(TexturePtr texture, Rect middle) : Image(std::move(texture)), _middle(middle) {}

void NineSlice::setMiddle(Rect middle)
{
    if (_middle == middle) return;
    _middle = middle;
    changed();
}

void NineSlice::draw(Painter& painter, const Look& look)
{
    if (!_texture) return;
    const Look own = toned(look);
    const float tw = _texture->width, th = _texture->height;
    // For a 90x60 texture the middle third is 30x20 at 30,20.
    const Rect m = _middle.empty() ? Rect{tw / 3, th / 3, tw / 3, th / 3} : _middle.cut({0, 0, tw, th});

    // If the object is too small for its corners, they shrink in proportion.
    const auto cuts = [](float size, float texture, float from, float length) {
        // `fixed` is what both corners take together. With a texture of 90 and a middle of 30 from
        // 30, a size of 200 gives the cuts 0, 30, 170, 200. A size of 40 is less than the 60 of
        // the corners, so they shrink by 2/3 and the cuts are 0, 20, 20, 40. Dividing happens only
        // if `fixed` exceeds the size, so not for 0.
        const float fixed = texture - length, k = fixed > size ? size / fixed : 1;
        return std::array{0.f, from * k, size - (texture - from - length) * k, size};
    };
    const auto xs = cuts(_width, tw, m.x, m.width), ys = cuts(_height, th, m.y, m.height);
    // The same cuts in the texture: index for index they match `xs` and `ys`, so a cell of the
    // grid takes its source from the same row and column.
    const std::array us{0.f, m.x, m.right(), tw}, vs{0.f, m.y, m.bottom(), th};
    for (size_t row = 0; row < 3; ++row)
        for (size_t col = 0; col < 3; ++col) {
            const Rect at{xs[col], ys[row], xs[col + 1] - xs[col], ys[row + 1] - ys[row]};
            const Rect part{us[col], vs[row], us[col + 1] - us[col], vs[row + 1] - vs[row]};
            // Parts without area are left out, such as the middle of an object that its corners
            // fill.
            if (!at.empty() && !part.empty()) painter.image(own, *_texture, at, part);
        }
}

}
