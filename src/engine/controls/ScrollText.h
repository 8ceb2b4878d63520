#pragma once
#include "engine/controls/ScrollContainer.h"

namespace engine
{

class Label;

// A long text, broken at the width of the control, that scrolls.
class ScrollText : public ScrollContainer
{
public:
    explicit ScrollText(std::string text = {});
    void setText(std::string text); // and scrolls back to the top
    Label* const label;             // the text, with its format and padding

protected:
    void arrange() override;
};

}
