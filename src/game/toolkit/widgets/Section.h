#pragma once
#include "engine/base/Payload.h"
#include "game/toolkit/ui/CindralUIParser.h"

namespace game::widgets
{

// Base of helpers that drive some controls of another view's document. Each is an invisible child of the document, and ends with it.
//   _skills = container()->make<SkillBoard>(*container());
class Section : public engine::Container
{
public:
    engine::Control& display() const { return _box; }

protected:
    explicit Section(engine::Control& box) : _box(box) {}

    // Never null: if the control is missing, a line in the log says so, and a hidden one stands in.
    template<class T = engine::Control>
    T* get(std::string_view path)
    {
        if (T* found = dynamic_cast<T*>(ui::CindralUIParser::getMultilayerControl(&_box, path))) return found;
        if (T* before = dynamic_cast<T*>(child(path))) return before;
        return static_cast<T*>(standIn(path, ui::CindralUIParser::makeBare<T>()));
    }
    // Puts a widget into a box, beneath the box's children and in place of its image.
    template<class T>
    T* place(std::string_view path, std::unique_ptr<T> widget = std::make_unique<T>())
    {
        T* w = widget.get();
        fill(*get(path), std::move(widget));
        return w;
    }
    void write(std::string_view label, const std::string& text);
    void picture(std::string_view box, const std::string& index);

private:
    engine::Control* standIn(std::string_view path, std::unique_ptr<engine::Control> made);
    static void fill(engine::Control& box, std::unique_ptr<engine::Control> widget);

    engine::Control& _box;
};

}
