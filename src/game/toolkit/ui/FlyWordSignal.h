#pragma once
#include "engine/base/CodedSignal.h"
#include "engine/display/Container.h"
#include "game/services/core/ObjectPool.h"

namespace game::ui
{

// A text or a number that moves over the stage and disappears. FlyWordCmd gives it back to its pool.
class FlyWordVO : public engine::Listener, public IPoolable
{
public:
    engine::Payload target;       // the number, or the object that the text starts from
    int globalX = 0, globalY = 0; // where a number starts, on the stage
    std::string content;
    int type = 0;

    void renew() override;
};

// Shows texts and numbers that move over the stage and disappear. Most callers need one line: _flyWords->toast("钻石不足");
class FlyWordSignal : public engine::CommandSignal
{
public:
    enum { TYPE_NUMBER_MINUS = 1, TYPE_NUMBER_ADD, TYPE_SKILL_NAME, TYPE_FLY_AT_MOUSE, TYPE_SCREEN_MIDDLE, TYPE_FLY_WORD };

    engine::Weak<engine::Container> parent; // shows the next text or number, and only that one; null: the layer of the panel host does

    void toast(const std::string& text);                                 // a refusal, a hint
    void beside(engine::DisplayObject& object, const std::string& text); // starts at the object: why it refuses, or what was gained
    void number(double value, engine::Point stage, bool minus = false);
    void middle(const std::string& html); // in the middle of the stage; FlyWordModel sends one after another
};

}
