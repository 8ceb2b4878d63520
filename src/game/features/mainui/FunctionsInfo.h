#pragma once
#include "game/toolkit/ui/FunctionButton.h"

#include <functional>
#include <map>
#include <string_view>
#include <vector>

namespace game::mainui
{

class MainUILayer;

// The buttons of the main screen that open features. Two groups fold away: the system bar, and the activity column together with the row of
// lottery games. Buttons are named by their paths in the layout: "btnSys01", "activityInfo.btnActivity1".
class FunctionsInfo
{
public:
    explicit FunctionsInfo(MainUILayer& screen);

    ui::FunctionButton& button(std::string_view path) { return _buttons.at(path); }
    void showButtonActivity1(std::string_view path, bool shown); // the others move up, or make room
    void unfoldSystemBar();

private:
    using Buttons = std::vector<ui::FunctionButton*>;
    Buttons group(std::initializer_list<std::string_view> paths);
    void foldSystemBar(bool away);
    void foldActivities(bool away);
    bool turn(const char* toUnfold, const char* toFold, bool away, bool& moving);
    static void fold(const Buttons& buttons, bool away, double gap, std::function<void()> done = {});
    void placeActivities();

    MainUILayer& _screen;
    std::map<std::string_view, ui::FunctionButton> _buttons;
    Buttons _system, _activities, _lotteries;
    bool _systemMoves = false, _activitiesMove = false;
};

}
