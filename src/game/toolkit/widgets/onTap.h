#pragma once
#include "engine/display/DisplayObject.h"

namespace game::widgets
{

// Runs `call` when a finger is let go on the object, unless a list has taken the touch over.
inline void onTap(engine::DisplayObject& object, const engine::Listener* owner, std::function<void()> call)
{
    object.touched.add(owner, [&object, call = std::move(call)](const engine::Touch& touch) {
        if (touch.released() && object.area().contains(touch.on(object))) call();
    });
}

}
