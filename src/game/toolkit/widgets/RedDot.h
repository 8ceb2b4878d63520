#pragma once
#include "game/toolkit/ui/AsyncImage.h"

namespace game
{
class Flag;
}

namespace game::widgets
{

// The red dot: it shows while its flag is on.   place<RedDot>("btn1.dot")->follow(&_hints->playerSkill);
class RedDot : public ui::AsyncImage
{
public:
    static RedDot* on(engine::Control& button); // in its box "dot"; without one it never shows
    RedDot();
    void follow(const Flag* flag); // in place of the one before; null: none

private:
    engine::Weak<const Flag> _flag;
};

}
