/*
 * Gathers the names of the images in a display tree, a control's background before its children;
 * what is hidden or missing adds nothing.
 */
#include "Trials.h"

#include "game/toolkit/ui/AsyncImage.h"

using namespace engine;

static std::string picturesOf(const DisplayObject* object)
{
    if (!object || !object->visible()) return {};
    // Without a slash rfind gives npos, and adding 1 wraps to 0, which keeps the whole name.
    if (const auto* image = dynamic_cast<const game::ui::AsyncImage*>(object))
        return image->index().substr(image->index().rfind('/') + 1) + " ";
    const auto* control = dynamic_cast<const Control*>(object);
    std::string all = control ? picturesOf(control->background()) : "";
    if (const auto* box = dynamic_cast<const Container*>(object))
        for (size_t i = 0; i < box->count(); ++i) all += picturesOf(box->child(i));
    return all;
}

std::string Trials::pictures(std::string_view control)
{
    return picturesOf(control.empty() ? &stage : find(control));
}
