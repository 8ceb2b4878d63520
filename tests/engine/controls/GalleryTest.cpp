/*
 * Renders the gallery and the theme's images on an offscreen stage and hands the bitmaps to
 * expectLook, then checks what a theme gives each kind of control and how a message box behaves.
 * The fixture installs the theme before a test body runs and takes it away afterwards. Two
 * recursive helpers walk the display tree: one compares areas in stage coordinates, the other
 * finds the control that a test taps.
 */
#include "engine/OffscreenStage.h"

#include "engine/Gallery.h"
#include "engine/controls/Button.h"
#include "engine/controls/DefaultTheme.h"
#include "engine/controls/Label.h"
#include "engine/controls/MessageBox.h"
#include "engine/controls/Panel.h"
#include "engine/controls/ProgressBar.h"
#include "engine/controls/ScrollBar.h"
#include "engine/controls/Slider.h"
#include "engine/controls/TabBar.h"
#include "engine/controls/ThemeSkins.h"
#include "engine/looks.h"
#include "engine/text/TextInput.h"

using namespace engine;

namespace
{

// The destructor's body runs before that of OffscreenStage, so the theme is removed while the
// stage of the base still stands.
struct GalleryTest : OffscreenStage {
    GalleryTest() { Theme::install(defaultTheme()); }
    ~GalleryTest() override { Theme::remove(); }
};

// Nothing is cut off or stands outside its panel, but for what scrolls.
void expectWithin(const Container& box, const Rect& room)
{
    for (size_t i = 0; i < box.count(); ++i) {
        const DisplayObject* child = box.child(i);
        // Both areas are in stage coordinates, so child must be on a stage. A child 100 wide that
        // starts 50 before the right edge of the room is cut to 50, and the comparison fails.
        const Rect at = child->areaIn(*child->stage()), seen = at.cut(room);
        EXPECT_NEAR(seen.width, at.width, .1) << at.x << " " << at.y;
        EXPECT_NEAR(seen.height, at.height, .1) << at.x << " " << at.y;
        // Descendants are held to the same room, not to their parent's area. A clipping container
        // is measured itself, but its children may lie outside and are skipped.
        if (const auto* c = dynamic_cast<const Container*>(child); c && !c->clip()) expectWithin(*c, room);
    }
}

// Searches depth first and returns the first T whose name is exactly the given one, so the default
// finds only an unnamed T. A T with another name is still searched for children. Returns null if
// nothing fits.
template<class T>
T* find(const Container& in, const std::string& name = "")
{
    for (size_t i = 0; i < in.count(); ++i) {
        if (auto* found = dynamic_cast<T*>(in.child(i)); found && found->name() == name) return found;
        const auto* c = dynamic_cast<Container*>(in.child(i));
        if (T* found = c ? find<T>(*c, name) : nullptr) return found;
    }
    return nullptr;
}

}

TEST_F(GalleryTest, ShowsEverythingWithinItsPanel)
{
    auto* gallery = stage.make<Gallery>();
    expectLook(bitmap(), "gallery");
    for (size_t i = 0; i < gallery->count(); ++i) {
        // The cast is unchecked: each direct child of the gallery has to be a Panel.
        const auto* panel = static_cast<Panel*>(gallery->child(i));
        expectWithin(*panel, panel->areaIn(stage));
        EXPECT_TRUE(panel->title->visible());
    }
    EXPECT_FALSE(Panel().title->visible()); // or an empty ribbon would show
}

TEST_F(GalleryTest, ShowsTheImagesOfTheTheme)
{
    stage.make<Quad>(1280, 720, 0x808080);
    for (int i = 0; i < int(ThemeSkin::COUNT); ++i) {
        auto* image = stage.make<Image>(themeTexture(ThemeSkin(i)));
        image->setSize(150, 150);
        // Eight images to a line, 160 apart: number 9 stands at 160,160. The ground of 1280 by 720
        // holds four whole lines, which is 32 images.
        image->move(float(i % 8 * 160), float(i / 8 * 160));
    }
    expectLook(bitmap(), "theme");
}

TEST_F(GalleryTest, ScrollBarsOfBothDirectionsAreAsThick)
{
    const ScrollBar upright(true), flat(false);
    EXPECT_EQ((Point{flat.width(), flat.height()}), (Point{upright.height(), upright.width()}));
}

TEST_F(GalleryTest, WhatIsMadeUnthemedIsBare)
{
    const TextStyle own{.size = 30, .align = Align::CENTRE};
    for (const Themed themed : {THEMED, UNTHEMED}) {
        EXPECT_EQ(bool(TextInput({}, themed).background()), themed);
        // A style passed in by the caller wins over the theme's, so this holds in both rounds.
        EXPECT_EQ(TextInput(own, themed).style(), own);
        EXPECT_EQ(bool(ProgressBar(themed).background()), themed);
        EXPECT_EQ(bool(Slider(Slider::HORIZONTAL, themed).background()), themed);
        EXPECT_EQ(bool(ScrollBar(true, themed).background()), themed);
        EXPECT_EQ(bool(Panel("", themed).background()), themed);
        EXPECT_EQ(bool(Button("", themed).skin(Button::UP)), themed);
        EXPECT_EQ(bool(ToggleButton("", themed).skin(Button::UP)), themed);
        EXPECT_EQ(bool(Tab("", themed).skin(Button::UP)), themed);
        EXPECT_EQ(bool(Check("", themed).icon(Button::DEFAULT)), themed);
        EXPECT_EQ(bool(Radio("", themed).icon(Button::DEFAULT)), themed);
        EXPECT_EQ(Label("", themed).format().style == TextStyle{}, !themed);
    }
}

TEST_F(GalleryTest, AMessageBoxKeepsTouchesFromWhatIsBeneath)
{
    stage.make<Gallery>();
    stage.layOut();
    const auto middle = [](const DisplayObject& o) { return o.toStage({o.width() / 2, o.height() / 2}); };
    const Point ask = middle(*find<Button>(stage, "ask"));
    tap(ask);
    auto* box = dynamic_cast<MessageBox*>(stage.child(stage.count() - 1));
    ASSERT_TRUE(box);
    expectLook(bitmap(), "message-box");
    // The same point now lies under the box. Had the tap reached the button again, a second box
    // would make the count 3.
    tap(ask);
    EXPECT_EQ(stage.count(), 2u);

    std::vector<int> pressed;
    Listener listener;
    box->closed.add(&listener, [&](int button) { pressed.push_back(button); });
    // The buttons of the box have no name, so the search returns the first, which reports 0.
    tap(middle(*find<Button>(*box)));
    EXPECT_EQ(pressed, std::vector<int>{0});
    EXPECT_EQ(stage.count(), 1u);
}

TEST_F(GalleryTest, AMessageBoxBreaksLongHtmlAndTellsWhichButtonWasPressed)
{
    StyleSheet sheet;
    sheet.set("large", {.size = 20});
    const TextFormat usual = Label().format();
    MessageBox::setMessageFormat(TextFormat(sheet));
    const std::string message = "很久以前，大陆由七位城主共同守护。一场大火之后，只剩下酒馆里的传说。";
    MessageBox* box = MessageBox::show(stage, "<span class='large'>" + message + "</span>", "", {"取消", "确定"});
    // The format belongs to the class and not to one box, so it is replaced as soon as this box is
    // made, or later boxes would use the sheet too.
    MessageBox::setMessageFormat(usual);
    stage.layOut();
    const auto* label = dynamic_cast<Label*>(box->panel->body->child(size_t(0)));
    EXPECT_EQ(label->plainText(), message);
    // The 34 characters of 20 points need about 680, so at 440, or 22 characters, they take two
    // lines.
    EXPECT_EQ((Point{label->width(), label->height()}), (Point{440, 50}));

    int pressed = -1;
    Listener listener;
    box->closed.add(&listener, [&](int button) { pressed = button; });
    // The body holds the label first and then the row of buttons, whose second child should report
    // 1.
    const DisplayObject* second = dynamic_cast<Container*>(box->panel->body->child(1))->child(1);
    tap(second->toStage({5, 5}));
    EXPECT_EQ(pressed, 1);
}
