#pragma once
#include "engine/display/DisplayObject.h"

#include <memory>

namespace engine
{

// An object that its owner stretches: a background, a button's face. It still tells the size that it has of itself, also when
// that changes later, as a picture's does when it arrives.
class Skin
{
public:
    DisplayObject* get() const { return object.get(); }
    void stretch(float width, float height);
    Point naturalSize() const; // 0 by 0 without an object

    std::unique_ptr<DisplayObject> object; // give it with Control::replaceSkin()

private:
    friend class Control;
    struct Size {
        Point own, stretched{-1, -1};
        bool fixed = false; // `own` was set by somebody, and is not what a control's content needs
    };
    mutable Size _size;
};

}
