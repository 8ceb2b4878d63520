#pragma once
#include "engine/controls/Label.h"
#include "game/toolkit/ui/CindralUIParser.h"

namespace game::cells
{

// A row of a property sheet: a control with the caption and, in the label "value", the value of the attribute.
class AttributeCell
{
public:
    explicit AttributeCell(const engine::Control& caption) : _value(ui::CindralUIParser::get<engine::Label>(&caption, "value")) {}
    void setValue(const std::string& text)
    {
        if (_value) _value->setText(text);
    }

private:
    engine::Weak<engine::Label> _value;
};

}
