#pragma once
#include "engine/controls/Control.h"

namespace game
{
class Flag;
}

namespace game::widgets
{

// Shows a control of the document, a red dot, while a flag is on.   RedDot::in(*get("btn1.dot"))->follow(&_hints->playerSkill);
class RedDot : public engine::Control
{
public:
    static RedDot* in(engine::Control& box);    // a box without an image gets the usual dot
    static RedDot* on(engine::Control& button); // in its box "dot"; without one it never shows
    explicit RedDot(engine::Control* box);
    void follow(const Flag* flag); // in place of the one before; null: none

private:
    void show(bool on);

    engine::Control* _box; // its parent, or null
    engine::Weak<const Flag> _flag;
};

}
