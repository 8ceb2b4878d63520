#pragma once
#include "engine/display/DisplayObject.h"
#include "engine/display/Painter.h"

namespace engine
{

// A rectangle of one colour.
class Quad : public DisplayObject
{
public:
    Quad(float width, float height, Colour colour = 0xffffff);
    Rect area() const override { return {0, 0, _width, _height}; }
    void setSize(float width, float height) override;
    Colour colour() const { return _colour; }
    void setColour(Colour colour);
    void draw(Painter& painter, const Look& look) override;

protected:
    float _width, _height;
    Colour _colour; // of an image: multiplied with its pixels
};

// A translucent black background for what covers the stage.
std::unique_ptr<Quad> shade(float alpha);

// Shows a texture, at first in the size of the one that it was made with. Without a texture it shows nothing and keeps its size.
class Image : public Quad
{
public:
    explicit Image(TexturePtr texture = nullptr);
    const TexturePtr& texture() const { return _texture; }
    void setTexture(TexturePtr texture); // the size stays
    void setToTextureSize();
    void draw(Painter& painter, const Look& look) override;

protected:
    Look toned(const Look& look) const;

    TexturePtr _texture;
};

// A texture whose corners keep their size while its edges and middle stretch.
class NineSlice : public Image
{
public:
    // The stretchable middle, in the texture's pixels. An empty one stands for the middle third.
    explicit NineSlice(TexturePtr texture = nullptr, Rect middle = {});
    void setMiddle(Rect middle);
    void draw(Painter& painter, const Look& look) override;

private:
    Rect _middle;
};

}
