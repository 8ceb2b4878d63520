#pragma once
#include "engine/display/Container.h"

// The visible object of that name that stands on top; "alert.ok" is the first "ok" below an "alert".
inline engine::DisplayObject* findShown(engine::Container& parent, std::string_view name)
{
    const size_t dot = name.find('.');
    const std::string_view first = name.substr(0, dot);
    for (size_t i = parent.count(); i-- > 0;) {
        engine::DisplayObject* child = parent.child(i);
        if (!child->visible() || child->alpha() <= 0) continue;
        auto* container = dynamic_cast<engine::Container*>(child);
        if (child->name() == first) {
            if (dot == name.npos) return child;
            if (auto* found = container ? findShown(*container, name.substr(dot + 1)) : nullptr) return found;
        }
        if (auto* found = container ? findShown(*container, name) : nullptr) return found;
    }
    return nullptr;
}
