/*
 * Gives a screen the size of the stage and finds controls by name for the tutorial. The search
 * walks down through the visible containers to a view whose document bears the wanted name, and
 * getChildControl then follows the path inside that document.
 */
#include "game/toolkit/ui/UILayerScreen.h"

#include "engine/display/Stage.h"

namespace game::ui
{

using namespace engine;

UILayerScreen::UILayerScreen()
{
    setSize(Stage::WIDTH, Stage::HEIGHT);
}

void UILayerScreen::show(bool visible)
{
    setVisible(visible);
    if (visible) signal.dispatch(ViewSignal::TYPE_START_SHOW);
}

static Control* find(const Container& in, std::string_view uiName, std::string_view ctrlName, std::string_view condition)
{
    const bool last = condition == "TheLastOne";
    for (size_t i = 0; i < in.count(); ++i) {
        const auto* child = dynamic_cast<const Container*>(in.child(last ? in.count() - 1 - i : i));
        if (!child || !child->visible()) continue;
        // A view whose document matches but lacks a usable control does not end the search. It
        // goes on inside this child and then with its siblings, so another view of the same
        // document can still supply the control.
        if (const auto* view = dynamic_cast<const UIView*>(child); view && view->container() && view->container()->name() == uiName)
            if (Control* found = UtilityFuns::getChildControl(view->container(), ctrlName, condition)) return found;
        if (Control* found = find(*child, uiName, ctrlName, condition)) return found;
    }
    return nullptr;
}

Control* UILayerScreen::getControlByName(std::string_view uiName, std::string_view ctrlName, std::string_view condition)
{
    return find(*this, uiName, ctrlName, condition);
}

Control* UtilityFuns::getChildControl(Control* root, std::string_view path, std::string_view)
{
    // The root is returned as it is, without the test for visible and enabled at the end.
    if (!root || root->name() == path) return root;
    const bool single = path.find('.') == path.npos;
    Control* found = root;
    for (std::string_view rest = path; found && !rest.empty();) {
        // For "hero.hero01" the first pass looks up "hero" and leaves "hero01". The second finds
        // no dot, takes the whole rest, and the min below keeps the removal within its length.
        const size_t dot = std::min(rest.find('.'), rest.size());
        found = CindralUIParser::getControlByName(found, rest.substr(0, dot), single);
        rest.remove_prefix(std::min(dot + 1, rest.size()));
    }
    // An empty path leaves found at the root, which gives null here.
    return found && found != root && found->visible() && found->enabled() ? found : nullptr;
}

}
