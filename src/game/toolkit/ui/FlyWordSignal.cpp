/*
 * Wraps each request in a FlyWordVO borrowed from the pool and sends it under the code that tells
 * FlyWordCmd how to show it.
 */
#include "game/toolkit/ui/FlyWordSignal.h"

namespace game::ui
{

using namespace engine;

void FlyWordVO::renew()
{
    // A reused object must not bring along the target, place or text of its last use.
    target = {};
    globalX = globalY = type = 0;
    content.clear();
}

static FlyWordVO& word(const std::string& content, const Payload& target = {})
{
    auto& vo = ObjectPoolMgr::inst().borrowObj<FlyWordVO>();
    vo.content = content;
    vo.target = target;
    return vo;
}

void FlyWordSignal::toast(const std::string& text)
{
    doSignal(TYPE_FLY_AT_MOUSE, &word(text));
}

void FlyWordSignal::beside(DisplayObject& object, const std::string& text)
{
    doSignal(TYPE_FLY_WORD, &word(text, &object));
}

void FlyWordSignal::number(double value, Point stage, bool minus)
{
    FlyWordVO& vo = word("", value);
    // Fractions of the stage position are dropped: 12.7 becomes 12.
    vo.globalX = int(stage.x);
    vo.globalY = int(stage.y);
    doSignal(minus ? TYPE_NUMBER_MINUS : TYPE_NUMBER_ADD, &vo);
}

void FlyWordSignal::middle(const std::string& html)
{
    doSignal(TYPE_SCREEN_MIDDLE, &word(html));
}

}
