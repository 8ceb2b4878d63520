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

// Base of the models that work out red dots. init() subscribes anew after each login or reconnect, as some records live for one login only.
class HintModel : public engine::Listener
{
protected:
    void light(const Flag& flag, int dot);                // makes a dot of the main screen follow the flag; `dot`: a code of ShowNewSignal
    void on(VOBase& record, std::function<void()> check); // whenever it announces anything
    void on(VOBase& record, int code, std::function<void()> check);
    void reset(std::initializer_list<Flag*> flags); // ends all subscriptions, and turns the flags off

private:
    engine::Inject<ShowNewSignal> _dots;
};

}
