#pragma once
#include "engine/controls/Control.h"
#include "engine/controls/Theme.h"

namespace engine
{

// Shows which part of something longer is in view, by a thumb that the player may drag. Its background is the track.
class ScrollBar : public Control
{
public:
    explicit ScrollBar(bool vertical = true, Themed themed = THEMED);
    bool vertical() const { return _vertical; }

    DisplayObject* thumb() const { return _thumb.get(); }
    void setThumb(std::unique_ptr<DisplayObject> thumb);  // its length shows how much is in view
    void show(float position, float largest, float page); // `page` is the length in view

    Signal<float> dragged; // the position that the player asks for
    Signal<> released;     // by the finger

    DisplayObject* hit(Point own) override; // itself, thumb and track alike, and a little around them

protected:
    Point measure() const override;
    void arrange() override;
    void drawContent(Painter& painter, const Look& look) override;

private:
    void onTouch(const Touch& touch);
    void placeThumb();
    float length() const { return _vertical ? height() : width(); }

    const bool _vertical;
    float _position = 0, _largest = 0, _page = 1;
    float _thumbStart = 0, _thumbLength = 0;
    std::optional<float> _grip; // where a finger holds the thumb, from its start
    Skin _thumb;
};

}
