#pragma once
#include "engine/base/Injector.h"
#include "engine/base/Payload.h"
#include "game/mirror/state/Flag.h"

namespace game
{
class ShowNewSignal;
class VOBase;
}

namespace game::hints
{

// Base of the models that work out red dots. Each start follows the records anew, since some of them end with a login.
class HintModel : public engine::Listener
{
protected:
    void light(const Flag& flag, int dot);                // a dot of the main screen follows the flag: a code of ShowNewSignal
    void on(VOBase& record, std::function<void()> check); // whenever it announces anything
    void on(VOBase& record, int code, std::function<void()> check);
    void reset(std::initializer_list<Flag*> flags); // follows nothing any more, and these go off

private:
    engine::Inject<ShowNewSignal> _dots;
};

}
