#pragma once
#include "engine/display/DisplayObject.h"

#include <memory>

namespace engine
{

// An object that its owner stretches: a background, a button's face. naturalSize() still gives the object's own size, even if that changes
// later, as an image's does when it has been loaded.
class Skin
{
public:
    DisplayObject* get() const { return object.get(); }
    void stretch(float width, float height);
    Point naturalSize() const; // 0 by 0 without an object

    std::unique_ptr<DisplayObject> object; // set it with Control::replaceSkin()

private:
    friend class Control;
    struct Size {
        Point own, stretched{-1, -1};
        bool fixed = false; // false: the object is a control whose size follows from its content, and `own` is not used
    };
    mutable Size _size;
};

}
