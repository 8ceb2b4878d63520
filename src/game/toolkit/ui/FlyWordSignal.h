#pragma once
#include "engine/base/CodedSignal.h"
#include "engine/display/Container.h"
#include "game/services/core/ObjectPool.h"

namespace game::ui
{

// One fly word: a text or a number that rises and fades. It goes back to its pool by itself.
class FlyWordVO : public engine::Listener, public IPoolable
{
public:
    engine::Payload target;       // the number, or the object that the text starts from
    int globalX = 0, globalY = 0; // of a number, on the stage
    std::string content;
    int type = 0;

    void renew() override;
};

// Raises fly words. Most callers need one line: _flyWords->toast("钻石不足");
class FlyWordSignal : public engine::CommandSignal
{
public:
    enum { TYPE_NUMBER_MINUS = 1, TYPE_NUMBER_ADD, TYPE_SKILL_NAME, TYPE_FLY_AT_MOUSE, TYPE_SCREEN_MIDDLE, TYPE_FLY_WORD };

    engine::Weak<engine::Container> parent; // for the next one alone; else the layer of the panel host

    void toast(const std::string& text);                                 // a refusal, a hint
    void beside(engine::DisplayObject& object, const std::string& text); // a condition that is not met
    void number(double value, engine::Point stage, bool minus = false);
    void middle(const std::string& html); // of the stage; FlyWordModel queues these
};

}
