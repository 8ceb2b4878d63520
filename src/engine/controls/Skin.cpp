#include "engine/controls/Skin.h"

#include "engine/controls/Control.h"

namespace engine
{

void Skin::stretch(float width, float height)
{
    if (!object) return;
    naturalSize(); // stores it before the size changes
    object->setSize(width, height);
    _size.stretched = {object->width(), object->height()};
}

Point Skin::naturalSize() const
{
    if (!object) return {};
    const auto* control = dynamic_cast<const Control*>(object.get());
    const Point now{object->width(), object->height()};
    if (now != _size.stretched) { // the object has a new size of its own, not the one from stretch()
        _size.own = now;
        _size.fixed = !control || control->hasOwnWidth() || control->hasOwnHeight();
        _size.stretched = now;
    }
    return _size.fixed ? _size.own : control->naturalSize();
}

}
