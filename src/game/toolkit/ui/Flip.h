#pragma once
#include "game/toolkit/ui/UIView.h"

namespace engine
{
class TextInput;
}

namespace game::ui
{

// Base of the pagers: buttons that lead through pages, and a label that reads 3/10. A change by the player or by gotoPage() dispatches
// TYPE_FLIP_CHANGE.
class Flip : public UIView
{
public:
    int currPage() const { return _currPage; }
    int maxPage() const { return _maxPage; }
    void setMaxPage(int pages); // at least 1; if the page shown no longer exists, the first one is shown; dispatches nothing
    void gotoPage(int page);    // or to the nearest page that exists

protected:
    // The buttons of the layout for the first page, one back, one on, and the last; "" where it has none.
    Flip(const std::string& layout, const char* head, const char* left, const char* right, const char* tail);

private:
    void lead(const char* button, int (Flip::*to)() const);
    int first() const { return 1; }
    int before() const { return _currPage - 1; }
    int after() const { return _currPage + 1; }
    void show();

    int _currPage = 1, _maxPage = 1;
};

struct Flip1 : Flip {
    Flip1() : Flip("fanye1", "btn1", "btn2", "btn4", "btn3") {}
};
struct Flip2 : Flip {
    Flip2() : Flip("fanye2", "btn1", "btn2", "btn4", "btn3") {}
};
struct Flip4 : Flip {
    Flip4() : Flip("fanye4", "", "btn2", "btn4", "") {}
};
struct Flip5 : Flip {
    Flip5() : Flip("fanye5", "", "btn2", "btn4", "") {}
};

// A number to choose, with buttons or by typing. A change by the player dispatches TYPE_FLIP_CHANGE.
class Flip6 : public UIView
{
public:
    Flip6();

    int step = 1; // the number shown is the value times this

    int currValue() const { return _currValue; }
    void setCurrValue(int value); // dispatches nothing, nor does setMaxValue()
    int maxValue() const { return _maxValue; }
    void setMaxValue(int value);

private:
    void lead(const char* button, std::function<int()> to);
    void change(int value);
    void onTyped(engine::TextInput&);
    void show();

    engine::TextInput* _input;
    engine::Label* _lblMax;
    int _currValue = 1, _maxValue = 1;
    bool _settingText = false;
};

}
