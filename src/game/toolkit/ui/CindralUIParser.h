#pragma once
#include "engine/controls/Control.h"
#include "engine/controls/Theme.h"

#include <stdexcept>

namespace engine
{
class Record;
}

namespace game::ui
{

// Builds the controls of a layout document, and finds them by name.
struct CindralUIParser {
    // Null for a node of no known kind; below the root such nodes are left out.
    static std::unique_ptr<engine::Control> loadControlByJson(const engine::Record& node);

    // Finds a control below the root: first among the root's own children, then within each child in turn.
    static engine::Control* getControlByName(const engine::Container* root, std::string_view name, bool recursive = true);
    // The control at a path: for "hero.hero01", the control hero01 anywhere below hero.
    static engine::Control* getMultilayerControl(const engine::Container* root, std::string_view path);

    // A control without the skins of the theme.
    template<class C>
    static std::unique_ptr<C> makeBare()
    {
        if constexpr (std::is_constructible_v<C, std::string, engine::Themed>)
            return std::make_unique<C>(std::string(), engine::UNTHEMED);
        else if constexpr (std::is_constructible_v<C, engine::Themed>)
            return std::make_unique<C>(engine::UNTHEMED);
        else
            return std::make_unique<C>();
    }

    // The control of a path, or of a single name. Null if there is none; throws if it is another kind of control.
    template<class T>
    static T* get(const engine::Container* root, std::string_view path)
    {
        engine::Control* found = getMultilayerControl(root, path);
        if (!found) return nullptr;
        if (T* control = dynamic_cast<T*>(found)) return control;
        throw std::invalid_argument("layout: " + std::string(path) + " is another kind of control");
    }
};

}
