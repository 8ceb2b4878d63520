#pragma once
#include "engine/controls/Control.h"

namespace engine
{

// Shows which part of something longer is in view, by a thumb that the player may drag. Its background is the track.
class ScrollBar : public Control
{
public:
    explicit ScrollBar(bool vertical = true);
    ~ScrollBar() override;
    bool vertical() const { return _vertical; }

    void setThumb(std::unique_ptr<DisplayObject> thumb);  // stretched to the length that fits
    void show(float position, float largest, float page); // `page` is the length in view

    Signal<float> dragged; // the position that the player asks for
    Signal<> released;     // by the finger

    void draw(Painter& painter, const Look& look) override;
    DisplayObject* hit(Point own) override; // itself, thumb and track alike, and a little around them

protected:
    void arrange() override;

private:
    void onTouch(const Touch& touch);
    void placeThumb();
    float length() const { return _vertical ? height() : width(); }

    bool _vertical;
    float _position = 0, _largest = 0, _page = 1;
    float _thumbStart = 0, _thumbLength = 0;
    std::optional<float> _grip; // where a finger holds the thumb, from its start
    std::unique_ptr<DisplayObject> _thumb;
};

}
