#pragma once
#include "engine/controls/Box.h"
#include "engine/controls/TextFormat.h"

namespace engine
{
class Label;
}
namespace game::growth
{
struct ArtifactPropVO;
}

namespace game::artifacts
{

// One bonus, and behind an arrow what the next level adds to it.
class BonusLine : public engine::Box
{
public:
    explicit BonusLine(const engine::TextFormat& format);          // of both texts
    void show(const growth::ArtifactPropVO* bonus, bool withNext); // null hides the line

private:
    engine::Label* _value;
    engine::Control* _arrow;
    engine::Label* _next;
};

}
