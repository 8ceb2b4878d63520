/*
 * Builds a tree of controls from a tree of nodes, and searches such a tree by name or path. The
 * typeName of a node selects a function in KINDS, which makes a bare control and has a formatter
 * apply the node to it; loadControlByJson() then does the same for the children and adds them. The
 * searches work on any container, whether it was built here or not.
 */
#include "game/toolkit/ui/CindralUIParser.h"

#include "engine/base/Log.h"
#include "game/toolkit/ui/CindralFormatters.h"

#include <map>

namespace game::ui
{

using namespace engine;

namespace
{

// Each instance has the same signature, so its address can stand in KINDS. The formatter may take
// a base class of C, which is how one formatter serves ToggleButton, Check and Radio.
template<class Formatter, class C>
std::unique_ptr<Control> make(const Record& node)
{
    std::unique_ptr<C> control = CindralUIParser::makeBare<C>();
    Formatter::formatByJsonObject(*control, node);
    return control;
}

// If no child of a group is touched, the touch goes through the group, unless it has a background or listeners.
struct Group : Box {
    DisplayObject* hit(Point own) override
    {
        DisplayObject* found = Box::hit(own);
        // A result equal to `this` means that no child took the touch. Null then lets whatever
        // lies behind the group have it.
        return found == this && !background() && !touched.hasListeners() ? nullptr : found;
    }
};

// A new kind of control needs only a line here. Names must match exactly, and the same class may
// stand under several names: "scroller" and "scrollcontainer" differ only in their formatter.
const std::map<std::string_view, std::unique_ptr<Control> (*)(const Record&)> KINDS{
    {"button", make<CindralButtonFormatter, Button>},
    {"togglebutton", make<CindralToggleButtonFormatter, ToggleButton>},
    {"check", make<CindralToggleButtonFormatter, Check>},
    {"radio", make<CindralToggleButtonFormatter, Radio>},
    {"label", make<CindralLabelFormatter, Label>},
    {"screen", make<CindralScreenFormatter, Group>},
    {"panelscreen", make<CindralScreenFormatter, Group>},
    {"header", make<CindralBaseControlFormatter, Box>},
    {"progressbar", make<CindralProgressBarFormatter, ProgressBar>},
    {"scroller", make<CindralScrollerFormatter, SkinnedScroller<ScrollContainer>>},
    {"scrolltext", make<CindralScrollerFormatter, SkinnedScroller<ScrollText>>},
    {"scrollcontainer", make<CindralScrollContainerFormatter, SkinnedScroller<ScrollContainer>>},
    {"scrollscreen", make<CindralScrollContainerFormatter, SkinnedScroller<ScrollContainer>>},
};

}

std::unique_ptr<Control> CindralUIParser::loadControlByJson(const Record& node)
{
    const std::string_view typeName = node["typeName"].view();
    const auto kind = KINDS.find(typeName);
    if (kind == KINDS.end()) {
        // A node that is nothing is skipped without a log line; one with a missing or unknown
        // typeName is reported.
        if (!node.isNothing()) Log::warning("layout: ", node["name"].view(), " is of no known kind \"", typeName, "\" and left out");
        return nullptr;
    }
    std::unique_ptr<Control> control = kind->second(node);
    // The control is formatted before its children are built, and they are added in document
    // order. A child that yields null is dropped together with everything below it, and its
    // siblings are still built.
    for (const Record& child : node["children"].items())
        if (auto built = loadControlByJson(child)) control->add(std::move(built));
    return control;
}

Control* CindralUIParser::getControlByName(const Container* root, std::string_view name, bool recursive)
{
    if (!root || name.empty()) return nullptr;
    // A direct child wins over a deeper control of the same name, even one inside an earlier
    // sibling. An object that has the name but is no Control does not end the search.
    if (auto* direct = dynamic_cast<Control*>(root->child(name))) return direct;
    // Each child is searched to its full depth before the next one, so with duplicate names the
    // first in this order is found. Without `recursive` the loop never starts.
    for (size_t i = 0; recursive && i < root->count(); ++i)
        if (const auto* control = dynamic_cast<const Control*>(root->child(i)))
            if (Control* found = getControlByName(control, name)) return found;
    return nullptr;
}

Control* CindralUIParser::getMultilayerControl(const Container* root, std::string_view path)
{
    const size_t dot = path.find('.');
    // For "a.b.c" this finds a below the root, then b below a, then c below b; steps may skip
    // levels of the tree. A part that is not found makes `first` null, and getControlByName()
    // passes that null on through the remaining parts. An empty part, as in "a..b", gives null
    // too.
    Control* first = getControlByName(root, path.substr(0, dot));
    return dot == path.npos ? first : getMultilayerControl(first, path.substr(dot + 1));
}

}
