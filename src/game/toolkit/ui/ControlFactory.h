#pragma once
#include "engine/controls/Layout.h"
#include "engine/controls/TextFormat.h"

#include <memory>

namespace engine
{
class Box;
class Button;
class Check;
class Control;
class GroupedList;
class Label;
class List;
class ProgressBar;
class ScrollBar;
class ScrollContainer;
class Slider;
class TextInput;
}

namespace game::ui
{

// Ready-made controls, as the screens use them. Each is new and belongs to whoever adds it: box->add(ControlFactory::...).
struct ControlFactory {
    template<class C>
    using New = std::unique_ptr<C>;

    // Takes the placeholder image off a control of a layout; its position, size and children stay.
    static void disposeBackground(engine::Control& box);
    // Gives a control of a layout another background image, whatever its background was.
    static void setPicture(engine::Control& box, const std::string& index);

    static engine::TextFormat labelTextRendererFactory(); // a label or button with this format shows its text as HTML
    static New<engine::Label> labelFactory(const std::string& html = {});
    static New<engine::Label> label(float size, engine::Colour colour);

    static New<engine::ScrollContainer> scrollContainer();
    static New<engine::ScrollBar> scrollBar();
    static New<engine::List> listFactory();                                         // of records with a "text" in HTML
    static New<engine::GroupedList> groupedList();                                  // of records with a "header" and "children", in HTML
    static New<engine::Slider> sliderFactory(float length, bool horizontal = true); // values from 0 to 100

    // Its value is from 0 to 1. `solid` fills it with `colour`, else it looks as in the theme. The insets lie between the fill and the
    // bar's edges.
    static New<engine::ProgressBar> progressBar(float width, float height, bool background = true, bool solid = false,
                                                engine::Colour colour = 0, const engine::Padding& insets = {});
    static constexpr engine::Colour HIT_POINTS = 0xe11919;
    // The progress bar of a control in a layout: the control itself, a bar in it, or a new one that fills it in place of its image.
    static engine::ProgressBar& barIn(engine::Control& box, engine::Colour solid = 0);

    static New<engine::Control> horizontalSeparate(); // the caller sets its width
    static New<engine::Control> horizontalSeparate(float length, float opacity);

    static New<engine::TextInput> textInputFactory(const std::string& prompt, float size, engine::Colour colour, float width, float height,
                                                   engine::Align align = engine::Align::LEFT);
    static New<engine::Button> normalButton(const std::string& caption, float width, float height);
    // `skin` is "btn1" or "btn2".
    static New<engine::Button> scaleTabBarButton(const std::string& skin, float width, float height, float fontSize = 18);
    static New<engine::Button> buttonByResPrefix(const std::string& prefix); // the images are named `prefix` and "_up", "_down" or "_hover"
    static New<engine::Check> check(const std::string& caption);
};

}
