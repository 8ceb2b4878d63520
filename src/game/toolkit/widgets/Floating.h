#pragma once
#include "engine/display/DisplayObject.h"

namespace game::widgets
{

// Lets an image sink by the distance in two seconds and rise in two more, for as long as it lives.
inline void keepFloating(engine::DisplayObject& picture, double distance)
{
    tween(picture, 2, engine::Ease::LINEAR).by(engine::Y, distance).done(&picture, [&picture, distance] {
        keepFloating(picture, -distance);
    });
}

}
