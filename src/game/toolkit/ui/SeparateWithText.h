#pragma once
#include "engine/controls/Box.h"

namespace game::ui
{

// A horizontal rule with a caption in its middle.
class SeparateWithText : public engine::Box
{
public:
    explicit SeparateWithText(const std::string& caption);

protected:
    void arrange() override;

private:
    engine::Control *_left, *_caption, *_right;
};

}
