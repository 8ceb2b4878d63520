/*
 * Checks on an offscreen stage that a visible change asks for a new frame, and that a button shows
 * the face of its state. The first test settles the stage by drawing, applies one change and looks
 * at needsDrawing(), over and over on the same controls. The second sends touches to a toggle
 * button and reads colours and the drawn area from the bitmap. In both, each step starts from the
 * state the last one left, so steps cannot be reordered freely.
 */
#include "engine/OffscreenStage.h"

#include "engine/controls/Label.h"
#include "engine/controls/ProgressBar.h"
#include "engine/controls/ScrollContainer.h"
#include "engine/controls/Slider.h"
#include "engine/controls/ToggleButton.h"
#include "engine/display/FrameClip.h"
#include "engine/looks.h"
#include "engine/text/TextInput.h"

using namespace engine;

using LooksTest = OffscreenStage;

// A change that requests no frame shows only when something else changes.
TEST_F(LooksTest, EachChangeRequestsAFrame)
{
    const auto texture = [] { return Texture::from(Bitmap{1, 1, {255, 255, 255, 255}}); };
    Container* box = stage.make<Container>();
    box->make<Quad>(10, 10);
    // Two frames, so that there is another one to change to.
    FrameClip* image = box->make<FrameClip>(std::vector{texture(), texture()});
    image->setSize(10, 10);
    NineSlice* frame = stage.make<NineSlice>(texture());
    Label* label = stage.make<Label>("a");
    Check* button = stage.make<Check>("a");
    button->move(500, 0);
    button->setSize(100, 100);
    ProgressBar* bar = stage.make<ProgressBar>();
    bar->setSize(100, 10);
    bar->setFill(0xff0000);
    Slider* slider = stage.make<Slider>();
    slider->setSize(100, 10);
    slider->setThumb(std::make_unique<Quad>(10, 10));
    ScrollContainer* list = stage.make<ScrollContainer>();
    list->setSize(100, 100);
    // The content is higher than the container's 100, or a position of 50 would be held back and
    // nothing would change.
    list->make<Quad>(100, 500);
    TextInput* input = stage.make<TextInput>();

    // Several entries need an earlier one: typing needs the focus, \"shown\" needs \"hidden\", and
    // the caret can go left only after text was typed. Each has to alter something, as setting a
    // value that is there already need not request a frame. No entry after \"removed\" uses image
    // again.
    const std::pair<const char*, std::function<void()>> changes[]{
        {"position", [&] { image->setX(1); }},
        {"pivot", [&] { image->setPivot(1, 1); }},
        {"scale", [&] { image->setScale(2); }},
        {"rotation", [&] { image->setRotation(1); }},
        {"opacity", [&] { image->setAlpha(0.5f); }},
        {"colour", [&] { image->setColour(0xff0000); }},
        {"size", [&] { image->setSize(20, 20); }},
        {"texture", [&] { image->setTexture(texture()); }},
        {"animation", [&] { image->setFrame(1); }},
        {"order", [&] { box->setIndex(image, 0); }},
        {"hidden", [&] { image->setVisible(false); }},
        {"shown", [&] { image->setVisible(true); }},
        {"removed", [&] { box->remove(image); }},
        {"added", [&] { box->make<Quad>(10, 10); }},
        {"clip",
         [&] {
             box->setClip(Rect{0, 0, 5, 5});
         }},
        {"shift",
         [&] {
             box->setShift({1, 1});
         }},
        {"perspective", [&] { box->setRotation3D(0, 1); }},
        {"middle of a frame",
         [&] {
             frame->setMiddle({0, 0, 1, 1});
         }},
        {"text", [&] { label->setText("b"); }},
        {"text colour", [&] { label->setFormat(TextStyle{.colour = 0xff0000}); }},
        {"pointer over a button",
         [&] {
             stage.touch(Touch::HOVER, {550, 50});
         }},
        {"pointer elsewhere",
         [&] {
             stage.touch(Touch::HOVER, {900, 50});
         }},
        {"finger on a button",
         [&] {
             stage.touch(Touch::BEGAN, {550, 50});
         }},
        {"finger off the button",
         [&] {
             stage.touch(Touch::MOVED, {900, 50});
         }},
        {"selected", [&] { button->setSelected(true); }},
        {"disabled", [&] { button->setEnabled(false); }},
        {"enabled", [&] { button->setEnabled(true); }},
        {"progress", [&] { bar->setValue(0.5); }},
        {"slider", [&] { slider->setValue(50); }},
        {"scrolled", [&] { list->setVerticalPosition(50); }},
        {"focus", [&] { stage.setFocus(input); }},
        {"typed", [&] { stage.typed("ab"); }},
        {"composing", [&] { stage.composing("c", 1, 0); }},
        {"composed", [&] { stage.composing("", 0, 0); }},
        {"caret", [&] { stage.keyDown({.name = "Left"}); }},
        {"selected text", [&] { input->selectAll(); }},
        {"focus lost", [&] { stage.setFocus(nullptr); }},
    };
    for (const auto& [what, change] : changes) {
        for (int i = 0; i < 3; ++i) window.draw(); // a text may need a second frame
        // Proves that the stage had come to rest. Otherwise a request left over from an earlier
        // change would let this one pass without having made its own.
        EXPECT_FALSE(stage.needsDrawing()) << "before: " << what;
        change();
        EXPECT_TRUE(stage.needsDrawing()) << what;
    }
}

TEST_F(LooksTest, AButtonShowsTheFaceOfItsState)
{
    constexpr Colour UP = 0xff0000, DOWN = 0x00ff00, SELECTED = 0x0000ff;
    auto* button = stage.make<ToggleButton>("", UNTHEMED);
    button->setSize(100, 100);
    // The faces are single points of colour and have to be stretched over the button. There is
    // none for selected and down.
    for (const auto& [state, colour] : {std::pair{Button::UP, UP}, {Button::DOWN, DOWN}, {Button::SELECTED_UP, SELECTED}})
        button->setSkin(state, std::make_unique<Quad>(1, 1, colour));
    button->setScales(0.5f, 1);
    // Draws once and checks both the colour in the middle and the extent of what was drawn, so a
    // right face at the wrong scale fails too.
    const auto expect = [&](const char* state, Colour colour, const Rect& place) {
        const Bitmap b = bitmap(state);
        EXPECT_EQ(at(b, 50, 50), colour) << state;
        EXPECT_EQ(drawn(b), place) << state;
    };
    // Half the size about the centre leaves (100 - 50) / 2 = 25 on each side.
    constexpr Rect whole{0, 0, 100, 100}, half{25, 25, 50, 50};
    expect("up", UP, whole);
    stage.touch(Touch::BEGAN, {50, 50});
    expect("down", DOWN, half);
    // Leaving the button undoes the pressed look, and coming back before the finger is lifted
    // makes the touch count as a tap again, which selects.
    stage.touch(Touch::MOVED, {500, 50});
    expect("left by the finger", UP, whole);
    stage.touch(Touch::MOVED, {50, 50});
    stage.touch(Touch::ENDED, {50, 50});
    expect("selected", SELECTED, whole);
    stage.touch(Touch::BEGAN, {50, 50});
    expect("selected and down", SELECTED, half);
    // The finger is still down here: disabling ends the pressed look at once, though the selection
    // stays.
    button->setEnabled(false);
    expect("selected and disabled", SELECTED, whole);
    button->setSelected(false);
    expect("disabled", UP, whole);
    button->setEnabled(true);
    // Without a face for DOWN the one for UP stands in, but the button still shrinks.
    button->setSkin(Button::DOWN, nullptr);
    stage.touch(Touch::BEGAN, {50, 50});
    expect("down without a face of its own", UP, half);
    // Lifting the finger toggles the button to selected, so from here on the face around the child
    // is that of SELECTED_UP.
    stage.touch(Touch::ENDED, {50, 50});
    button->make<Quad>(60, 60, DOWN); // such as a red dot
    button->setText("国国国国");      // also beneath the child
    expect("with a child on its face", DOWN, whole);
    // Both faces go, since the button is selected and the one for UP could otherwise stand in.
    // Only then is the background seen beside the child, at 90,90.
    for (const Button::State s : {Button::UP, Button::SELECTED_UP}) button->setSkin(s, nullptr);
    button->setBackground(std::make_unique<Quad>(1, 1, 0x808080));
    const Bitmap b = bitmap("on its background");
    EXPECT_EQ(at(b, 90, 90), 0x808080u);
    // Follows the middle line, where the text runs, across the whole child: one glyph drawn above
    // the child would break the plain colour.
    for (int x = 0; x < 60; ++x) EXPECT_EQ(at(b, x, 50), DOWN) << x;
}
