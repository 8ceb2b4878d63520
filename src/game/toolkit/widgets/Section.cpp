#include "game/toolkit/widgets/Section.h"

#include "engine/base/Log.h"
#include "engine/controls/Label.h"
#include "game/toolkit/ui/ControlFactory.h"

namespace game::widgets
{

using namespace engine;

Control* Section::standIn(std::string_view path, std::unique_ptr<Control> made)
{
    Log::error("layout ", _box.name(), ": ", path, " is missing, or another kind of control");
    made->setName(std::string(path));
    setVisible(false);
    return add(std::move(made));
}

void Section::fill(Control& box, std::unique_ptr<Control> widget)
{
    ui::ControlFactory::disposeBackground(box);
    widget->setSize(box.width(), box.height());
    box.add(std::move(widget), 0);
}

void Section::write(std::string_view label, const std::string& text)
{
    get<Label>(label)->setText(text);
}

void Section::picture(std::string_view box, const std::string& index)
{
    ui::ControlFactory::setPicture(*get(box), index);
}

}
