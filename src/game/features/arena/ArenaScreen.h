#pragma once
#include "game/toolkit/ui/UILayerScreen.h"

namespace game::ui
{
class TabBarGroup;
}

namespace game::arena
{

// Base of the screens that tell of somebody's standing: a place and a power in digits, tabs that choose what is shown.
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
    void showPlace(const std::string& block, int place); // in its "value"; below 1 the block is hidden
    void drawPlace(const std::string& box, int place);   // which is hidden below 1
    void showPower(const std::string& block, int64_t power);
    void makeTabs(ui::TabBarGroup& tabs, std::initializer_list<std::pair<const char*, int>> buttonsAndCodes); // the first is chosen
};

}
