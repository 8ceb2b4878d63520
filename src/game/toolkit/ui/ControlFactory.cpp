/*
 * Makes controls with the game's looks, and changes the backgrounds and bars of controls that a
 * layout has already built. The functions keep no state: those that make a control return it as a
 * unique_ptr, and the caller decides where it goes. UNTHEMED is passed where the look is to come
 * from the arguments or from named images and not from the theme. setPicture() and barIn() first
 * look for something to reuse in the given control and make a new object only if there is none.
 */
#include "game/toolkit/ui/ControlFactory.h"

#include "engine/controls/Box.h"
#include "engine/controls/GroupedList.h"
#include "engine/controls/Label.h"
#include "engine/controls/ProgressBar.h"
#include "engine/controls/ScrollBar.h"
#include "engine/controls/Slider.h"
#include "engine/controls/ThemeSkins.h"
#include "engine/controls/ToggleButton.h"
#include "engine/text/TextInput.h"
#include "game/toolkit/ui/AsyncImage.h"
#include "game/toolkit/ui/CindralFunc.h"
#include "game/toolkit/ui/StyleSheetMgr.h"

namespace game::ui
{

using namespace engine;

void ControlFactory::disposeBackground(Control& box)
{
    box.setBackground(nullptr);
}

void ControlFactory::setPicture(Control& box, const std::string& index)
{
    // The name is completed here because an existing image is given it directly. createImage()
    // completes it once more, which changes nothing.
    const std::string whole = CindralImageFactory::indexOf(index);
    // An image that is already the background stays and only changes its texture, whatever size it
    // was given before.
    if (auto* image = dynamic_cast<AsyncImage*>(box.background())) return image->setTextureByIndex(whole);
    // With an empty index, a control whose background is no AsyncImage keeps what it has.
    if (!index.empty()) box.setBackground(CindralImageFactory::createImage(whole));
}

TextFormat ControlFactory::labelTextRendererFactory()
{
    return StyleSheetMgr::style();
}

std::unique_ptr<Label> ControlFactory::labelFactory(const std::string& html)
{
    auto label = std::make_unique<Label>("", UNTHEMED);
    label->setFormat(labelTextRendererFactory());
    // The text comes last, when the format that has it read as HTML is in place.
    label->setText(html);
    return label;
}

std::unique_ptr<Label> ControlFactory::label(float size, Colour colour)
{
    auto label = std::make_unique<Label>("", UNTHEMED);
    // This format is a plain style and not the style sheet, so use labelFactory() for text in
    // HTML.
    label->setFormat(TextStyle{.size = size, .colour = colour});
    return label;
}

std::unique_ptr<ScrollContainer> ControlFactory::scrollContainer()
{
    return std::make_unique<ScrollContainer>();
}

std::unique_ptr<ScrollBar> ControlFactory::scrollBar()
{
    return std::make_unique<ScrollBar>();
}

std::unique_ptr<List> ControlFactory::listFactory()
{
    return std::make_unique<List>(labelTextRendererFactory(), labelTextRendererFactory());
}

std::unique_ptr<GroupedList> ControlFactory::groupedList()
{
    return std::make_unique<GroupedList>(labelTextRendererFactory(), labelTextRendererFactory());
}

std::unique_ptr<Slider> ControlFactory::sliderFactory(float length, bool horizontal)
{
    auto slider = std::make_unique<Slider>(horizontal ? Slider::HORIZONTAL : Slider::VERTICAL);
    // The length runs along the slider's direction; its thickness is not set here.
    if (horizontal)
        slider->setWidth(length);
    else
        slider->setHeight(length);
    return slider;
}

std::unique_ptr<ProgressBar> ControlFactory::progressBar(float width, float height, bool background, bool solid, Colour colour,
                                                         const Padding& insets)
{
    // An unthemed bar starts without skins, so `background` and `solid` alone decide what is
    // drawn. `colour` counts only if `solid` is true.
    auto bar = std::make_unique<ProgressBar>(UNTHEMED);
    bar->setSize(width, height);
    if (background) bar->setBackground(themeSkin(ThemeSkin::BAR_BACK));
    if (solid)
        bar->setFill(colour);
    else
        bar->setFill(themeSkin(ThemeSkin::BAR_FILL));
    bar->setInsets(insets);
    return bar;
}

// Screens can call this each time they update a value: the first call may add a bar, and later
// calls find that one again. The box owns a new bar, so the reference is good only as long as the
// bar stays in it.
ProgressBar& ControlFactory::barIn(Control& box, Colour solid)
{
    // A bar that is found is returned as it is; `solid` matters only for a new one.
    if (auto* itself = dynamic_cast<ProgressBar*>(&box)) return *itself;
    // Only direct children are looked at, and the first bar among them is taken.
    for (size_t i = 0; i < box.count(); ++i)
        if (auto* inside = dynamic_cast<ProgressBar*>(box.child(i))) return *inside;
    disposeBackground(box);
    // `solid` is passed twice, as the flag and as the colour: 0 gives the fill of the theme, and
    // HIT_POINTS gives a plain fill in that colour. The bar takes the size the box has now, so in
    // a box of 200 by 20 the insets of 3 leave 194 by 14 for the fill.
    return *box.add(progressBar(box.width(), box.height(), true, solid, solid, {3, 3, 3, 3}), 0); // beneath a label in the box
}

std::unique_ptr<Control> ControlFactory::horizontalSeparate()
{
    auto line = std::make_unique<Control>();
    line->setBackground(themeSkin(ThemeSkin::LINE));
    return line;
}

std::unique_ptr<Control> ControlFactory::horizontalSeparate(float length, float opacity)
{
    auto line = horizontalSeparate();
    line->setWidth(length);
    line->setAlpha(opacity);
    return line;
}

std::unique_ptr<TextInput> ControlFactory::textInputFactory(const std::string& prompt, float size, Colour colour, float width, float height,
                                                            Align align)
{
    auto input = std::make_unique<TextInput>(TextStyle{.size = size, .colour = colour, .align = align});
    input->setSize(width, height);
    input->setPrompt(prompt);
    return input;
}

std::unique_ptr<Button> ControlFactory::normalButton(const std::string& caption, float width, float height)
{
    // UNTHEMED is not passed here, so the button looks as in the theme, unlike the two kinds below
    // that bring their own images.
    auto button = std::make_unique<Button>(caption);
    button->setSize(width, height);
    return button;
}

// Gives each state the image whose name is the prefix with the state's name behind it.
static void setSkins(Button& button, const std::string& prefix, bool stretched, bool disabled)
{
    // With the prefix "commons/buttons/btn1", the state UP gets "commons/buttons/btn1_up", and so
    // on.
    for (const auto& [state, name] :
         {std::pair{Button::UP, "_up"}, {Button::DOWN, "_down"}, {Button::HOVER, "_hover"}, {Button::DISABLED, "_disabled"}}) {
        // Image sets without a "_disabled" picture are used with `disabled` false, so that no
        // missing image is asked for.
        if (state == Button::DISABLED && !disabled) continue;
        // The suffix is added before the name is completed, so for a plain image the prefix
        // "items/x" gives "items/x_up.png". The nine-part images take their names as they are.
        button.setSkin(state, stretched ? CindralImageFactory::createScale9Image(prefix + name, {})
                                        : CindralImageFactory::createImage(prefix + name));
    }
}

std::unique_ptr<Button> ControlFactory::scaleTabBarButton(const std::string& skin, float width, float height, float fontSize)
{
    auto button = std::make_unique<Button>("", UNTHEMED);
    // Images in nine parts let the same set serve any width and height.
    setSkins(*button, "commons/buttons/" + skin, true, true);
    button->setSize(width, height);
    button->setFormat(TextStyle{.size = fontSize, .colour = palette::CREAM, .bold = true});
    return button;
}

std::unique_ptr<Button> ControlFactory::buttonByResPrefix(const std::string& prefix)
{
    auto button = std::make_unique<Button>("", UNTHEMED);
    // The images are plain and keep the size of their textures, and no size is set on the button
    // here.
    setSkins(*button, prefix, false, false);
    return button;
}

std::unique_ptr<Check> ControlFactory::check(const std::string& caption)
{
    return std::make_unique<Check>(caption);
}

}
