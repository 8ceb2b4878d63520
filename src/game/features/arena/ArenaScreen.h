#pragma once
#include "game/toolkit/ui/UILayerScreen.h"

namespace game::ui
{
class TabBarGroup;
}

namespace game::arena
{

// Base of the arenas' prepare screens and of the skin picker: shows ranks and powers in digits, and makes tabs.
class ArenaScreen : public ui::UILayerScreen
{
public:
    using UILayerScreen::get;
    using UILayerScreen::has;
    using UILayerScreen::press;
    using UILayerScreen::write;

    // The widget in a box, made when it is first asked for.
    template<class T, class... Args>
    T* widget(std::string_view box, Args... args)
    {
        const engine::Control* holder = get(box);
        for (size_t i = 0; i < holder->count(); ++i)
            if (T* made = dynamic_cast<T*>(holder->child(i))) return made;
        return place<T>(box, args...);
    }
    void showPlace(const std::string& block, int place); // a rank, in the block's "value"; below 1 the block is hidden
    void drawPlace(const std::string& box, int place);   // a rank; below 1 the box is hidden
    void showPower(const std::string& block, int64_t power);
    void makeTabs(ui::TabBarGroup& tabs, std::initializer_list<std::pair<const char*, int>> buttonsAndCodes); // selects the first tab
};

}
