#pragma once
#include "game/features/herogear/Popup.h"

namespace engine
{
class Check;
class List;
}
namespace game::recipes
{
class ComposeVO;
}

namespace game::herogear
{

// The runes that can be composed now: once, ten times or all, as its two boxes are ticked.
class RuneCompose : public Popup
{
public:
    RuneCompose();
    void updateInfo(std::vector<recipes::ComposeVO*> recipes);

private:
    void refill();

    std::vector<recipes::ComposeVO*> _recipes;
    engine::List* _list;
    engine::Check *_ten, *_all;
};

}
